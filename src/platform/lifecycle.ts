import { host } from './host'
import { isPhone } from './runtime'
import { protectedStorage } from './storage'

/** Starts the app anew at its entry page. */
export async function restartApp() {
  await protectedStorage.saved()
  history.replaceState(null, '', location.pathname)
  location.reload()
}

/** Ends the app. A browser tab cannot end itself, so it is left blank. */
export async function quitApp() {
  await protectedStorage.saved()
  if (isPhone) await host.quit()
  else location.replace('about:blank')
}
