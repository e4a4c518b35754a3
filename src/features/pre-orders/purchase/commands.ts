/** What the buttons of a pre-purchase page run. */
import { $api } from '@/api'
import type { PrePurchase } from '@/api/types/pre-order'
import { openPrint } from '@/common/contracts/print'
import { Converted, openTransfer } from '@/common/contracts/transfer'
import { documentPage } from '@/common/documentRouter'
import { editions } from '@/common/edition'
import {
  deliveryFault,
  DocumentStatus,
  SAVE_QUESTION,
  saveDocument,
  statusToSave,
  TOAST_MS,
  useSubmission,
  type SaveOptions,
} from '@/documents'
import { useActions, voidDocument } from '@/documents'
import { RELOAD_AFTER_MS } from '@/lists'
import { toast } from '@/platform/dialogs'
import { navigateTo } from '@/platform/navigation'
import { raiseFlags, type FlagName } from '@/store/flags'
import { prePurchasePlaces, printRequestOf } from '../editions'
import { inBatches } from './actions'
import type { PrePurchasePage } from './usePrePurchase'

/**
 * Joins the edition's rules, which decide what is offered, with the handlers that run it.
 * Conversions go through the page's `convert`, and saves, reopening and submitting share `saving`,
 * so the same checks and the same body apply to all three.
 */
export function usePrePurchaseActions(order: PrePurchasePage, editRemark: () => unknown) {
  const { name, edition, doc, lines, convert } = order
  const { listFlag, purchaseList, transferPage } = prePurchasePlaces[name]
  const api = $api.purchasePreOrder

  /** The server's list lags behind a write. The timer outlives the page. */
  function refreshSoon(...others: FlagName[]) {
    setTimeout(() => raiseFlags(...others, listFlag), RELOAD_AFTER_MS)
  }

  const saving = (status: number): SaveOptions<PrePurchase, PrePurchase> => ({
    // `??` moves on only when there is no delivery fault. An empty order then yields the message,
    // and one with lines yields false, which stops nothing.
    check: () => deliveryFault(doc.form) ?? (lines.items.length === 0 && '请填写单项数据！'),
    // The body is built when it is asked for, so it holds the form as it is at that moment.
    body: () => order.getOrderFromForm(status),
    send: (body) => api.remote('insertOrUpdate', body),
    signal: refreshSoon,
  })
  const saveOrder = (status: number, question: string, done?: string) =>
    saveDocument(doc, { ...saving(status), question, done })

  // The toast and the leaving come after the awaited write, so a rejected delete shows no success
  // and keeps the page.
  async function remove() {
    await doc.write(api.remote('delete', { id: doc.id }), () => refreshSoon('orderDelete'))
    toast('删除成功！')
    doc.leave(edition.leavesAtOnce ? 0 : TOAST_MS)
  }

  // The same rule feeds the bar's completion button and `inStockOrder`, which keeps the offer and
  // the conversion path in step.
  const goesInBatches = edition.inBatches ?? inBatches

  function inStockOrder() {
    // In batches the user goes to the transfer page with this order; otherwise the server converts
    // the whole order after a question.
    if (goesInBatches(doc))
      return openTransfer(transferPage, {
        from: 'prePurchase',
        type: 'purchase',
        orderIds: [doc.id],
      })
    return convert('您是否要转采购单？', () => api.remote('toOrder', { id: doc.id }))
  }

  // The outer call only fixes the state; the request goes out when `convert` calls the function it
  // gets back.
  const setState = (convertPurchaseOrderStatus: number) => () =>
    api.remote(
      'updateBatchStatus',
      { convertPurchaseOrderStatus, purchasePreOrderId: doc.id },
      true,
    )

  function toPurchase() {
    // With ids [9] the document 9 opens directly. With [9, 10] the list opens, narrowed to this
    // order's number. The buttons appear only when there is at least one id.
    const [id, another] = doc.form.purchaseOrderIds ?? []
    if (another) return navigateTo(purchaseList, { sourceNo: doc.form.number })
    return navigateTo(documentPage('purchaseOrder', name) ?? '', { id })
  }

  // The lines are cleared locally once the write has succeeded, because the button's own rule
  // reads `purchaseQuantity` from them.
  async function forceCompletion() {
    await doc.write(api.remote('forceCompletion', { id: doc.id }, true))
    for (const line of lines.items) line.purchaseQuantity = ''
    toast('已完成清除在订量')
  }

  return useActions(doc, edition.actions({ lines: () => lines.items, goesInBatches }), {
    ...order.approval.commands,
    ...order.history.commands,
    taskStart: useSubmission(doc, order.approval, saving(DocumentStatus.open)),
    save: () => saveOrder(statusToSave(doc), SAVE_QUESTION),
    // Reopening is a full save with the status set to open, so unsaved changes in the form go
    // along with it.
    reopen: () => saveOrder(DocumentStatus.open, '是否确定修改？', edition.reopened),
    remove: () => doc.ask('是否确定删除？删除后不可恢复', remove),
    abolish: () =>
      voidDocument(doc, {
        send: (id) => api.remote('revoke', { id, status: DocumentStatus.voided }),
        flags: ['orderDelete'],
      }),
    setShowNewOrder: doc.setShowNewOrder,
    print: () => openPrint({ orderId: doc.id, ...printRequestOf(editions[name], 'purchase') }),
    editRemark,
    inStockOrder,
    // Completing sets the state to fully and the undo returns it to partly, not to nothing, after
    // which the rest can be converted again.
    toComplete: () => convert('是否确定完成转采购单？', setState(Converted.fully)),
    removePurchaseOrder: () =>
      convert('是否要进行撤销完成转采购该操作', setState(Converted.partly), '撤销成功'),
    toPurchase,
    saveForceCompletion: () =>
      doc.ask(
        '清除后库存列表显示的在定量数据就会减去该单未转的数量',
        forceCompletion,
        '确认要清除库存在订量？',
      ),
  })
}
