import { wait } from '@/common/async'
import { toastSuccess } from '@/platform/dialogs'

const SHOWN_MS = 1000

/** Shows a success for a second, then moves on. */
export async function announceThen(message: string, moveOn: () => Promise<unknown>) {
  toastSuccess(message, SHOWN_MS)
  await wait(SHOWN_MS)
  await moveOn()
}
