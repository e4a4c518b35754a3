import { showImagePreview } from 'vant'
import 'vant/es/image-preview/style'
import { takeBackKey } from '../backKey'

let releaseBackKey: (() => void) | undefined

export function openViewer(images: string[], startPosition: number) {
  // There is one viewer: a double tap opens it anew, without closing it first.
  releaseBackKey?.()
  releaseBackKey = takeBackKey(() => viewer?.close())
  const viewer = showImagePreview({
    images,
    startPosition,
    closeable: true,
    showIndex: images.length > 1,
    closeOnPopstate: false,
    onClose: releaseBackKey,
  })
}
