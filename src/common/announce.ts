import { toast } from '@/platform/dialogs'
import { wait } from './async'

const SHOWN_MS = 1000

/** Shows a message for a second. A page awaits it before it moves on. */
export async function announce(
  message: string,
  show: (message: string, milliseconds: number) => unknown = toast,
) {
  show(message, SHOWN_MS)
  await wait(SHOWN_MS)
}
