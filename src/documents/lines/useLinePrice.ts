/** A line's price and where it came from, which decides what may take its place. */
import { watch, type Ref } from 'vue'
import type { Code } from '@/api/types/common'
import { isZero, toNumber } from '@/common/decimal'
import { hasId, isBlank, type Id, type Numeric } from '@/common/values'
import { hasOwnUnit, type MeasuredLine } from './pricing'
import { isMetreOrYard } from './rolls/totals'

/** Any price but these is the user's: typed, chosen, agreed on a stored document, or a gift's 0. */
type Source = 'list' | 'last'

export function useLinePrice(
  line: Ref<MeasuredLine & { skuId?: Id; unitPrice?: Numeric }>,
  /** What the SKU's list asks for the line as it stands. */
  listed: () => Numeric,
  /** Bulk or cut goods, where a line that does not say it is priced as one of them. */
  kind: () => Code | undefined = () => line.value.clothType,
) {
  // The server can give back a price that was left empty as 0. Where its list asks money, a 0 is a gift.
  let found: Numeric = listed() ?? (isZero(line.value.unitPrice) ? 0 : undefined)
  let source: Source | undefined = 'list'

  const isFrom = (which: Source) =>
    source === which && !isBlank(found) && toNumber(line.value.unitPrice) === toNumber(found)

  /** The line has no price, or the one that the list last asked. */
  function isListed() {
    // A line can be opened without its SKU, and with it without its list.
    if (source === 'list') found ??= listed() || undefined
    return isBlank(line.value.unitPrice) || isFrom('list')
  }

  /** The customer paid it for the same goods before, and nobody has typed or chosen it. */
  const isLast = () => isFrom('last')
  const isUsers = () => !isListed() && !isLast()

  /** The unit that the line's price was entered for. */
  let pricedIn = line.value.unitName
  watch([line, () => line.value.unitPrice], () => (pricedIn = line.value.unitName), {
    flush: 'sync',
  })

  /** A gift is one in any unit, and the user's price for a yard also holds where the unit is put right. */
  function isForOtherUnit() {
    const { unitName, unitPrice } = line.value
    if (isBlank(pricedIn) || pricedIn === unitName || isZero(unitPrice)) return false
    return !(isMetreOrYard(pricedIn) && isMetreOrYard(unitName) && isUsers())
  }

  /** A price per metre does not replace one that was typed or agreed for a roll. */
  const mayReplace = () => isListed() || !hasOwnUnit({ ...line.value, clothType: kind() })

  /** What the user chose to trade in. The list has a price for it only if it is the list's own unit. */
  let chosenUnit: string | undefined

  function take(price: Numeric, from: Source = 'list') {
    line.value.unitPrice = found = price
    source = from
  }

  return {
    isListed,
    isLast,
    isUsers,
    isForOtherUnit,
    mayReplace,
    /**
     * Whether the list prices another quantity. The user's price stays, unless it was for another unit.
     * The customer's last one gives way to the tiers, unless it `outlasts` them.
     */
    followsTiers: ({ outlasts = false } = {}) =>
      isListed() || (mayReplace() && (isLast() ? !outlasts : isForOtherUnit())),
    take,
    /**
     * The user has chosen the line's unit. What was looked up for the one before does not stay, nor do 120 a
     * roll where the list has a price per metre. Answers whether a price is due.
     */
    chooseUnit() {
      chosenUnit = line.value.unitName
      const stays = isUsers() && (hasOwnUnit(line.value) || !isForOtherUnit())
      if (stays || !hasId(line.value.skuId)) return false
      take('')
      return true
    },
    isUnlisted: () => line.value.unitName === chosenUnit && hasOwnUnit(line.value),
    /** The user has typed or chosen the price, perhaps the same that was there. */
    keep: () => void (source = undefined),
    /** Whatever is looked up next may replace the price, also one that the user has typed. */
    release() {
      found = line.value.unitPrice
      source = 'list'
    },
    /** What the customer paid for other goods holds no more than a list's price. */
    leaveGoods: () => void (source &&= 'list'),
  }
}

export type LinePrice = ReturnType<typeof useLinePrice>
