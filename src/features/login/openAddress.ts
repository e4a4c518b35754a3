import { session } from '@/common/session'
import { findRoute, openPage } from '@/platform/navigation'
import { formatAddress, parseAddress } from '@/platform/navigation/address'
import { topPage } from '@/platform/navigation/stack'

/** Opens the page that the address bar names, if the user may see it and is not already there. */
export async function openAddress(route: string, loggedIn = Boolean(session.token)) {
  const address = parseAddress(route)
  const here = topPage.value && formatAddress(topPage.value)
  if (address.path === '/' || address.path === '/pages/login/JudeLoginPage') return
  if (formatAddress(address) === here) return
  if (loggedIn || findRoute(route)?.public) await openPage(route)
}
