export const SERVER_PRINTER = 9
export const IMAGE_PRINTER = 15

export type Output = 'cloud' | 'bluetooth' | 'share'

/** What the print screen needs to know of the document that a page lays out for it. */
export interface PrintSource {
  printerTypes: number[]
  /** Why no cloud printer can be used yet. */
  refusal?(): string | undefined
  /** The job's own fields for an image printer, given the laid-out sheet. */
  imageJob(sheet: HTMLElement): object
  /** The job's own fields for any other printer. */
  serverJob(): object
  /** With it, Bluetooth prints this text as a label instead of the picture. */
  labelText?(): string
  /** Tells the server that the document went out. */
  record?(output: Output): unknown
}
