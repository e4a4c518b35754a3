/** A price from elsewhere, as a customer's last one or that of a linked order, when the line's unit changes. */
import type { Ref } from 'vue'
import { dec, round, toNumber } from '@/common/decimal'
import { isBlank, type Numeric } from '@/common/values'
import { isMetreOrYard, isYardUnit } from './rolls/totals'

/** A price of 7.33 that was saved as 6.7026 for a yard is 7.33 again, not 7.3301. */
function convertPrice(price: Numeric, ratio: number) {
  const exact = dec(price).times(ratio)
  const isSame = (short: number) => round(dec(short).div(ratio), 4) === toNumber(price)
  return [2, 3].map((places) => round(exact, places)).find(isSame) ?? round(exact, 4)
}

export function useAgreedPrice(
  line: Ref<{ unitName?: string; unitPrice?: Numeric }>,
  /** Where the user can type another price, tells that one apart. It stays. */
  isAgreed: (price: Numeric) => boolean = () => true,
) {
  /** Both prices, so that a unit changed there and back gives the first one again. */
  let perMetre: Numeric
  let perYard: Numeric

  return {
    /** `ratio` is what the new unit is of the former, where lengths were converted. */
    followUnit(ratio?: number) {
      const { unitName, unitPrice } = line.value
      if (isBlank(unitPrice) || !isMetreOrYard(unitName)) return
      const isYard = isYardUnit(unitName)
      if (unitPrice !== perMetre && unitPrice !== perYard) {
        if (!ratio || !isAgreed(unitPrice)) return
        const converted = convertPrice(unitPrice, ratio)
        perMetre = isYard ? unitPrice : converted
        perYard = isYard ? converted : unitPrice
      }
      line.value.unitPrice = isYard ? perYard : perMetre
    },
  }
}
