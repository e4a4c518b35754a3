/*
 * Shares through the browser's share sheet where it can, and otherwise downloads the file or
 * copies the text, which counts as "saved".
 */
import { copyText } from '../clipboard'
import { toast } from '../dialogs'
import { saveAs } from '../files/browser'
import { pictureName } from '../files/read'
import type { ShareOutcome, Sharing } from './types'

async function offerFile(content: Blob, name: string, title?: string): Promise<ShareOutcome> {
  const data = { title, files: [new File([content], name, { type: content.type })] }
  // Both a browser without `canShare` and one that refuses this kind of file take the download.
  if (!navigator.canShare?.(data)) {
    saveAs(content, name)
    return 'saved'
  }
  await navigator.share(data)
  return 'shared'
}

export const browserSharing: Sharing = {
  async text(text) {
    if (navigator.canShare?.({ text })) {
      await navigator.share({ text })
      return 'shared'
    }
    if (!(await copyText(text))) return 'unavailable'
    toast('已复制，请粘贴后发送')
    return 'saved'
  },
  picture: (content, title) => offerFile(content, pictureName(content), title),
  file: offerFile,
}
