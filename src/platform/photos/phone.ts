/*
 * Takes or picks pictures with the Camera plugin and saves pictures to the device's photo library.
 * `choose` settles the source first, asking the user when the caller named none, then turns the
 * plugin's results into web addresses. Backing out at either step gives an empty list, while other
 * failures reject. `save` hands the picture over as a data URL and, on Android, first makes sure
 * that the album exists.
 */
import { Media } from '@capacitor-community/media'
import { Camera, CameraErrorCode, MediaTypeSelection } from '@capacitor/camera'
import { dataUrlOf } from '../base64'
import { showActionSheet } from '../dialogs'
import { failureOf } from '../failure'
import { platformName } from '../runtime'
import type { Photos, PhotoSource } from './types'

const ALBUM = 'Moravel'
const CANCELLED: unknown[] = [
  CameraErrorCode.TakePhotoCancelled,
  CameraErrorCode.ChooseMediaCancelled,
]

// Sharp enough for the server to read roll lengths, small enough for a mobile network.
const compression = { quality: 80, targetWidth: 2048, targetHeight: 2048, correctOrientation: true }

async function askSource(): Promise<PhotoSource | undefined> {
  const index = await showActionSheet(['拍摄', '从相册选择'])
  // The index follows the order of the two texts above, so 0 must stay the camera. A dismissed
  // sheet stays `undefined`, apart from 0.
  return index === undefined ? undefined : index === 0 ? 'camera' : 'album'
}

async function pick(count: number, source: PhotoSource) {
  if (source === 'camera') return [await Camera.takePhoto(compression)]
  const { results } = await Camera.chooseFromGallery({
    ...compression,
    mediaType: MediaTypeSelection.Photo,
    allowMultipleSelection: count > 1,
    limit: count,
  })
  return results
}

/** Android saves into a named album only. */
async function ownAlbum() {
  const find = async () => (await Media.getAlbums()).albums.find(({ name }) => name === ALBUM)
  if (!(await find())) await Media.createAlbum({ name: ALBUM })
  // Looked up again, because an album just created has its identifier only in a fresh list.
  return (await find())?.identifier
}

export const phonePhotos: Photos = {
  async choose(count, given) {
    const source = given ?? (await askSource())
    if (!source) return []
    try {
      // A photo without a `webPath` becomes an empty list here, which `flatMap` drops.
      return (await pick(count, source)).flatMap((photo) => photo.webPath ?? [])
    } catch (error) {
      if (CANCELLED.includes(failureOf(error).code)) return []
      throw error
    }
  },

  async save(content, name) {
    await Media.savePhoto({
      path: await dataUrlOf(content),
      fileName: name.replace(/\.\w+$/, ''),
      albumIdentifier: platformName === 'android' ? await ownAlbum() : undefined,
    })
  },
}
