/** The issue lines and the receipt lines, one of each at every position. */
import type { Code } from '@/api/types/common'
import type { GoodsReceiptLine, MaterialIssueLine, OutsourcedOrder } from '@/api/types/outsourcing'
import { sumBy } from '@/common/decimal'
import { isOn, sameValue } from '@/common/values'
import { storedSwitch } from '@/components/settings'
import { useLines, type DocumentPage } from '@/documents'
import { freightShares, orderInputs } from '../figures'
import { ISSUES, RECEIPTS, type Kind } from '../kinds'
import { issueCard, receiptCard } from './cards'
import {
  getEmptyOrderArtlItem,
  hasLeftStock,
  issueLineOf,
  receiptLineOf,
  type OrderForm,
} from './form'

export const PAID_AT_ONCE = 2

export function usePairedLines(doc: DocumentPage<OrderForm, OutsourcedOrder>, kind: Kind) {
  const issues = useLines<MaterialIssueLine>(doc, {
    name: ISSUES,
    editor: kind.issueEditor,
    readOnly: () => doc.readOnly || hasLeftStock(doc.form),
    query: (line) =>
      line
        ? { pricingType: doc.form.pricingType }
        : { switchSellBatch: storedSwitch('switchSellBatch') ?? false },
    card: (line) => issueCard(line, kind),
    onRemoved: (index) => void receipts.items.splice(index, 1),
  })
  const receipts = useLines<GoodsReceiptLine>(doc, {
    name: RECEIPTS,
    editor: kind.receiptEditor,
    query: () => ({ pricingType: doc.form.pricingType }),
    card: receiptCard,
  })

  function pairUp() {
    while (receipts.items.length < issues.items.length) receipts.items.push(getEmptyOrderArtlItem())
  }

  function recompute(input: keyof typeof orderInputs) {
    receipts.items.forEach((line, index) => {
      const sources = { issue: issues.items[index] ?? {}, pricingType: doc.form.pricingType }
      Object.assign(line, orderInputs[input](line, sources))
    })
  }

  /** Splits the freight total over the receipt lines. */
  function inputSTotalPrice() {
    const shares = freightShares(doc.form.supplierOtherOrder.totalPrice, receipts.items)
    receipts.items.forEach((line, index) => (line.freight = shares[index]))
    recompute('freight')
  }

  function selectvalueName({ id, name }: { id: Code; name: string }) {
    if (sameValue(id, doc.form.pricingType)) return
    Object.assign(doc.form, { pricingType: id, pricingType$: name })
    recompute('pricingType')
  }

  /** After an editor, the freight total follows the lines' shares. */
  function setItemsCompute() {
    pairUp()
    const freight = doc.form.supplierOtherOrder
    freight.totalPrice = sumBy(receipts.items, (line) => line.freight)
    if (sameValue(freight.payType, PAID_AT_ONCE)) freight.payPrice = freight.totalPrice
  }
  issues.onLine(setItemsCompute)
  receipts.onLine(setItemsCompute)

  doc.onFill(({ outExitList, outEntryList, supplierOtherOrder }) => {
    issues.items = (outExitList ?? []).map(issueLineOf)
    receipts.items = (outEntryList ?? []).map(receiptLineOf)
    pairUp()
    // Empty receipt lines are not stored. Without their shares the next edit would clear the freight.
    if (!outEntryList?.length && isOn(supplierOtherOrder?.totalPrice)) inputSTotalPrice()
  })

  return { issues, receipts, inputSTotalPrice, selectvalueName }
}
