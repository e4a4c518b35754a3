import { BarcodeDetector, prepareZXingModule } from 'barcode-detector/ponyfill'
import wasmUrl from 'zxing-wasm/reader/zxing_reader.wasm?url'

// The decoder ships with the app; left alone, the library would fetch it from a CDN.
prepareZXingModule({ overrides: { locateFile: () => wasmUrl } })
const detector = new BarcodeDetector()

/** The first code in the picture. */
export async function decode(picture: HTMLVideoElement | Blob) {
  const [code] = await detector.detect(picture)
  return code && { text: code.rawValue, type: code.format.toUpperCase() }
}
