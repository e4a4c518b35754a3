/** Tells the price that a line has from its SKU's list from one that was typed or agreed, as a gift's 0. */
import type { Ref } from 'vue'
import type { Code } from '@/api/types/common'
import { dec, isZero, round, toNumber, type Decimal } from '@/common/decimal'
import { isBlank, type Numeric } from '@/common/values'
import { hasOwnUnit, listUnitOf, type MeasuredLine } from './pricing'
import { unitRatio } from './rolls/totals'

export function useListPrice(
  line: Ref<MeasuredLine & { unitPrice?: Numeric; totalCount?: Numeric }>,
  /** What the list asks for this quantity of the line's goods. */
  listed: (quantity: Decimal) => Numeric,
  /** Bulk or cut goods, where a line that does not say it is priced as one of them. */
  kind: () => Code | undefined = () => line.value.clothType,
) {
  /** Lengths from stock follow the line between metres and yards, and so its price does. */
  let followsUnit = false

  const measured = () => ({ ...line.value, clothType: kind() })
  const ratio = () => (followsUnit ? unitRatio(line.value.unitName, listUnitOf(measured())) : 1)
  const inLineUnit = (price: Numeric) =>
    isBlank(price) || ratio() === 1 ? price : round(dec(price).times(ratio()), 4)

  /** A tier from 100 metres is also that of the 109.36 yards which they are. */
  const inListUnit = (quantity: Decimal) =>
    ratio() === 1 ? quantity : round(dec(quantity).times(ratio()), 2)
  const listedNow = () => listed(inListUnit(line.value.totalCount))

  // The server can give back a price that was left empty as 0. Where its list asks money, a 0 is a gift.
  let asked: Numeric = listedNow() ?? (isZero(line.value.unitPrice) ? 0 : undefined)
  /** What that came to in the line's unit. */
  let given: Numeric = asked

  const isPrice = (price: Numeric) =>
    !isBlank(price) && toNumber(line.value.unitPrice) === toNumber(price)

  /** The line has no price, or the one that the list last asked. */
  function isListed() {
    // A line can be opened without its SKU, and with it without its list.
    asked ??= given = listedNow() || undefined
    return isBlank(line.value.unitPrice) || isPrice(given)
  }

  function take(price: Numeric) {
    asked = price
    line.value.unitPrice = given = inLineUnit(price)
  }

  return {
    isListed,
    /** A price per metre does not replace one that was typed or agreed for a roll. */
    mayReplace: () => isListed() || !hasOwnUnit(measured()),
    take,

    /** The line's quantity in the unit that the list's tiers are for. */
    inListUnit,

    /** For a line that was saved after its price had followed its unit. */
    resume() {
      followsUnit = true
      const price = listedNow()
      const converted = inLineUnit(price)
      if (converted !== price && isPrice(converted)) [asked, given] = [price, converted]
      else followsUnit = false
    },

    /**
     * After a change of unit. The price stays until lengths are converted with the unit: from then on it
     * follows too, unless another one was typed or agreed.
     */
    followUnit(isConverted: boolean) {
      const isAsked = !isBlank(line.value.unitPrice) && isListed()
      followsUnit ||= isConverted
      if (isAsked && followsUnit) take(asked)
    },
  }
}
