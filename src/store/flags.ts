import { watch } from 'vue'
import { debtFlags, type FlagName } from './flagNames'
import { $store } from './index'

export { debtFlags, type FlagName }

/** Tells the lists that show a changed document to reload. Call it after the server's success. */
export function raiseFlags(...names: FlagName[]) {
  for (const name of names) $store.setStatusList({ name, state: true })
}

export function lowerFlag(name: FlagName) {
  if ($store.updateList[name]) $store.setStatusList({ name, state: false })
}

/**
 * Reloads the calling page each time the flag is raised, also while the page is covered. The flag
 * is lowered only after every watcher has seen it. A page that has just opened lowers it at once.
 */
export function watchFlag(name: FlagName, reload: () => unknown) {
  lowerFlag(name)
  watch(
    () => $store.updateList[name],
    async (raised) => {
      if (!raised) return
      await Promise.resolve()
      lowerFlag(name)
      await reload()
    },
    { flush: 'sync' },
  )
}
