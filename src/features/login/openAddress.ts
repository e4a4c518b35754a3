import { reportError } from '@/common/errors'
import { session } from '@/common/session'
import { openPage } from '@/platform/navigation'
import { formatAddress, parseAddress } from '@/platform/navigation/address'
import { loadRoute, topPage } from '@/platform/navigation/stack'

/** Opens the page that the address bar names, if the user may see it and is not already there. */
export async function openAddress(route: string, loggedIn = Boolean(session.token)) {
  const address = parseAddress(route)
  const here = topPage.value && formatAddress(topPage.value)
  if (address.path === '/' || address.path === '/pages/login/JudeLoginPage') return
  if (formatAddress(address) === here) return
  const target = await loadRoute(route).catch(reportError)
  if (loggedIn || target?.public) await openPage(route)
}
