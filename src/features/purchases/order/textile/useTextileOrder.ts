/*
 * Adds rolls, freight and the pre-purchase link to the shared purchase order, and returns the
 * handlers its page needs. Switches, the pre-order picker and the roll editor all change the same
 * doc.form and lines. Hooks on doc adjust the form when an order is new, filled or copied, and the
 * two offers at the end let other pages reach this order.
 */
import type { SalePreOrder } from '@/api/types/pre-order'
import { preOrderPicker } from '@/common/contracts/preOrders'
import { hasId, isOn, sameValue } from '@/common/values'
import { useSwitches, type Switches } from '@/components/settings'
import { blankFreight, emptyFields, watchEdits } from '@/documents'
import { lineOfPreOrder } from '@/documents/lines/preOrderLine'
import { navigateTo, offer } from '@/platform/navigation'
import { rollOrder } from '../../line/textile/contract'
import { withInStockSwitch } from '../inStockSwitch'
import { usePurchaseOrder } from '../usePurchaseOrder'
import { textileOrder } from './edition'
import { inRollMode } from './lines'

const PRE_PURCHASE = 32

type OwnSwitch = 'switchFreight' | 'isNoCloth'

/** The purchase order with what only textiles have: rolls, freight and the link to a pre-purchase. */
export function useTextileOrder() {
  const order = usePurchaseOrder(textileOrder, {
    // The callback names doc before the line that declares it. That works only because it runs
    // later; a call during usePurchaseOrder would throw.
    setBatchInput: (on): void => void (doc.form.isBatchInput = on),
  })
  const { doc, lines, payTypes } = order

  const stored = useSwitches<never, OwnSwitch>([
    { localKey: 'switchFreight', name: '运费' },
    { localKey: 'isNoCloth', name: '不填细码' },
  ])
  const ownSwitches: Switches<OwnSwitch> = {
    list: stored.list,
    get on() {
      // The order's own isNoCloth overrides the remembered one, so an opened order shows how it
      // was entered.
      return { ...stored.on, isNoCloth: isOn(doc.form.isNoCloth) }
    },
    set(key, on) {
      stored.set(key, on)
      if (key !== 'isNoCloth') return
      doc.form.isNoCloth = on
      // Turning this on drops the rolls but keeps the totals: a line of 120 stays 120. Turning it
      // off gives one blank roll and sets the totals to 0.
      lines.items = lines.items.map((line) => inRollMode(line, on))
    },
  }

  const hasPrePurchase = () =>
    sameValue(doc.form.sourceType, PRE_PURCHASE) && hasId(doc.form.sourceId)

  /** Another supplier's order must not convert it. A locked order only has its supplier corrected. */
  function releasePrePurchase() {
    if (doc.readOnly || !hasPrePurchase()) return
    Object.assign(doc.form, emptyFields(['sourceId', 'sourceNo', 'sourceType']))
  }

  async function returnChooseOrder(preOrder: SalePreOrder) {
    const { id, number, supplierId, supplierName, items } = preOrder
    // The question comes before any change to the form, so a refusal leaves the order as it was. A
    // pre-order without items keeps the present lines and asks nothing.
    if (items?.length && !(await lines.mayClear())) return
    const source = { sourceId: id, sourceNo: number, sourceType: PRE_PURCHASE }
    Object.assign(doc.form, { supplierId, supplierName }, source)
    if (items?.length) lines.items = items.map(lineOfPreOrder)
  }

  function openPrePurchase() {
    const { supplierName, sourceId } = doc.form
    const page = '/sub-purchase/pages/preOrderIndex'
    // A read-only order shows its linked pre-purchase. Otherwise the list opens for choosing, and
    // the choice comes back through returnChooseOrder.
    if (doc.readOnly) return navigateTo(page, { id: sourceId })
    return navigateTo('/sub-order/pages-purchase/prePurchaseList', { supplierName, isChoose: true })
  }

  doc.onNew(() => (doc.form.isCostSharing = isOn(doc.configObj.isCostSharing)))
  doc.onFill(() => {
    const [first] = payTypes.offered
    // Only a missing freight record is filled in. The first payment type offered becomes its
    // default, with the id, if there is one, as its code.
    doc.form.supplierOtherOrder ??= blankFreight(
      first && { ...first, code: first.id ?? first.code },
    )
  })
  // Without this the copy would carry the id and number of the original's freight record.
  doc.onCopy(() => Object.assign(doc.form.supplierOtherOrder ?? {}, { id: '', number: '' }))
  // A line's stock is that of the order's warehouse. Its editor asks for it anew.
  watchEdits(
    doc,
    () => doc.form.warehouseId ?? '',
    () => lines.items.forEach((line) => (line.stockList = [])),
  )
  offer(preOrderPicker, { returnChooseOrder })
  offer(rollOrder, {
    isNoCloth: () => isOn(doc.form.isNoCloth),
    isInStock: () => isOn(doc.form.isInStock),
    setInStock: (on) => (doc.form.isInStock = on),
  })

  return {
    order,
    switches: withInStockSwitch(doc, ownSwitches),
    hasPrePurchase,
    releasePrePurchase,
    openPrePurchase,
  }
}
