import { logDebug } from './log'
import { isPhone } from './runtime'

/** Shows a count on the app's icon; 0 clears it. Not every launcher or browser can. */
export async function setBadge(count: number) {
  try {
    if (isPhone) await (await import('@capawesome/capacitor-badge')).Badge.set({ count })
    else await navigator.setAppBadge(count)
  } catch {
    logDebug('The app icon takes no badge')
  }
}
