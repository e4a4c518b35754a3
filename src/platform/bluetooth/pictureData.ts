import ReceiptPrinterEncoder from '@point-of-sale/receipt-printer-encoder'
import { readFile } from '../files/read'

export interface PictureLayout {
  /** A wider picture is shrunk to this many dots. */
  width: number
  /** The most rows of dots in one raster command. */
  height: number
  /** Dots of paper fed after the picture. */
  gap: number
  /** Empty lines after that, so that the sheet can be torn off. */
  wrap: number
}

const FEED_DOTS = [0x1b, 0x4a]
const FEED_LINES = [0x1b, 0x64]

/** Lighter than the middle, so that thin grey rules of a table still print. */
const BLACK_BELOW = 176

// Raster data comes in whole bytes of eight dots.
const downToBytes = (dots: number) => Math.floor(dots / 8) * 8
const upToBytes = (dots: number) => Math.ceil(dots / 8) * 8

async function drawOnWhite(path: string, widest: number) {
  const picture = await createImageBitmap(await readFile(path))
  const width = Math.min(picture.width, downToBytes(widest))
  const height = Math.round((picture.height * width) / picture.width)

  const canvas = document.createElement('canvas')
  canvas.width = upToBytes(width)
  canvas.height = upToBytes(height)
  const context = canvas.getContext('2d', { willReadFrequently: true })!
  context.fillStyle = '#fff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.imageSmoothingQuality = 'high'
  context.drawImage(picture, 0, 0, width, height)
  return context
}

/** The picture at `path` as ESC/POS raster commands. */
export async function pictureData(path: string, layout: PictureLayout) {
  const sheet = await drawOnWhite(path, layout.width)
  const { width, height } = sheet.canvas
  const encoder = new ReceiptPrinterEncoder({ imageMode: 'raster', feedAfterBlock: false })
  encoder.initialize()

  const band = downToBytes(layout.height)
  for (let top = 0; top < height; top += band) {
    const rows = Math.min(band, height - top)
    encoder.image(sheet.getImageData(0, top, width, rows), width, rows, 'threshold', BLACK_BELOW)
  }
  return encoder.raw([...FEED_DOTS, layout.gap, ...FEED_LINES, layout.wrap]).encode()
}
