/** A price from elsewhere, as a customer's last one or that of a linked order, when the line's unit changes. */
import type { Ref } from 'vue'
import { dec, round } from '@/common/decimal'
import { isBlank, type Numeric } from '@/common/values'
import { isMetreOrYard, isYardUnit } from './rolls/totals'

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
        const converted = round(dec(unitPrice).times(ratio), 4)
        perMetre = isYard ? unitPrice : converted
        perYard = isYard ? converted : unitPrice
      }
      line.value.unitPrice = isYard ? perYard : perMetre
    },
  }
}
