/** The price of a line whose lengths change between metres and yards: what they come to stays the same. */
import { watch, type Ref } from 'vue'
import type { Sku } from '@/api/types/product'
import { dec, round, toNumber } from '@/common/decimal'
import { isBlank, pick, type Numeric } from '@/common/values'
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

/** A listed price is for the unit of its list, whatever the line counts in. */
function listUnitOfPrice({ unitPrice, sku, ...line }: PricedLine) {
  const isAsked = (price: Numeric) => !isBlank(price) && toNumber(price) === toNumber(unitPrice)
  const isBulk = sku?.bulkPrices?.some((tier) => isAsked(tier.unitPrice))
  const clothType = isBulk ? BULK : CUT
  const isListed = isBulk || isAsked(sku?.cutUnitPrice)
  return isListed ? listUnitOf({ ...line, clothType }) : undefined
}

export function useConvertedPrice(line: Ref<PricedLine>) {
  /** The price as it was looked up, typed or agreed, and the unit that it was for. */
  let found = pick(line.value, ['unitPrice', 'unitName'])
  watch(
    () => line.value.unitPrice,
    (unitPrice) => {
      found = { unitPrice, unitName: listUnitOfPrice(line.value) || line.value.unitName }
    },
    { flush: 'sync' },
  )

  return {
    convertPrice() {
      const { unitName } = line.value
      const origin = found
      if (isBlank(origin.unitPrice) || ![unitName, origin.unitName].every(isMetreOrYard)) return
      const ratio = metresPer(unitName) / metresPer(origin.unitName)
      line.value.unitPrice = priceAt(ratio, origin.unitPrice)
      // A unit that is changed there and back has its first price again, to the last decimal.
      found = origin
    },

    /** Only the unit was put right. A typed or agreed price that the user leaves beside it is for that one. */
    keepPrice() {
      const { unitName, unitPrice } = line.value
      const isOwn = unitPrice === found.unitPrice && !listUnitOfPrice(line.value)
      if (isOwn && isMetreOrYard(unitName)) found = { unitPrice, unitName }
    },
  }
}
