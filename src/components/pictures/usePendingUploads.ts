import { onScopeDispose, reactive } from 'vue'
import type { UploadSourceType } from '@/api/attach'
import { reportError } from '@/common/errors'
import { UploadError, uploadPicture, type Picture } from '@/common/upload'

interface PendingUpload {
  filePath: string
  failed: boolean
}

/**
 * The chosen files that the server does not hold yet. They go up one by one, in the order chosen,
 * or with `parallel` all at once, each succeeding or failing on its own.
 */
export function usePendingUploads(
  sourceType: () => UploadSourceType,
  onStored: (picture: Picture) => void,
  parallel = false,
) {
  const pending = reactive<PendingUpload[]>([])
  let queue = Promise.resolve()
  let leave = () => {}
  const left = new Promise<void>((resolve) => (leave = resolve))
  // The form is gone, and with it whatever has not arrived: nobody waits for it.
  onScopeDispose(() => {
    pending.splice(0)
    leave()
  })

  /** False when the user has removed it already. */
  function drop(upload: PendingUpload) {
    const index = pending.indexOf(upload)
    if (index >= 0) pending.splice(index, 1)
    return index >= 0
  }

  async function send(upload: PendingUpload) {
    try {
      const { url, attachId } = await uploadPicture(upload.filePath, sourceType())
      if (drop(upload)) onStored({ url, attachId })
    } catch (error) {
      reportError(error)
      // In a queue, a failure stops the files behind it too.
      for (const waiting of parallel ? [upload] : pending) waiting.failed = true
    }
  }

  async function sendInTurn(uploads: PendingUpload[]) {
    for (const upload of uploads) if (pending.includes(upload) && !upload.failed) await send(upload)
  }

  /** Rejects when one of them has failed. */
  async function run(uploads: PendingUpload[]) {
    const sent = parallel
      ? Promise.all(uploads.map(send))
      : (queue = queue.then(() => sendInTurn(uploads)))
    await Promise.race([sent, left])
    if (uploads.some((upload) => upload.failed && pending.includes(upload))) throw new UploadError()
  }

  function add(filePaths: string[]) {
    const uploads = filePaths.map((filePath) => reactive({ filePath, failed: false }))
    pending.push(...uploads)
    return run(uploads)
  }

  function retry(upload: PendingUpload) {
    upload.failed = false
    return run([upload])
  }

  return { pending, add, retry, drop }
}
