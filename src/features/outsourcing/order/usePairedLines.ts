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
    onRemoved(index) {
      const [removed] = receipts.items.splice(index, 1)
      // The carrier is still owed the whole freight, so the other lines take over this one's share.
      if (isOn(removed?.freight)) inputSTotalPrice()
    },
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

  /** Another pricing type charges the fees anew. */
  function selectvalueName({ id, name }: { id: Code; name: string }) {
    if (sameValue(id, doc.form.pricingType)) return
    Object.assign(doc.form, { pricingType: id, pricingType$: name })
    recompute('pricingType')
  }

  /** After an editor, the freight total follows the lines' shares. One that had none stays. */
  function setItemsCompute(_line?: GoodsReceiptLine, replaced?: GoodsReceiptLine) {
    const shares = sumBy(receipts.items, (line) => line.freight)
    if (isOn(shares) || isOn(replaced?.freight)) doc.form.supplierOtherOrder.totalPrice = shares
  }
  issues.onLine(() => {
    pairUp()
    setItemsCompute()
  })
  receipts.onLine(setItemsCompute)

  doc.onFill(({ outExitList, outEntryList }) => {
    issues.items = (outExitList ?? []).map(issueLineOf)
    receipts.items = (outEntryList ?? []).map(receiptLineOf)
    pairUp()
  })

  return { issues, receipts, inputSTotalPrice, selectvalueName }
}
