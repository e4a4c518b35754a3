/** Tells the price that a line has from its SKU's list from one that was typed or agreed. */
import type { Ref } from 'vue'
import type { Code } from '@/api/types/common'
import { toNumber } from '@/common/decimal'
import type { Numeric } from '@/common/values'
import { hasOwnUnit, type MeasuredLine } from './pricing'

export function useListPrice(
  line: Ref<MeasuredLine & { unitPrice?: Numeric }>,
  /** What the list asks for the line as it stands. */
  listed: () => Numeric,
  /** Bulk or cut goods, where a line that does not say it is priced as one of them. */
  kind: () => Code | undefined = () => line.value.clothType,
) {
  let asked = listed()

  /** The line has no price, or the one that the list last asked. */
  function isListed() {
    // A line can be opened without its SKU, and with it without its list.
    asked ??= listed()
    return [0, toNumber(asked)].includes(toNumber(line.value.unitPrice))
  }

  return {
    isListed,
    /** A price per metre does not replace one that was typed or agreed for a roll. */
    mayReplace: () => isListed() || !hasOwnUnit({ ...line.value, clothType: kind() }),
    take: (price: Numeric) => void (line.value.unitPrice = asked = price),
  }
}
