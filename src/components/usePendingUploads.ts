import { reactive } from 'vue'
import type { UploadSourceType } from '@/api/attach'
import { reportError } from '@/common/errors'
import { uploadPicture, type Picture } from '@/common/upload'

export interface PendingUpload {
  filePath: string
  failed: boolean
}

/** The chosen files that the server does not hold yet. They go up one by one, in the order chosen. */
export function usePendingUploads(
  sourceType: () => UploadSourceType,
  onStored: (picture: Picture) => void,
) {
  const pending = reactive<PendingUpload[]>([])
  const nextWaiting = () => pending.find((upload) => !upload.failed)
  let running = false

  /** False when the user has removed it already. */
  function drop(upload: PendingUpload) {
    const index = pending.indexOf(upload)
    if (index >= 0) pending.splice(index, 1)
    return index >= 0
  }

  async function run() {
    if (running) return
    running = true
    for (let upload = nextWaiting(); upload; upload = nextWaiting()) {
      try {
        const { url, attachId } = await uploadPicture(upload.filePath, sourceType())
        if (drop(upload)) onStored({ url, attachId })
      } catch (error) {
        reportError(error)
        // A failure stops the files behind it too.
        for (const waiting of pending) waiting.failed = true
      }
    }
    running = false
  }

  function add(filePaths: string[]) {
    pending.push(...filePaths.map((filePath) => ({ filePath, failed: false })))
    return run()
  }

  function retry(upload: PendingUpload) {
    upload.failed = false
    return run()
  }

  return { pending, add, retry, drop }
}
