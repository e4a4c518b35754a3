/** The price rules that the line editors share. */
import type { Code } from '@/api/types/common'
import type { ProductUnits, Sku } from '@/api/types/product'
import { dec, round, toNumber, type Decimal } from '@/common/decimal'
import { sameValue, type Numeric } from '@/common/values'

export const BULK = 1
export const CUT = 2

export const clothTypes = [
  { id: BULK, name: '大货' },
  { id: CUT, name: '剪版' },
]

export const isCut = (clothType?: Code) => sameValue(clothType, CUT)

/** A line of no kind, as every new one is, takes the unit and the price of cut goods. */
export const bulkOrCut = (clothType?: Code) => (sameValue(clothType, BULK) ? BULK : CUT)

/** `discount` is in percent; empty or 0 is no discount. */
export function lineAmount(
  line: { totalCount?: Decimal; unitPrice?: Numeric; discount?: Numeric },
  places: number,
) {
  const percent = toNumber(line.discount) || 100
  return round(dec(line.totalCount).times(dec(line.unitPrice)).times(percent).div(100), places)
}

export const lineProfit = (
  amount: Decimal,
  quantity: Decimal,
  costPrice: Numeric,
  places: number,
) => round(dec(amount).minus(dec(quantity).times(dec(costPrice))), places)

/** The highest bulk tier that the quantity reaches; nothing below them all. They are stored by price. */
export const reachedTier = (sku: Sku | undefined, quantity: Decimal) =>
  sku?.bulkPrices
    ?.toSorted((a, b) => dec(a.startNum).cmp(dec(b.startNum)))
    .findLast((tier) => dec(tier.startNum).lte(dec(quantity)))

/** What the SKU asks for bulk or for cut goods; nothing when it names no such price. */
export function listedPrice(sku: Sku | undefined, clothType: Code | undefined, quantity: Decimal) {
  if (isCut(clothType)) return toNumber(sku?.cutUnitPrice) > 0 ? sku?.cutUnitPrice : undefined
  return sku?.bulkPrices?.length ? (reachedTier(sku, quantity)?.unitPrice ?? 0) : undefined
}

export const stockUnitOf = (product: ProductUnits) => ({
  unitId: product.stockUnitId,
  unitName: product.stockUnitName,
})

/** The product's bulk or cut unit; nothing when it has none. */
export function clothTypeUnit(product: ProductUnits | undefined, clothType?: Code) {
  const unit = isCut(clothType)
    ? { unitId: product?.cutUnitId, unitName: product?.cutUnitName }
    : { unitId: product?.bigUnitId, unitName: product?.bigUnitName }
  return toNumber(unit.unitId) > 0 ? unit : undefined
}

/** The unit that a line of such goods starts with. */
export const startUnitOf = (product: ProductUnits, clothType?: Code) =>
  clothTypeUnit(product, clothType) ?? stockUnitOf(product)
