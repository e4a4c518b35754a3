import { $api } from '@/api'
import { toNumber } from '@/common/decimal'
import { sameValue, type Numeric } from '@/common/values'
import { track } from '@/components/typeAhead/settle'
import { useLineIdentity, type IdentityRules } from '../identity/useLineIdentity'
import { useHistoryPrice } from '../useHistoryPrice'
import type { LineEditor } from '../useLineEditor'
import { hasOwnUnit, reachedTier } from '../pricing'
import { singleIdentity, type BookedLine } from './rules'

/** A line of one quantity, priced by the SKU's tiers and then by the customer's last price. */
export function useBookingLine<Line extends BookedLine>(
  editor: LineEditor<Line>,
  rules: IdentityRules & {
    /** A quantity that was never entered reaches no tier, not even one from 0. */
    awaitsCount?: boolean
  },
) {
  const { line, customerId } = editor
  // The zd editor too asks the default edition's entry.
  const history = useHistoryPrice(line, customerId, $api.saleOrder.skuHistoryPrice.post)

  /** What the tiers have asked for the line. */
  let listed: Numeric

  function updateUnitPrice(isPriced = false) {
    const { sku, totalCount, unitPrice } = line.value
    const price = reachedTier(sku, totalCount)?.unitPrice
    const awaited = rules.awaitsCount && totalCount === undefined
    // A price per metre does not replace one that was typed for a roll.
    const isAgreed = toNumber(unitPrice) !== 0 && !sameValue(unitPrice, listed)
    const keepsPrice = isPriced || (isAgreed && hasOwnUnit(line.value))
    if (price !== undefined && !awaited && !keepsPrice) line.value.unitPrice = listed = price
    return track(history.applyLast({ anyClothType: true, isPriced }))
  }

  function changeCount(totalCount: Numeric) {
    line.value.totalCount = totalCount
    return updateUnitPrice()
  }

  const identity = useLineIdentity(editor, {
    ...singleIdentity(customerId),
    ...rules,
    onUnit(unit) {
      // The last price that is on its way was asked for another unit.
      history.cancel()
      return rules.onUnit?.(unit)
    },
    onSku: (sku, isPriced, isCosted) =>
      Promise.all([updateUnitPrice(isPriced), rules.onSku?.(sku, isPriced, isCosted)]),
    onChange(change) {
      history.forget()
      rules.onChange?.(change)
    },
  })

  return { identity, history, changeCount }
}
