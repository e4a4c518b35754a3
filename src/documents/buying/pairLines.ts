/** Bought lines that count in a unit pair: as they arrive, are shown and are sent. */
import type { UnitQuantity } from '@/api/types/document'
import type { PurchaseItem } from '@/api/types/purchase'
import { pick } from '@/common/values'
import { countText, productText, type LineCardView } from '../cards/card'
import { offersProcessing, PROCESSING_FIELDS } from '../lines/pair/amounts'
import { blankPair, pairText, specAndColor } from '../lines/pair/pair'
import { receivedLine, receivedLineBody, type BoughtLine } from './form'

export type BoughtPairLine = PurchaseItem<UnitQuantity>

export const pairLineOfRecord = (line: BoughtPairLine): BoughtPairLine => ({
  ...receivedLine(line),
  stockObj: line.stocks?.[0],
  cloth: line.cloth ?? blankPair(),
  productTypeName: line.productType$,
})

/** Suppliers are paid in the company's own currency. */
export const cardMoney = ({ unitPrice, totalPrice }: BoughtLine) => ({
  sign: '￥',
  unitPrice,
  totalPrice,
})

export const pairCard = (line: BoughtPairLine): LineCardView => ({
  tag: line.productTypeName,
  title: productText(line),
  variant: specAndColor(line),
  quantity: countText(line),
  details: [pairText(line.cloth)],
})

export function pairLinesBody(lines: readonly BoughtPairLine[]) {
  const items = lines.map((line) => ({
    ...receivedLineBody(line),
    cloth: line.cloth,
    ...(offersProcessing() && pick(line, PROCESSING_FIELDS)),
  }))
  // The text "0", which the processing switch writes, marks the order too.
  const isProcessed = items.some((line) => line.unitWeight || line.processUnitPrice)
  return { items, showModel: isProcessed ? 1 : undefined }
}
