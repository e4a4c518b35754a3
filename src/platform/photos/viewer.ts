import { showImagePreview } from 'vant'
import 'vant/es/image-preview/style'

export function openViewer(images: string[], startPosition: number) {
  showImagePreview({ images, startPosition, closeable: true, showIndex: images.length > 1 })
}
