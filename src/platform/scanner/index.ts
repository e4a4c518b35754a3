import { readFile } from '../files'
import { isPhone } from '../runtime'
import type { ScannedCode } from './types'

export type { ScannedCode }

let isOpen = false

/**
 * Reads one barcode or QR code with the camera. Gives nothing when the user backs out and rejects
 * when the scanner fails.
 */
export async function readCode(): Promise<ScannedCode | undefined> {
  // The second tap of a double tap would read the same code once more.
  if (isOpen) return undefined
  isOpen = true
  try {
    const { scan } = await (isPhone ? import('./phone') : import('./browser'))
    return await scan()
  } finally {
    isOpen = false
  }
}

/** The first code in a local picture, if it holds one. */
export async function readCodeInPicture(filePath: string): Promise<ScannedCode | undefined> {
  const { decode } = await import('./decoder')
  return decode(await readFile(filePath))
}
