import { logError } from './log'
import { isPhone } from './runtime'

/** Puts a text on the clipboard and tells whether that worked. */
export async function copyText(text: string) {
  try {
    if (isPhone) await (await import('@capacitor/clipboard')).Clipboard.write({ string: text })
    else await navigator.clipboard.writeText(text)
    return true
  } catch (error) {
    logError('Could not copy', error)
    return false
  }
}
