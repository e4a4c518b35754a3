/*
 * Decides which buttons an order shows and what each does. The rules look at the document's state
 * and form, and the chosen command runs the handler of the same name. Both saving commands go
 * through one function and differ in the status they send. The other handlers call the server
 * through the shared document helpers or open the print page.
 */
import { $api } from '@/api'
import { openPrint, PrintDocumentType } from '@/common/contracts/print'
import { hasId } from '@/common/values'
import {
  DocumentStatus,
  removeDocument,
  reopenDocument,
  SAVE_QUESTION,
  saveDocument,
  storedApprovalIs,
  useActions,
  usualActions,
  type ActionRule,
  type DocumentState,
} from '@/documents'
import { toast } from '@/platform/dialogs'
import { orderBody, orderFault } from './body'
import type { OrderForm } from './form'
import type { Order } from './useOrder'

type Command = 'revokeOutStock' | 'remove' | 'produce' | 'finish' | 'reopen' | 'print'

/**
 * Shared by the saving buttons, so they disappear together once the order is no longer open, is in
 * approval or the user may not edit.
 */
const maySave = (state: DocumentState) =>
  state.open && !storedApprovalIs(state, 'inApproval') && state.may('edit')

const ACTIONS: ActionRule<Command, OrderForm>[] = [
  {
    text: '撤销出库',
    run: 'revokeOutStock',
    when: ({ confirmed, form }) => !confirmed && hasId(form.stockOutflowId),
  },
  { ...usualActions.remove, more: false },
  // The primary button is the order's next step.
  {
    text: '提交生产',
    run: 'produce',
    primary: true,
    // On an unsaved order submitting is a primary button; once saved, the same command stays as a
    // plain one and finishing is the primary step.
    when: (order) => maySave(order) && !order.saved,
  },
  { text: '提交生产', run: 'produce', when: (order) => maySave(order) && order.saved },
  { text: '生产完成', run: 'finish', primary: true, when: maySave },
  { ...usualActions.reopen, text: '撤销' },
  usualActions.print,
]

export function useOrderActions({ kind, doc, prepareSave }: Order) {
  const api = $api.outProcedure

  async function saveOrder(status: DocumentStatus) {
    // Waits for the procedure and, with a freight, the account items. `draft` then reads the page
    // anew for the check and for the body, so edits made in between are included.
    const draft = await prepareSave()
    await saveDocument(doc, {
      check: () => orderFault(draft()),
      body: () => orderBody(draft(), status, doc.requestId),
      send: api.insertOrUpdateOutProcedure.post,
      ...(status === DocumentStatus.confirmed && { question: SAVE_QUESTION }),
    })
  }

  return useActions(doc, ACTIONS, {
    produce: () => saveOrder(DocumentStatus.open),
    finish: () => saveOrder(DocumentStatus.confirmed),
    revokeOutStock: () =>
      doc.ask('是否确定撤销出库？', async () => {
        await doc.write(api.revokeOutStock.post({ id: doc.id }))
        // Cleared only after the write has succeeded. This hides the button and makes the issue
        // lines editable again, as `hasLeftStock` needs this id.
        doc.form.stockOutflowId = ''
        toast('操作成功')
      }),
    remove: () =>
      removeDocument(doc, {
        // Deletes by the id of the order's process, not by the order's own id.
        send: () => api.delOutProcess.post({ id: doc.form.outProcess.id ?? '' }, true),
        flags: ['orderDelete'],
        closeAfter: 0,
      }),
    reopen: () =>
      reopenDocument(doc, {
        send: (id) => api.updateStatusOutProcedure.post({ id, status: DocumentStatus.open }, true),
        question: '是否确定撤销？',
        title: kind.reopenedTitle,
      }),
    print: () =>
      openPrint({
        orderId: doc.id,
        batchInput: false,
        orderType: PrintDocumentType.outsourcedOrder,
        orderType$: kind.name,
        styleType: 1,
        moduleType: 2,
      }),
  })
}
