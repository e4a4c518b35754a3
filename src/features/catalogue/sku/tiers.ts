/** The bulk price of a SKU: tiers by starting quantity. */
import type { BulkPriceTier, Sku } from '@/api/types/product'
import { dec } from '@/common/decimal'
import { isBlank, type Numeric } from '@/common/values'

const orZero = (value: Numeric) => (isBlank(value) ? '0' : value)

/** Drops the tiers that nothing was typed into, and completes the half-typed ones. */
export const cleanTiers = (tiers: readonly (BulkPriceTier | null)[]): BulkPriceTier[] =>
  tiers.flatMap((tier) =>
    !tier || (isBlank(tier.startNum) && isBlank(tier.unitPrice))
      ? []
      : { ...tier, startNum: orZero(tier.startNum), unitPrice: orZero(tier.unitPrice) },
  )

/** Orders the tiers by price, as they are also saved, and captions them "9.5~12". */
export function withBulkCaption(sku: Sku): Sku {
  if (!sku.bulkPrices?.length) return { ...sku, bulkPrices$: '' }
  const bulkPrices = sku.bulkPrices.toSorted((a, b) => dec(a.unitPrice).cmp(dec(b.unitPrice)))
  const lowest = bulkPrices[0]!.unitPrice ?? 0
  const highest = bulkPrices.at(-1)!.unitPrice ?? 0
  return {
    ...sku,
    bulkPrices,
    bulkPrices$: bulkPrices.length > 1 ? `${lowest}~${highest}` : lowest,
  }
}
