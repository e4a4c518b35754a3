import { divide, round } from '@/common/decimal'

/** In millimetres. */
export interface Paper {
  width: number
  height: number
}

export const FIRST_PAPER: Paper = { width: 386, height: 262 }

const MM_PER_PRINTER_UNIT = 1.81
const WIDTH = /<div\s+id=["']htmltoca["']\s+style=["']\s*width:([^"']*?)mm;/
const HEIGHT = /<div\s+class=["']tempBg["']\s+style=["']\s*height:([^"']*?)mm;/

/** The size that a rendered document states; what it does not state stays as it was. */
export function paperOf(html: string, previous: Paper): Paper {
  const size = (marker: RegExp) => Number(marker.exec(html)?.[1])
  return { width: size(WIDTH) || previous.width, height: size(HEIGHT) || previous.height }
}

export const imagePrinterSize = ({ width, height }: Paper) => ({
  paperWidth: round(divide(width, MM_PER_PRINTER_UNIT), 0),
  imageHeight: round(divide(height, MM_PER_PRINTER_UNIT), 0),
})
