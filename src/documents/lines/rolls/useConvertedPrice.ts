/** The price of a line whose lengths change between metres and yards: what they come to stays the same. */
import type { Ref } from 'vue'
import { dec, round, toNumber } from '@/common/decimal'
import { METRES_PER_YARD } from '@/common/util'
import { isBlank, type Numeric } from '@/common/values'
import { isYardUnit } from './totals'

/** A price of 7.33 that was saved as 6.7026 for a yard is 7.33 again, not 7.3301. */
function priceAt(ratio: number, price: Numeric) {
  const exact = dec(price).times(ratio)
  const isSame = (short: number) => round(dec(short).div(ratio), 4) === toNumber(price)
  return [2, 3].map((places) => round(exact, places)).find(isSame) ?? round(exact, 4)
}

export function useConvertedPrice(line: Ref<{ unitName?: string; unitPrice?: Numeric }>) {
  /** A unit that is changed there and back has its first price again, to the last decimal. */
  let former: Numeric
  let converted: Numeric

  return function convertPrice() {
    const { unitName, unitPrice } = line.value
    if (isBlank(unitPrice)) return
    const ratio = isYardUnit(unitName) ? METRES_PER_YARD : 1 / METRES_PER_YARD
    const price = unitPrice === converted ? former : priceAt(ratio, unitPrice)
    former = unitPrice
    converted = line.value.unitPrice = price
  }
}
