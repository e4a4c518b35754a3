import { BarcodeDetector, prepareZXingModule } from 'barcode-detector/ponyfill'
import wasmUrl from 'zxing-wasm/reader/zxing_reader.wasm?url'

// The decoder ships with the app; left alone, the library would fetch it from a CDN.
prepareZXingModule({ overrides: { locateFile: () => wasmUrl } })
const detector = new BarcodeDetector()

/** The text of the first code in the picture. */
export async function decode(picture: HTMLVideoElement) {
  return (await detector.detect(picture))[0]?.rawValue
}
