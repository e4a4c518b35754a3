import { dataUrlOf } from './base64'
import { readFile } from './files/read'

/** Pictures go through our own HTTP client, because their servers send no CORS headers. */
async function embed(address: string) {
  try {
    return await dataUrlOf(await readFile(address))
  } catch {
    return false
  }
}

/**
 * Draws a laid-out element on white and gives a JPEG data URL. The box is half the element's
 * layout size with the whole element in it, at `scale` pixels to the point.
 */
export async function captureElement(element: HTMLElement, scale: number) {
  const { domToCanvas } = await import('modern-screenshot')
  const { offsetWidth: width, offsetHeight: height } = element
  if (width === 0 || height === 0) throw new Error('The element is not laid out')

  const canvas = await domToCanvas(element, {
    width,
    height,
    scale: scale / 2,
    backgroundColor: '#fff',
    // Pages park the element off screen, and may shrink it there.
    style: { position: 'static', transform: 'none' },
    font: false,
    fetchFn: embed,
  })
  return canvas.toDataURL('image/jpeg', 1)
}
