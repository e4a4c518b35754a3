/*
 * Checks an address, then loads the phone or the browser installer on demand and passes the
 * download to it.
 */
import { isPhone } from '../runtime'
import type { DownloadProgress } from './types'

export type { DownloadedPackage, DownloadProgress } from './types'

/** Starts fetching an installation package; see `Installer`. */
export async function startDownload(
  address: string,
  onProgress: (progress: DownloadProgress) => void,
) {
  const url = new URL(address)
  // Relative or malformed text has already thrown in `new URL`; this stops well-formed addresses
  // of other schemes, such as file:.
  if (!['https:', 'http:'].includes(url.protocol)) throw new Error('Not a web address')
  const { installer } = await (isPhone ? import('./phone') : import('./browser'))
  return installer.startDownload(url, onProgress)
}
