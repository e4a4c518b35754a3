/*
 * Turns the commands of a sales order into calls to the server, with the checks, questions and
 * follow-up each one needs. Saving goes from a command through saveOrder to saveDocument, which
 * gets a check, a body and a send function; the body collects freight items and cash before bodyOf
 * reads the page. Voiding and reopening share one endpoint and put the answered stocks back on the
 * lines. The commands of the edition are merged in last and handed to useActions with its action
 * table.
 */
import type { ReceiptLine } from '@/api/types/document'
import type { AccountItem } from '@/api/types/finance'
import type { SaleOrder } from '@/api/types/sales'
import { openPrint, PrintDocumentType } from '@/common/contracts/print'
import {
  deliveryFault,
  DocumentStatus,
  freightItems,
  hasMoney,
  removeDocument,
  reopenDocument,
  saveDocument,
  statusToSave,
  SUBMIT_QUESTION,
  takeAnsweredStocks,
  useActions,
  useSubmission,
  voidDocument,
} from '@/documents'
import { navigateTo } from '@/platform/navigation'
import type { OrderCommand, OrderLine } from './edition'
import { commonBody } from './form'
import type { SalesOrder } from './useSalesOrder'

/** The edition's action table with what its rows do. */
export function useOrderActions<
  Line extends OrderLine,
  OwnCommand extends string,
  Stored extends OrderLine,
>(order: SalesOrder<Line, OwnCommand, Stored>, ownCommands: Record<OwnCommand, () => unknown>) {
  const { edition, doc, lines, receipts, approval } = order
  const { api } = edition

  /** What is on the page now. A save adds the account items and the cash receipt. */
  function bodyOf(
    status: DocumentStatus,
    accountItems: AccountItem[] = [],
    cash: ReceiptLine[] = [],
  ) {
    // With cash for the rest, the order counts as settled in full: 100 due and 40 settled becomes
    // 100 settled and a rest of 0. The totals on the page are not touched.
    const { totals } = order
    const sheet = {
      form: doc.form,
      items: lines.items,
      receives: [...receipts.rows.filter(hasMoney), ...cash],
      totals: cash.length > 0 ? { ...totals, settled: totals.due, rest: 0 } : totals,
      configObj: doc.configObj,
      accountItems,
      may: doc.may,
    }
    // Later fields win, so an edition can replace a common field, but neither of them can replace
    // the status or the request id.
    return { ...commonBody(sheet), ...edition.toBody(sheet), status, requestId: doc.requestId }
  }

  async function body(status: DocumentStatus) {
    const accountItems = await freightItems(doc)
    // The rest is read after the freight items have come, so an edit made during that wait still
    // counts.
    const cash = edition.settlesCash ? await receipts.cashForRest(order.totals.rest) : []
    return bodyOf(status, accountItems, cash)
  }

  const saving = (status: DocumentStatus) => ({
    // The first result that is not null or undefined ends the chain. An edition's check must
    // therefore return one of those when it finds nothing; false or an empty string would skip the
    // checks after it.
    check: () =>
      edition.check?.(doc.form) ??
      deliveryFault(doc.form) ??
      (lines.items.length === 0 && '请填写单项数据！'),
    body: () => body(status),
    send: api.insertOrUpdate.post,
  })

  function saveOrder(status: DocumentStatus, submit = false) {
    // An open order without an approval flow is saved without a question, even if a question was
    // chosen above.
    const asks = status === DocumentStatus.confirmed || doc.hasApproveFlow
    const question = submit ? SUBMIT_QUESTION : edition.saveQuestion
    return saveDocument(doc, {
      ...saving(status),
      question: asks ? question : undefined,
      submit: submit ? approval.toStart : undefined,
    })
  }

  const takeStocks = (answer: Pick<SaleOrder<Stored>, 'items'> | null) =>
    takeAnsweredStocks(lines.items, answer?.items, edition.takeStocks)

  // The titles after a void and a reopening have blanks, unlike those of an order just loaded.
  const commands: Record<OrderCommand, () => unknown> = {
    ...approval.commands,
    ...order.history.commands,
    taskStart: useSubmission(doc, approval, saving(DocumentStatus.open), () =>
      bodyOf(DocumentStatus.open),
    ),
    setShowNewOrder: doc.setShowNewOrder,
    save: () => saveOrder(statusToSave(doc)),
    saveOpen: () => saveOrder(DocumentStatus.open),
    // Saved as open like saveOpen; the difference is the approval start that goes along with it.
    saveAndSubmit: () => saveOrder(DocumentStatus.open, true),
    remove: () =>
      removeDocument(doc, { send: (id) => api.delete.post({ id }, true), flags: ['orderDelete'] }),
    abolish: () =>
      voidDocument(doc, {
        // The voided status is what tells this call from a reopening, which posts the id alone to
        // the same endpoint.
        send: (id) => api.revoke.post({ id, status: DocumentStatus.voided }, true),
        title: '销售单 - 已作废',
        flags: ['orderDelete'],
        after: takeStocks,
      }),
    reopen: () =>
      reopenDocument(doc, {
        send: (id) => api.revoke.post({ id }, true),
        title: '销售单 - 修改中',
        after: takeStocks,
      }),
    // Does nothing in an edition that has no refund page.
    toRefund: () => edition.refundPage && navigateTo(edition.refundPage, { saleOrderId: doc.id }),
    // The edition's values come last and can replace the general ones, such as batchInput.
    print: () =>
      openPrint({
        orderId: doc.id,
        batchInput: false,
        orderType: PrintDocumentType.saleOrder,
        orderType$: '销售单',
        moduleType: 2,
        ...edition.print(doc.form),
      }),
  }

  // The copy has not been printed yet, whatever the count of the order it came from.
  doc.onCopy(() => (doc.form.printNum = ''))
  return useActions(doc, edition.actions, { ...commands, ...ownCommands })
}
