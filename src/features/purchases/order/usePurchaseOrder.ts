import { computed, proxyRefs } from 'vue'
import { editions } from '@/common/edition'
import {
  ApprovalState,
  readAfterReturns,
  useApproval,
  useChangeHistory,
  type LineOptions,
} from '@/documents'
import type { BoughtLine } from '@/documents/buying/form'
import { cardMoney } from '@/documents/buying/pairLines'
import { useSupplierOrder } from '@/documents/buying/useSupplierOrder'
import { editsPrices } from './actionRules'
import type { OrderForm, PurchaseOrderEdition } from './edition'

/** The state of a purchase order page. `switches` are those that its line editor can set. */
export function usePurchaseOrder<Line extends BoughtLine>(
  edition: PurchaseOrderEdition<Line>,
  switches: Pick<LineOptions<Line>, 'setBatchInput'> = {},
) {
  const { rightsSuffix } = editions[edition.edition]
  const order = useSupplierOrder<OrderForm, Line>({
    ...edition,
    name: '采购单',
    rights: { module: 'purchaseModule', group: `purchaseOrder${rightsSuffix}` },
    read: (id, loading) => edition.api.get.get({ id }, loading),
    fieldsOf: (record, form) => ({
      ...edition.fieldsOf?.(record, form),
      // An order from before the company had a flow has no state, and is yet to be submitted.
      approveStatus: record.approveStatus || ApprovalState.toSubmit,
      // Also when absent: a saved copy must not keep those of the order that it was made from.
      hasInStock: record.hasInStock,
      refundPrice: record.refundPrice,
      isSalePurchase: record.isSalePurchase,
      // A record ends the price-only mode, whatever it echoes.
      isEditPriceOnly: '0',
    }),
    lines: (doc) => ({
      ...switches,
      editor: edition.lineEditor,
      query: (line) => edition.editorQuery(doc, line),
      card: (line) => ({
        ...edition.card(line, doc),
        money: !edition.guardsPrices || doc.may('unitPrice') ? cardMoney(line) : undefined,
      }),
    }),
  })
  const { doc } = order
  if (edition.refundFlag) readAfterReturns(doc, edition.refundFlag)

  return proxyRefs({
    ...order,
    edition,
    approval: useApproval(doc, 'purchaseOrder'),
    history: useChangeHistory(doc),
    isEditPriceOnly: computed(() => editsPrices(doc.form)),
  })
}

export type PurchaseOrderPage<Line extends BoughtLine> = ReturnType<typeof usePurchaseOrder<Line>>
