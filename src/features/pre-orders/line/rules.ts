/** The rules that the pre-order's line editors share. */
import type { PreOrderItem } from '@/api/types/pre-order'
import type { ProductUnits, Sku } from '@/api/types/product'
import { add, dec, toNumber } from '@/common/decimal'
import { jargon } from '@/common/jargon'
import { hasId, isBlank, isOn, type Id, type Numeric } from '@/common/values'
import type { IdentityRules } from '@/documents/lines/identity/useLineIdentity'
import { stockUnitOf } from '@/documents/lines/pricing'

type Line = PreOrderItem<unknown>

export function lineProblem(line: Line) {
  if (!line.productName) return '请输入/选择商品'
  if (!line.unitName) return '请输入/选择单位'
  return line.totalCount ? undefined : '请输入数量'
}

/** How every edition finds its goods. */
export const bookingIdentity = (customerId: Id) =>
  ({
    productPaging: { pageSize: 20, firstPage: { pageNo: 1 } },
    axisQuery: () => (customerId ? { customerId } : {}),
    picksAxes: ({ productId }) => hasId(productId),
    keepsTyped: true,
  }) satisfies IdentityRules

/** A product with several units is booked in its big one. */
export const bookingUnitOf = (product: ProductUnits & { isMultUnit?: Numeric | boolean }) =>
  isOn(product.isMultUnit)
    ? { unitId: product.bigUnitId, unitName: product.bigUnitName }
    : stockUnitOf(product)

/** The price of the highest tier reached; nothing below all of them, which keeps the line's price. */
export function reachedTierPrice(sku: Sku | undefined, quantity: Numeric) {
  return (sku?.bulkPrices ?? [])
    .toSorted((a, b) => dec(a.startNum).cmp(dec(b.startNum)))
    .findLast((tier) => dec(tier.startNum).lte(dec(quantity)))?.unitPrice
}

/** What a temporary edit must leave of a line. Purchase pre-orders lock it, but set no floor. */
export function quantityFloor({ alreadySaleOrderCount: sold, alreadyOutProcedureCount }: Line) {
  if (isBlank(sold) || isBlank(alreadyOutProcedureCount)) return 0
  return Math.max(toNumber(sold), add(sold, alreadyOutProcedureCount))
}

/** The spec and the colour field list their candidates in rows, the product's own first. */
export const axisHints = () => ({
  specField: { placeholder: '点击这里选择或输入规格', grid: false },
  colorField: { placeholder: `点击这里选择或输入${jargon('colorName')}`, grid: false },
})
