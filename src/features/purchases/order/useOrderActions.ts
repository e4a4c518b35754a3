/*
 * Gives each action name in the edition's table the function that does its work. Saving runs on
 * check and body: body first awaits the freight account items, then the cash payment where the
 * edition settles cash, and bodyOf merges the result with the page's current fields. Actions that
 * undo an order write the stocks from the answer back into its lines.
 */
import type { ReceiptLine } from '@/api/types/document'
import type { AccountItem } from '@/api/types/finance'
import type { PurchaseOrder } from '@/api/types/purchase'
import { openPrint, PrintDocumentType } from '@/common/contracts/print'
import { documentPage } from '@/common/documentRouter'
import { editions } from '@/common/edition'
import {
  deliveryFault,
  DocumentStatus,
  freightItems,
  inStockOrder,
  removeDocument,
  reopenDocument,
  SAVE_QUESTION,
  saveDocument,
  statusToSave,
  SUBMIT_QUESTION,
  takeAnsweredStocks,
  useActions,
  useSubmission,
  voidDocument,
} from '@/documents'
import type { BoughtLine } from '@/documents/buying/form'
import { navigateTo } from '@/platform/navigation'
import type { PurchaseOrderPage } from './usePurchaseOrder'

/** The edition's action table with what its rows do. */
export function useOrderActions<Line extends BoughtLine>(order: PurchaseOrderPage<Line>) {
  const { edition, doc, lines, approval } = order
  const { api } = edition

  // Gives the first fault found: delivery, then the edition's own check, then an empty order. When
  // nothing is wrong the result is false, not undefined.
  const check = () =>
    deliveryFault(doc.form) ??
    edition.check?.(doc.form, lines.items) ??
    (lines.items.length === 0 && '请填写单项数据！')

  type OwnFields = PurchaseOrder & { isStart?: boolean }

  /** What is on the page now. A save adds the account items and the cash payment. */
  const bodyOf = (own: OwnFields, accountItems: AccountItem[] = [], cash: ReceiptLine[] = []) => ({
    ...order.commonBody(cash),
    ...edition.toBody(lines.items, doc, accountItems),
    ...own,
  })

  async function body(own: OwnFields) {
    const accountItems = await freightItems(doc)
    const cash = edition.settlesCash ? await order.payments.cashForRest(order.totals.rest) : []
    return bodyOf(own, accountItems, cash)
  }

  const saving = (isStart?: boolean) => ({
    check,
    // Status and requestId are read when the body is built. taskStart receives its saving() object
    // once, at set-up, so values read outside this function would go stale there.
    body() {
      const requestId = edition.sendsRequestId ? doc.requestId : undefined
      return body({ status: statusToSave(doc), requestId, isStart })
    },
    send: api.insertOrUpdate.post,
  })

  const savePrices = () =>
    saveDocument(doc, {
      check,
      body: () => body({ status: DocumentStatus.confirmed }),
      // An edition whose api has no update sends nothing here and resolves to undefined.
      send: async (changed) => api.update?.post(changed),
      question: '您确定确认保存吗',
      questionTitle: '提示',
    })

  // The answer may be null, in which case undefined is passed on in place of items.
  const takeStocks = (answer: PurchaseOrder | null) =>
    takeAnsweredStocks(lines.items, answer?.items, edition.takeStocks)

  return useActions(doc, edition.actions, {
    ...approval.commands,
    ...order.history.commands,
    setShowNewOrder: doc.setShowNewOrder,
    taskStart: useSubmission(doc, approval, saving(), () => bodyOf({})),
    save: () => saveDocument(doc, { ...saving(), question: SAVE_QUESTION }),
    saveAndSubmit: () =>
      saveDocument(doc, { ...saving(true), question: SUBMIT_QUESTION, submit: approval.toStart }),
    // Sends nothing; it only switches the mode. In the textile table this brings up the savePrices
    // action and hides those wrapped in unlessEditingPrices.
    editPrices: () => (doc.form.isEditPriceOnly = '1'),
    savePrices,
    remove: () =>
      removeDocument(doc, {
        send: (id) => api.delete.post({ id }, true),
        flags: ['purchaseDelete'],
      }),
    abolish: () =>
      voidDocument(doc, {
        // Voiding and reopening post to the same revoke call. The voided status sent here is all
        // that tells them apart, so dropping it would turn this into a reopen request.
        send: (id) => api.revoke.post({ id, status: DocumentStatus.voided }, true),
        flags: ['purchaseDelete'],
        after: takeStocks,
      }),
    reopen: () =>
      reopenDocument(doc, { send: (id) => api.revoke.post({ id }, true), after: takeStocks }),
    inStockOrder: () =>
      inStockOrder(doc, {
        // inStock is optional in an edition's api; without it the call resolves to undefined and
        // nothing is posted.
        send: async (id) => api.inStock?.post({ id }, true),
        edition: edition.edition,
      }),
    // An edition without a refund page yields an empty path here.
    toRefund: () =>
      navigateTo(documentPage('purchaseRefundOrder', edition.edition) ?? '', {
        purchaseId: doc.id,
      }),
    print: () =>
      openPrint({
        orderId: doc.id,
        batchInput: false,
        orderType: PrintDocumentType.purchaseOrder,
        orderType$: '采购单',
        styleType: editions[edition.edition].styleType,
        moduleType: 3,
      }),
  })
}
