import { computed } from 'vue'
import { attach, type UploadSourceType } from '@/api/attach'
import { toast, withLoading } from '@/platform/dialogs'
import { askForPhotos, type Purpose } from './permissions'
import { dataOf, RequestError } from './request'
import type { Id } from './values'

/** A picture that the server holds. */
export interface Picture {
  url: string
  attachId?: Id | null
}

const UPLOAD_FAILED = '图片上传失败，请重试'

/** A chosen picture did not reach the server. A save that waited for it does not go on. */
export class UploadError extends RequestError {
  constructor() {
    super('refused', UPLOAD_FAILED)
  }
}

/** Uploads a local file. Rejects unless the server has stored it. */
export async function uploadPicture(filePath: string, sourceType: UploadSourceType) {
  const { id, url, path } = await dataOf(attach.attachUpload.post({ filePath, sourceType }))
  return { attachId: id, url, path }
}

/** Lets the user choose one picture and uploads it behind an overlay, for pages without a grid. */
export async function chooseAndUpload(sourceType: UploadSourceType, purpose?: Purpose | 'none') {
  const [filePath] = await askForPhotos({}, purpose)
  if (!filePath) return undefined
  try {
    return await withLoading('上传中', () => uploadPicture(filePath, sourceType))
  } catch (error) {
    // The request layer has shown a refusal's reason, but is silent about an error page.
    if (error instanceof RequestError && error.kind === 'refused') throw error
    toast(UPLOAD_FAILED)
    throw new UploadError()
  }
}

/** A record's `picture` and `attachId` as the list that PictureGrid edits. Removing empties both. */
export function useSinglePicture(record: () => { picture?: string | null; attachId?: Id | null }) {
  return computed<Picture[]>({
    get() {
      const { picture, attachId } = record()
      return picture ? [{ url: picture, attachId }] : []
    },
    set([first]) {
      Object.assign(record(), { picture: first?.url ?? '', attachId: first?.attachId ?? '' })
    },
  })
}
