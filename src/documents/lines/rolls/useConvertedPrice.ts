/** The price of a line whose lengths change between metres and yards: what they come to stays the same. */
import { watch, type Ref } from 'vue'
import type { Sku } from '@/api/types/product'
import { dec, round, toNumber } from '@/common/decimal'
import { isBlank, type Numeric } from '@/common/values'
import { BULK, CUT, listUnitOf, type MeasuredLine } from '../pricing'
import { metresPer } from './rewrite'
import { isMetreOrYard } from './totals'

type PricedLine = MeasuredLine & { unitPrice?: Numeric; sku?: Sku }

/** A price of 7.33 that was saved as 6.7026 for a yard is 7.33 again, not 7.3301. */
function priceAt(ratio: number, price: Numeric) {
  if (ratio === 1) return price
  const exact = dec(price).times(ratio)
  const isSame = (short: number) => round(dec(short).div(ratio), 4) === toNumber(price)
  return [2, 3].map((places) => round(exact, places)).find(isSame) ?? round(exact, 4)
}

/** A listed price is for the unit of its list, any other for that of the line. */
function unitOfPrice({ unitPrice, sku, ...line }: PricedLine) {
  const isAsked = (price: Numeric) => !isBlank(price) && toNumber(price) === toNumber(unitPrice)
  const isBulk = sku?.bulkPrices?.some((tier) => isAsked(tier.unitPrice))
  const clothType = isBulk ? BULK : CUT
  const isListed = isBulk || isAsked(sku?.cutUnitPrice)
  return (isListed && listUnitOf({ ...line, clothType })) || line.unitName
}

export function useConvertedPrice(line: Ref<PricedLine>) {
  /** The price as it was looked up, typed or agreed, and the unit that it was for. */
  let { unitPrice: found, unitName: foundFor } = line.value
  let converted: Numeric
  watch(
    () => line.value.unitPrice,
    (price) => {
      if (price === converted) return
      found = price
      foundFor = unitOfPrice(line.value)
    },
    { flush: 'sync' },
  )

  return function convertPrice() {
    const { unitName } = line.value
    if (isBlank(found) || ![unitName, foundFor].every(isMetreOrYard)) return
    const price = priceAt(metresPer(unitName) / metresPer(foundFor), found)
    line.value.unitPrice = converted = price
  }
}
