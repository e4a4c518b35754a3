import { showImagePreview } from 'vant'
import 'vant/es/image-preview/style'
import { takeBackKey } from '../backKey'

export function openViewer(images: string[], startPosition: number) {
  const viewer = showImagePreview({
    images,
    startPosition,
    closeable: true,
    showIndex: images.length > 1,
    closeOnPopstate: false,
    onClose: takeBackKey(() => viewer?.close()),
  })
}
