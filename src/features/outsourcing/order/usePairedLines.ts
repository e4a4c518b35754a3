/** The issue lines and the receipt lines, one of each at every position. */
import type { Code } from '@/api/types/common'
import type { GoodsReceiptLine, MaterialIssueLine, OutsourcedOrder } from '@/api/types/outsourcing'
import { sumBy, toNumber } from '@/common/decimal'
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
    deleteQuestion: (index): string | undefined =>
      receipts.items[index]?.productName && '是否要删除该单项及其入库单项，删除后无法恢复！',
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

  /** The freight was entered for the whole order, and not on its lines. */
  let isSpread = false

  /** Splits the freight total over the receipt lines. */
  function inputSTotalPrice() {
    isSpread = isOn(doc.form.supplierOtherOrder.totalPrice)
    const shares = freightShares(doc.form.supplierOtherOrder.totalPrice, receipts.items)
    receipts.items.forEach((line, index) => (line.freight = shares[index]))
    recompute('freight')
  }

  /** Stored lines don't say how their freight was entered, but a split total shows. */
  const holdShares = (lines: GoodsReceiptLine[]) =>
    freightShares(doc.form.supplierOtherOrder.totalPrice, lines).every(
      (share, index) => toNumber(share) === toNumber(lines[index]?.freight),
    )

  /** Without shares on the lines the next edit would clear the freight. */
  function shareUnsharedFreight() {
    const isShared = receipts.items.some(({ freight }) => isOn(freight))
    if (isOn(doc.form.supplierOtherOrder.totalPrice) && !isShared) inputSTotalPrice()
  }

  function selectvalueName({ id, name }: { id: Code; name: string }) {
    if (sameValue(id, doc.form.pricingType)) return
    Object.assign(doc.form, { pricingType: id, pricingType$: name })
    recompute('pricingType')
  }

  /**
   * After an editor, the freight total follows the lines' shares. Without any it stays empty: 100 typed in
   * front of a 0 would make 1000.
   */
  function setItemsCompute() {
    doc.form.supplierOtherOrder.totalPrice = sumBy(receipts.items, (line) => line.freight) || ''
  }
  issues.onLine((_, replaced) => {
    pairUp()
    if (!replaced) shareUnsharedFreight()
    setItemsCompute()
  })
  receipts.onLine((line, replaced) => {
    const hasCome = isOn(line.totalCount) && !isOn(replaced?.totalCount)
    if (toNumber(line.freight) !== toNumber(replaced?.freight)) isSpread = false
    // Goods that come after their freight bear their share of it too.
    else if (isSpread && hasCome && receipts.items.length > 1) inputSTotalPrice()
    setItemsCompute()
  })

  doc.onFill(({ outExitList, outEntryList }) => {
    issues.items = (outExitList ?? []).map(issueLineOf)
    receipts.items = (outEntryList ?? []).map(receiptLineOf)
    isSpread = isOn(doc.form.supplierOtherOrder.totalPrice) && holdShares(receipts.items)
    pairUp()
    // Empty receipt lines are not stored, and so neither are their shares.
    if (!outEntryList?.length) shareUnsharedFreight()
  })

  return { issues, receipts, inputSTotalPrice, selectvalueName }
}
