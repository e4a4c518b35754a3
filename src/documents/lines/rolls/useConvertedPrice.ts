/** The price of a line whose lengths change between metres and yards: what they come to stays the same. */
import type { Ref } from 'vue'
import { dec, round } from '@/common/decimal'
import { METRES_PER_YARD } from '@/common/util'
import { isBlank, type Numeric } from '@/common/values'
import { isYardUnit } from './totals'

export function useConvertedPrice(line: Ref<{ unitName?: string; unitPrice?: Numeric }>) {
  /** A unit that is changed there and back has its first price again, to the last decimal. */
  let former: Numeric
  let converted: Numeric

  return function convertPrice() {
    const { unitName, unitPrice } = line.value
    if (isBlank(unitPrice)) return
    const ratio = isYardUnit(unitName) ? METRES_PER_YARD : 1 / METRES_PER_YARD
    const price = unitPrice === converted ? former : round(dec(unitPrice).times(ratio), 4)
    former = unitPrice
    converted = line.value.unitPrice = price
  }
}
