import { isPhone } from '../runtime'

/**
 * Reads one barcode or QR code with the camera. Gives nothing when the user backs out and rejects
 * when the scanner fails.
 */
export async function scanCode(): Promise<string | undefined> {
  const { scan } = await (isPhone ? import('./phone') : import('./browser'))
  return scan()
}
