/** zd: a line books stock in a main and a second unit, which are never converted. */
import type { UnitQuantity } from '@/api/types/document'
import type { StockDocumentItem } from '@/api/types/stock-document'
import { round, sumBy } from '@/common/decimal'
import { jargon } from '@/common/jargon'
import { joinDistinct, joinWith } from '@/common/texts'
import { isBlank, isOn, pick } from '@/common/values'
import { placesOf, productText, type LineCardView } from '@/documents'
import { pairText, sideOf } from '@/documents/lines/pair/pair'
import { namedAsOnPage, ownFields, wholeLine } from '../document/form'
import { isOfPurchase, looseEntry, looseOut, looseList } from './loose'
import type { StockEdition, StockKind } from './types'

export type PairStockLine = StockDocumentItem<UnitQuantity>

const captioned = (word: string, name?: string, number?: string) =>
  name ? `${word}：${joinDistinct(name, number)}` : ''

function card(line: PairStockLine): LineCardView {
  const { num, otherUnitNum } = line.cloth ?? {}
  const color = captioned(jargon('colorName'), line.colorName, line.colorNo)
  return {
    title: productText(line),
    variant: joinWith('，', color, captioned('规格', line.specName, line.specNo)),
    quantity: `数量：${num || 0}${isOn(otherUnitNum) ? `/${otherUnitNum}` : ''}`,
  }
}

/** The quantity in the line's own unit. Metres tell nothing about a line in rolls. */
const ownCount = ({ unitName, cloth }: PairStockLine) =>
  cloth?.[sideOf({ unitName, cloth }) ?? 'num'] ?? ''

/** A purchase can count in bundles what the pair books in metres and rolls. Neither tells the other. */
const countsApart = (line: PairStockLine) =>
  Boolean(line.cloth?.unitName) &&
  !sideOf(line) &&
  Number(line.totalCount) !== Number(line.cloth?.num)

/** On "确定". `count` follows the pair, unless a stored line's quantity and unit were left as they came. */
export function countAfterEditing(line: PairStockLine, opened: PairStockLine) {
  const isUntouched =
    line.unitName === opened.unitName &&
    (countsApart(opened) || Number(ownCount(line)) === Number(ownCount(opened)))
  return isUntouched && !isBlank(line.totalCount) ? line.totalCount : ownCount(line)
}

const common = {
  isFixed: isOfPurchase,
  editorQuery: () => ({}),
  linesOf: (items) => items.map(namedAsOnPage),
  totalsOf({ items }, config) {
    const total = (side: 'num' | 'otherUnitNum') =>
      round(
        sumBy(items, (line) => line.cloth?.[side]),
        placesOf(config, 'totalCountAccuracy'),
      )
    const second = total('otherUnitNum')
    return [`总数量：${total('num')}${isOn(second) ? `/${second}` : ''}`]
  },
} satisfies Partial<StockKind<PairStockLine>>

// prettier-ignore
const SENT_OUT = [
  'productId', 'productName', 'colorId', 'colorName', 'specId', 'specName', 'unitId', 'cloth',
] as const

export const zd: StockEdition<PairStockLine> = {
  entry: {
    ...looseEntry('zd'),
    ...common,
    card,
    fieldsOf: (lines, form) => ({ items: lines.map((line) => wholeLine(line, form)) }),
  },
  out: {
    ...looseOut('zd'),
    ...common,
    card: (line) => ({
      ...card(line),
      tag: line.productTypeName,
      details: [pairText(line.cloth ?? {})],
    }),
    fieldsOf: (lines) => ({
      items: lines.map((line) => ({
        ...pick(line, SENT_OUT),
        ...ownFields(line),
        skuId: line.skuId ?? '',
        count: line.totalCount,
      })),
    }),
  },
  list: looseList,
}
