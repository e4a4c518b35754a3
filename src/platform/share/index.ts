import { isCancellation } from '../failure'
import { readFile } from '../files/read'
import { isPhone } from '../runtime'
import { browserSharing } from './browser'
import type { Message, ShareOutcome, Sharing } from './types'

export type { Message, ShareOutcome }

async function share(send: (sharing: Sharing) => Promise<ShareOutcome>): Promise<ShareOutcome> {
  try {
    return await send(isPhone ? (await import('./phone')).phoneSharing : browserSharing)
  } catch (error) {
    if (isCancellation(error)) return 'cancelled'
    throw error
  }
}

/** Shares to a chat. "unavailable" means that the chat app is missing; a failure rejects. */
export function shareToChat(message: Message) {
  return share(async (sharing) =>
    'text' in message
      ? sharing.text(message.text)
      : sharing.picture(await readFile(message.picture), message.title),
  )
}

/** Offers the file at an address in the system's share sheet. A failure rejects. */
export function shareFile(address: string, name: string) {
  return share(async (sharing) => sharing.file(await readFile(address), name))
}
