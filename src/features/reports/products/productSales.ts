/*
 * Holds the sort choices of the product sales report and writes a product's card. The price on the
 * card is not a field of the row: `productLines` has `unitPrice` work it out from amount and
 * quantity.
 */
import type { ProductSalesRow } from '@/api/types/report'
import { divide, toFixed } from '@/common/decimal'
import { fact, inRed, money, pieceWord, type Line } from '../shared/figures'

export const productSorts = {
  '品名 ↑': 'productName#1#asc',
  '品名 ↓': 'productName#2#desc',
  '销量 ↑': 'totalCount#1#asc',
  '销量 ↓': 'totalCount#2#desc',
  '销售金额 ↑': 'totalPrice#1#asc',
  '销售金额 ↓': 'totalPrice#2#desc',
  '库存价值 ↑': 'inventoryValue#1#asc',
  '库存价值 ↓': 'inventoryValue#2#desc',
}

/** The average price: whole, or with exactly two decimals. 0 when nothing was sold. */
export function unitPrice({ totalPrice, totalCount }: ProductSalesRow) {
  // 100 over 8 gives `12.50` and 100 over 4 gives `25`. The test for a whole number needs the
  // decimal `divide`: plain division makes 0.3 over 0.1 into 2.9999999999999996, which would show
  // as `3.00`.
  const average = divide(totalPrice, totalCount)
  return toFixed(average, Number.isInteger(average) ? 0 : 2)
}

export const productLines = (row: ProductSalesRow): Line[] => [
  fact('编号：', row.productNumber),
  [fact('数量：', row.totalCount), fact(`${pieceWord()}数：`, row.totalPieces)],
  [money('单价：', unitPrice(row)), inRed(money('销售金额：', row.totalPrice))],
  [fact('库存数量：', row.stockNum), money('库存价值：', row.inventoryValue)],
]
