/** Hands an address to another app. */
import { isPhone } from './runtime'

async function launch(url: string) {
  const { AppLauncher } = await import('@capacitor/app-launcher')
  if (!(await AppLauncher.openUrl({ url })).completed) throw new Error('No app opens this address')
}

/** Opens a web or app-store address in the system browser. Rejects when it cannot. */
export async function openInBrowser(url: string) {
  // Addresses come from the server and from scanned codes: other schemes could start anything.
  const { href, protocol } = new URL(url || 'about:blank', location.href)
  if (!['https:', 'http:', 'itms-apps:'].includes(protocol)) throw new Error('Not a web address')
  if (isPhone) return launch(href)

  const tab = window.open(href)
  if (!tab) throw new Error('The browser blocked the new window')
  tab.opener = null
}

/** Hands a number to the dialler, which reports nothing back. */
export async function dial(phoneNumber: string) {
  const url = `tel:${phoneNumber.replace(/[^\d+]/g, '')}`
  if (isPhone) await launch(url).catch(() => {})
  else Object.assign(document.createElement('a'), { href: url }).click()
}

/** The app's page in the iOS settings. */
export const openIosSettings = () => launch('app-settings:')
