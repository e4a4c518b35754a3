/** A text or link, or the picture at an address. */
export type Message = { text: string } | { picture: string; title?: string }

/** "saved": a browser without a share sheet downloaded the file or copied the text instead. */
export type ShareOutcome = 'shared' | 'saved' | 'cancelled' | 'unavailable'

export interface Sharing {
  text(text: string): Promise<ShareOutcome>
  picture(content: Blob, title?: string): Promise<ShareOutcome>
  file(content: Blob, name: string): Promise<ShareOutcome>
}
