import { pictureName, readFile } from '../files/read'
import { logError } from '../log'
import { isPhone } from '../runtime'
import { browserPhotos } from './browser'
import type { PhotoSource } from './types'

export { previewPhotos } from './preview'

export interface PhotoChoice {
  /** At most this many; default 1. */
  count?: number
  /** Default: the user decides. */
  source?: PhotoSource
}

const photos = async () => (isPhone ? (await import('./phone')).phonePhotos : browserPhotos)

/** Local addresses of the chosen pictures; none when the user backs out. */
export async function choosePhotos({ count = 1, source }: PhotoChoice = {}) {
  return (await (await photos()).choose(count, source)).slice(0, count)
}

/** Saves a picture to the album (a browser downloads it) and tells whether that worked. */
export async function saveToAlbum(picture: string | Blob) {
  try {
    const content = typeof picture === 'string' ? await readFile(picture) : picture
    await (await photos()).save(content, pictureName(content))
    return true
  } catch (error) {
    logError('Could not save the picture', error)
    return false
  }
}
