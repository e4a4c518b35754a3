import { $api } from '@/api'
import { isBlank, type Numeric } from '@/common/values'
import { track } from '@/components/typeAhead/settle'
import { replacesProduct, useLineIdentity, type IdentityRules } from '../identity/useLineIdentity'
import { useHistoryPrice } from '../useHistoryPrice'
import type { LineEditor } from '../useLineEditor'
import { reachedTier } from '../pricing'
import { useListPrice } from '../useListPrice'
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

  const listed = () => reachedTier(line.value.sku, line.value.totalCount)?.unitPrice
  const listPrice = useListPrice(line, listed)

  function takeListed() {
    const price = listed()
    const awaited = rules.awaitsCount && line.value.totalCount === undefined
    if (price !== undefined && !awaited && listPrice.mayReplace()) listPrice.take(price)
  }

  function updateUnitPrice(isPriced = false) {
    if (!isPriced) takeListed()
    return track(history.applyLast({ anyClothType: true, isPriced }))
  }

  /**
   * The list's price follows its tiers. The customer's last one is for any quantity, and does not come
   * back when the list's was typed in its place.
   */
  async function changeCount(totalCount: Numeric) {
    const isDue = isBlank(line.value.unitPrice) || listPrice.isForOtherUnit()
    const isListed = !history.found && listPrice.isListed()
    line.value.totalCount = totalCount
    if (isDue) await updateUnitPrice()
    else if (isListed) takeListed()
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
      if (replacesProduct(change)) line.value.unitPrice = ''
      rules.onChange?.(change)
    },
  })

  return { identity, history, listPrice, changeCount }
}
