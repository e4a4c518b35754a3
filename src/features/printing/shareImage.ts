/*
 * Turns a captured picture into a local PNG file and offers it to a chat. Decoding, drawing and
 * saving run in that order under one loading notice. A step that fails shows its own toast and
 * yields undefined, which ends the share before onSaved is called.
 */
import { toast, withLoading } from '@/platform/dialogs'
import { failureOf } from '@/platform/failure'
import { toLocalFile } from '@/platform/files'
import { shareToChat } from '@/platform/share'

const reportAs = (caption: string) => (error: unknown) =>
  void toast(caption + JSON.stringify(failureOf(error)), 2000)

async function loadPicture(dataUrl: string) {
  const picture = new Image()
  picture.src = dataUrl
  // The natural sizes and the drawing in saveAsPng need a decoded picture.
  await picture.decode()
  return picture
}

async function saveAsPng(picture: HTMLImageElement) {
  const canvas = document.createElement('canvas')
  canvas.width = picture.naturalWidth
  canvas.height = picture.naturalHeight
  canvas.getContext('2d')?.drawImage(picture, 0, 0)
  return toLocalFile(canvas.toDataURL('image/png'))
}

async function makeFile(dataUrl: string | undefined) {
  if (!dataUrl) return void toast('正在加载图片')
  const picture = await loadPicture(dataUrl).catch(reportAs('生成图片失败：'))
  return picture && saveAsPng(picture).catch(reportAs('保存图片失败：'))
}

/** Shares a capture to a chat. `onSaved` runs before the outcome, which the chat app may never tell. */
export async function shareImage(dataUrl: string | undefined, onSaved: () => unknown) {
  const file = await withLoading('正在生成分享图...', () => makeFile(dataUrl))
  if (!file) return
  void onSaved()
  try {
    const outcome = await shareToChat({ picture: file, title: '分享销售单给您' })
    if (outcome === 'unavailable') toast('该终端暂不支持微信分享')
  } catch (error) {
    toast(failureOf(error).message)
  } finally {
    // Runs whether sharing succeeded or threw, but not before it has settled, as the file is in
    // use until then.
    URL.revokeObjectURL(file)
  }
}
