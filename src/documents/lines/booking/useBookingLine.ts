import { $api } from '@/api'
import { isBlank, type Numeric } from '@/common/values'
import { track } from '@/components/typeAhead/settle'
import { catalogueEditions } from '../identity/editions'
import { useLineIdentity, type IdentityRules } from '../identity/useLineIdentity'
import { useHistoryPrice } from '../useHistoryPrice'
import type { LineEditor } from '../useLineEditor'
import { reachedTier } from '../pricing'
import { useLinePrice } from '../useLinePrice'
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
  const { pricesUnits } = catalogueEditions[rules.edition ?? 'default']
  const listed = () => reachedTier(line.value.sku, line.value.totalCount)?.unitPrice
  const price = useLinePrice(line, listed)
  // The zd editor too asks the default edition's entry.
  const history = useHistoryPrice(line, customerId, $api.saleOrder.skuHistoryPrice.post, price)

  function takeListed() {
    const asked = listed()
    const awaited = rules.awaitsCount && line.value.totalCount === undefined
    if (asked !== undefined && !awaited && price.mayReplace() && !price.isUnlisted())
      price.take(asked)
  }

  function updateUnitPrice(isPriced = false) {
    if (!isPriced) takeListed()
    return track(history.applyLast({ isPriced }))
  }

  /** The list's price follows its tiers. The customer's last one is for any quantity. */
  async function changeCount(totalCount: Numeric) {
    const isDue = isBlank(line.value.unitPrice) || price.isForOtherUnit()
    const isListed = price.isListed()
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
      const isDue = pricesUnits && price.chooseUnit()
      return Promise.all([rules.onUnit?.(unit), isDue && updateUnitPrice()])
    },
    onSku: (sku) => Promise.all([updateUnitPrice(price.isUsers()), rules.onSku?.(sku)]),
    onChange(change) {
      history.forget()
      rules.onChange?.(change)
    },
  })

  return { identity, history, price, changeCount }
}
