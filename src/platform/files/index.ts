/**
 * Files are named by address: a server's, or a local one that an <img> can show and an upload
 * can send (what `choosePhotos` and `toLocalFile` give).
 */
import { isPhone } from '../runtime'
import { saveAs } from './browser'
import { readFile } from './read'

export { readFile }

/** Turns a data URL, such as a capture, into a local file. */
export async function toLocalFile(dataUrl: string) {
  return URL.createObjectURL(await readFile(dataUrl))
}

/** Opens a file in the system's viewer; a browser downloads it. Rejects when that fails. */
export async function openFile(address: string, name: string) {
  const content = await readFile(address)
  if (!isPhone) return saveAs(content, name)
  await (await import('./phone')).openInViewer(content, name)
}
