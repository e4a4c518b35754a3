/** Tells the price that a line has from its SKU's list from one that was typed or agreed, as a gift's 0. */
import { watch, type Ref } from 'vue'
import type { Code } from '@/api/types/common'
import { isZero, toNumber } from '@/common/decimal'
import { isBlank, type Numeric } from '@/common/values'
import { hasOwnUnit, type MeasuredLine } from './pricing'

export function useListPrice(
  line: Ref<MeasuredLine & { unitPrice?: Numeric }>,
  /** What the list asks for the line as it stands. */
  listed: () => Numeric,
  /** Bulk or cut goods, where a line that does not say it is priced as one of them. */
  kind: () => Code | undefined = () => line.value.clothType,
) {
  // The server can give back a price that was left empty as 0. Where its list asks money, a 0 is a gift.
  let asked: Numeric = listed() ?? (isZero(line.value.unitPrice) ? 0 : undefined)

  /** The line has no price, or the one that the list last asked. */
  function isListed() {
    // A line can be opened without its SKU, and with it without its list.
    asked ??= listed() || undefined
    const { unitPrice } = line.value
    return isBlank(unitPrice) || (!isBlank(asked) && toNumber(unitPrice) === toNumber(asked))
  }

  /** The unit that the line's price was entered for. */
  let pricedIn = line.value.unitName
  watch([line, () => line.value.unitPrice], () => (pricedIn = line.value.unitName), {
    flush: 'sync',
  })

  /** A gift is one in any unit. */
  function isForOtherUnit() {
    const { unitName, unitPrice } = line.value
    return !isBlank(pricedIn) && pricedIn !== unitName && !isZero(unitPrice)
  }

  return {
    isListed,
    isForOtherUnit,
    /** A price per metre does not replace one that was typed or agreed for a roll. */
    mayReplace: () => isListed() || !hasOwnUnit({ ...line.value, clothType: kind() }),
    /**
     * Whether another quantity is priced anew. A typed or agreed price stays, unless it was for another
     * unit. The customer's last price, which `isLast` tells, gives way.
     */
    followsQuantity: (isLast: boolean) => isLast || isForOtherUnit() || isListed(),
    take: (price: Numeric) => void (line.value.unitPrice = asked = price),
  }
}
