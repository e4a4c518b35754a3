import { watch } from 'vue'
import { createWebHashHistory } from 'vue-router'
import { formatAddress } from './address'
import { handleBackKey, topPage } from './stack'

/**
 * Shows the top page in the address bar. The browser's history does not mirror the stack: it holds
 * one spare entry below the current one, so that its "back" can be heard and handled like the key.
 * Gives the address that the app was started with.
 */
export function connectAddressBar(openTyped: (route: string) => unknown) {
  const history = createWebHashHistory()
  const startedAt = history.location
  const current = () => (topPage.value ? formatAddress(topPage.value) : startedAt)
  const arm = () => history.push(current(), { armed: true })

  if (!history.state.armed) arm()
  watch(topPage, () => (history.state.armed ? history.replace(current()) : arm()))

  history.listen((to, _from, { delta }) => {
    if (delta < 0) return handleBackKey() ? arm() : history.go(-1)
    history.replace(current(), { armed: true })
    if (delta === 0) openTyped(to)
  })
  return startedAt
}
