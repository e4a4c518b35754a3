/** What each edition's order list shows on a row and in its totals. */
import type { SaleOrderRow, SaleTotals } from '@/api/types/sales'
import { isOn, sameValue } from '@/common/values'
import {
  piecesFact,
  printMark,
  rowQuantityText,
  sumFact,
  totalQuantity,
  totalQuantityText,
  withPieces,
  type ListContext,
} from '@/lists'
import type { Badge, Fact, FactLine, Optional } from '@/lists'
import { signingBadge } from './signing'

/**
 * The optional members are left out by editions that show less: `plainDisplay` has `lines` alone,
 * so it gives no tags, no signing badge and no totals.
 */
export interface OrderDisplay {
  tags?: (row: SaleOrderRow, context: ListContext) => Optional<Badge>[]
  signing?: typeof signingBadge
  /** The lines under the product names. */
  lines: (row: SaleOrderRow, context: ListContext) => FactLine[]
  /** Without this the list asks for no totals. */
  totals?: (sums: SaleTotals | undefined, context: ListContext) => Optional<Fact>[]
}

/**
 * Gives false instead of a fact without the "unitPrice" right; `totals` allows such gaps among its
 * entries.
 */
const totalAmount = (sums: SaleTotals | undefined, { may }: ListContext) =>
  may('unitPrice') && sumFact('总金额：', sums, 'receivablePriceSum', '￥')

/**
 * Both must hold: the company's `costType` is 1 and the user has the "costPrice" right. Rows and
 * totals ask this same test, so profit shows in both or in neither.
 */
const showsCost = ({ config, may }: ListContext) =>
  sameValue(config.value.costType, 1) && may('costPrice')

export const defaultDisplay: OrderDisplay = {
  tags: (row) => [printMark(row)],
  signing: signingBadge,
  // A missing count, cost or profit shows as 0. Without the cost test the second line is false
  // rather than an empty line.
  lines: (row, context) => [
    [totalQuantity(row.totalCount ?? 0), piecesFact(row.totalPieces)],
    showsCost(context) && [
      { label: '成本：', value: row.cost ?? 0, money: true },
      { label: '利润：', value: row.profit ?? 0, money: true },
    ],
  ],
  // `sums` can be undefined, so the guard keeps `withPieces` from reading its fields and hands
  // undefined on as the value.
  totals: (sums, context) => [
    totalQuantity(sums && withPieces(sums.totalCountSum, sums.totalPiecesSum)),
    totalAmount(sums, context),
    showsCost(context) && sumFact('总利润：', sums, 'profitSum', '￥'),
  ],
}

export const plainDisplay: OrderDisplay = { lines: (row) => [totalQuantity(row.totalCount ?? 0)] }

export const bhDisplay: OrderDisplay = {
  tags(row, { config }) {
    // The setting decides what `isChecked` means: at 1 it is the only check, at 2 the first of
    // two, and `isChecked2` counts from 2 up. An absent setting becomes NaN, which fails all three
    // comparisons, so no check badge shows.
    const checks = Number(config.value.saleOrderChecked)
    const texts = [
      isOn(row.printNum) && '已打印',
      isOn(row.shareNum) && '已分享',
      checks === 1 && isOn(row.isChecked) && '已核单',
      checks === 2 && isOn(row.isChecked) && '已初步核单',
      checks > 1 && isOn(row.isChecked2) && '已最终核单',
    ]
    // A condition that failed keeps its place as a falsy entry, which the return type allows; the
    // texts become badges of one tone.
    return texts.map((text) => text && { text, tone: 'success' })
  },
  signing: signingBadge,
  lines: (row, context) => [
    totalQuantity(rowQuantityText(context, row.totalCount, row.totalPieces)),
  ],
  totals: (sums, context) => [
    totalQuantity(sums && totalQuantityText(context, sums.totalCountSum, sums.totalPiecesSum)),
    totalAmount(sums, context),
  ],
}
