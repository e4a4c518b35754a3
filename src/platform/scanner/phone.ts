/*
 * Reads one code with the scanner plugin and gives its text with the name of its format. A
 * cancelled scan gives nothing, while other failures pass on to the caller.
 */
import {
  CapacitorBarcodeScanner,
  CapacitorBarcodeScannerAndroidScanningLibrary as Library,
  CapacitorBarcodeScannerScanOrientation as Orientation,
  CapacitorBarcodeScannerTypeHint as Format,
} from '@capacitor/barcode-scanner'
import { isCancellation } from '../failure'

export async function scan() {
  try {
    const { ScanResult, format } = await CapacitorBarcodeScanner.scanBarcode({
      hint: Format.ALL,
      scanInstructions: '将条码或二维码放入框内',
      scanOrientation: Orientation.PORTRAIT,
      // Phones sold in China have no Google services, which this decoder does without.
      android: { scanningLibrary: Library.ZXING },
    })
    // Indexing the enum by number gives the member's name; a number that it lacks gives an empty
    // type.
    return { text: ScanResult, type: Format[format] ?? '' }
  } catch (error) {
    if (isCancellation(error)) return undefined
    throw error
  }
}
