import { colorText, countAndPiecesText, countText, productText } from '../cards/card'
import type { AnyLine } from '../cards/useLines'

/** What the card of every booked line starts from. */
export const plainCard = (line: AnyLine) => ({
  tag: line.productTypeName || line.productType$,
  title: productText(line),
  quantity: countText(line),
})

/** For a line with a colour and pieces. */
export const clothCard = (line: AnyLine) => ({
  ...plainCard(line),
  variant: colorText(line),
  quantity: countAndPiecesText(line),
})
