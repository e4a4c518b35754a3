/** The price of a SKU in one of its units. */
import type { Ref } from 'vue'
import { $api } from '@/api'
import type { SkuPriceQuery } from '@/api/product'
import type { MerchandiseItem } from '@/api/types/document'
import type { SkuPrice } from '@/api/types/product'
import { dec, type Decimal } from '@/common/decimal'
import { dataOf } from '@/common/request/answers'
import { hasId, isOn, sameValue, type Numeric } from '@/common/values'
import { isPriceTyped } from '../price/usePrice'

/** The customer's group price, else wholesale from its starting quantity on, else retail. */
export function sellingPrice(row: SkuPrice, quantity: Decimal) {
  const reachesWholesale = isOn(row.startCount) && dec(quantity).gte(dec(row.startCount))
  return [row.groupPrice, reachesWholesale ? row.wholesalePrice : 0, row.retailPrice].find(isOn)
}

interface SkuPriceRules {
  /** Besides the SKU and the unit. */
  query?: () => Pick<SkuPriceQuery, 'customerId' | 'batch'>
  /** Read when the answer arrives. What is not above 0 leaves the line's price. */
  priceOf: (row: SkuPrice) => Numeric
  /** The line takes the unit's cost too. */
  takesCost?: boolean
}

/**
 * What a price is asked for: a chosen unit or a barcode, which replaces any price; a SKU found by product,
 * colour or spec, which leaves one typed for it; or a quantity, which only fills an empty one.
 */
export type PriceCause = 'choice' | 'sku' | 'quantity'

/** Gives `getSkuPrice`. */
export function useSkuPrice(line: Ref<MerchandiseItem>, rules: SkuPriceRules) {
  return async function getSkuPrice(by: PriceCause) {
    const { skuId, unitId, unitPrice: before } = line.value
    if (!hasId(skuId) || !hasId(unitId)) return
    const query = { ...rules.query?.(), skuIds: [skuId], unitIds: [unitId] }
    const [row] = (await dataOf($api.product.remote('getSkuPrice.url_bh', query))) ?? []
    const { skuId: skuNow, unitId: unitNow, unitPrice, costPrice } = line.value
    if (!row || !sameValue(skuId, skuNow) || !sameValue(unitId, unitNow)) return

    const fills = (figure: Numeric) => by !== 'quantity' || !isOn(figure)
    const mayReplace = by === 'choice' || !isPriceTyped(line.value)
    const price = rules.priceOf(row)
    // A price that was typed or emptied meanwhile is newer than the answer.
    if (isOn(price) && unitPrice === before && mayReplace && fills(unitPrice))
      Object.assign(line.value, { unitPrice: price, priceTyped: false })
    if (rules.takesCost && isOn(row.costPrice) && fills(costPrice))
      line.value.costPrice = row.costPrice
  }
}
