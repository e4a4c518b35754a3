import type { CompanyConfig } from '@/api/types/companyConfig'
import type { DocumentHeader, OrderItem, ReceiptLine } from '@/api/types/document'
import { add, round, subtract, sumBy } from '@/common/decimal'
import { isBlank, type Numeric } from '@/common/values'

type Accuracy = Extract<keyof CompanyConfig, `${string}Accuracy`>

/** The company's decimals for a kind of figure; 2 until it has set them. */
export const placesOf = (config: CompanyConfig, accuracy: Accuracy) =>
  isBlank(config[accuracy]) ? 2 : Number(config[accuracy])

/** Not rounded. */
export const quantityTotals = (
  lines: readonly { totalCount?: Numeric; totalPieces?: Numeric }[],
) => ({
  totalCount: sumBy(lines, (line) => line.totalCount),
  totalPieces: sumBy(lines, (line) => line.totalPieces),
})

export function lineTotals(lines: readonly OrderItem<unknown>[], config: CompanyConfig) {
  const { totalCount, totalPieces } = quantityTotals(lines)
  const goodsValue = sumBy(lines, (line) => line.totalPrice)
  return {
    totalCount: round(totalCount, placesOf(config, 'totalCountAccuracy')),
    totalPieces,
    totalPrice: round(goodsValue, placesOf(config, 'orderPriceAccuracy')),
    /** Not rounded: the amount due is rounded once, at its end. */
    goodsValue,
  }
}

/** What is due, settled and still open. A money row's discount settles too. */
export function moneyTotals(
  goodsValue: number,
  { discount, otherCost }: Pick<DocumentHeader, 'discount' | 'otherCost'>,
  rows: readonly ReceiptLine[],
  config: CompanyConfig,
) {
  const places = placesOf(config, 'orderPriceAccuracy')
  const due = round(subtract(add(goodsValue, otherCost), discount), places)
  const settled = round(
    sumBy(rows, (row) => add(row.receiveAmount, row.discount)),
    places,
  )
  return { due, settled, rest: Math.max(subtract(due, settled), 0) }
}

export type LineTotals = ReturnType<typeof lineTotals>
export type MoneyTotals = ReturnType<typeof moneyTotals>
