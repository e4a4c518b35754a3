/** Returned lines under the names of the page, and back under those of the server. */
import type { UnitQuantity } from '@/api/types/document'
import { countText, productText, type LineCardView } from '../cards/card'
import { blankGoods, lineBody } from '../fields'
import { blankPair, pairText, specAndColor } from '../lines/pair/pair'
import { BULK } from '../lines/pricing'
import type { ReturnLine, ReturnLines } from './kind'

export const blankReturnLine = () => ({
  ...blankGoods(),
  colorNo: '',
  clothType: BULK,
  clothTypeName: '大货',
})

/** A line of an order or a return that keeps its quantity under one of these pairs of names. */
export function countedLine<Line extends ReturnLine>(line: Line, by: 'total' | 'take' | 'refund') {
  return {
    ...line,
    totalCount: line[`${by}Count`],
    totalPieces: line[`${by}Pieces`],
    productTypeName: line.productType$ ?? line.productTypeName,
    showBase: false,
  }
}

const LINE_FIELDS = [
  'productType',
  'picture',
  'attachId',
  'totalPrice',
  'unitPrice',
  'skuId',
  'remark',
] as const

/** What every return sends of a line, and these `fields` besides. */
export const returnedLineBody = (
  line: ReturnLine,
  fields: readonly (keyof ReturnLine)[] = [],
): ReturnLine => ({ ...lineBody(line, [...LINE_FIELDS, ...fields]), refundCount: line.totalCount })

export const plainCard = (line: ReturnLine): LineCardView => ({
  title: productText(line),
  note: line.clothTypeName,
  quantity: countText(line),
})

export type ReturnedPair = ReturnLine<UnitQuantity>

export const returnedPairLine = (
  line: ReturnedPair,
  by: Parameters<typeof countedLine>[1],
): ReturnedPair => ({ ...countedLine(line, by), cloth: line.cloth ?? blankPair(0) })

/** Bought lines that count in a unit pair. */
export const boughtPairLines = (editor: string): ReturnLines<ReturnedPair> => ({
  editor,
  ofRecord: (items) => items.map((line) => returnedPairLine(line, 'refund')),
  ofOrder: (items) => items.map((line) => returnedPairLine(line, 'take')),
  card: (line) => ({
    ...plainCard(line),
    variant: specAndColor(line),
    details: [pairText(line.cloth)],
  }),
  toBody: (lines) => lines.map((line) => returnedLineBody(line, ['cloth'])),
})
