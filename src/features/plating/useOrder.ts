/*
 * Assembles the electroplating order from the shared supplier order, adding its own lifecycle,
 * line cards and actions. On reading, stored items become editable lines; on saving, `body` turns
 * the lines back and joins them with the common fields. The caller gets the shared order together
 * with the actions bound to its document.
 */
import { $api } from '@/api'
import { openPrint } from '@/common/contracts/print'
import {
  AccountItemCode,
  deliveryFault,
  DocumentStatus,
  removeDocument,
  reopenDocument,
  SAVE_QUESTION,
  saveDocument,
  useActions,
} from '@/documents'
import type { SupplierForm } from '@/documents/buying/form'
import { cardMoney, pairCard, pairLineOfRecord, pairLinesBody } from '@/documents/buying/pairLines'
import type { BoughtPairLine } from '@/documents/buying/pairLines'
import { useSupplierOrder } from '@/documents/buying/useSupplierOrder'
import { platingActions, platingLifecycle } from './lifecycle'
import { orderPaper } from './papers'

/** Goods that come back from an electroplating works, and what is paid for them. */
export function useOrder() {
  const api = $api.electroplate
  const order = useSupplierOrder<SupplierForm, BoughtPairLine>({
    ...platingLifecycle,
    name: '电镀单',
    rights: orderPaper.rights,
    accountCode: AccountItemCode.electroplating,
    fixedPayTypes: true,
    read: (id, loading) => api.get.get({ id }, loading),
    // Also when absent: the last line with processing may have gone.
    fieldsOf: ({ showModel }) => ({ showModel }),
    linesOf: (items: BoughtPairLine[]) => items.map(pairLineOfRecord),
    lines: (doc) => ({
      editor: '/sub-electroplate/pages/orderItems',
      // A new line has no `line` yet, so its editor opens without the flag. An existing line
      // passes it on if it is truthy.
      query: (line) => ({ showModel: (line && doc.form.showModel) || undefined }),
      card: (line) => ({ ...pairCard(line), details: [], money: cardMoney(line) }),
    }),
  })
  const { doc, lines } = order

  // A function, so that the form and lines are read at the moment of saving. The order goes out as
  // confirmed straight away, since it has no approval step.
  const body = () => ({
    ...order.commonBody(),
    ...pairLinesBody(lines.items),
    status: DocumentStatus.confirmed,
    requestId: doc.requestId,
  })

  const actions = useActions(doc, platingActions, {
    save: () =>
      saveDocument(doc, {
        // A delivery fault comes first. The lines are checked only if that gives null or
        // undefined, and with at least one line the result is false.
        check: () => deliveryFault(doc.form) ?? (lines.items.length === 0 && '请填写单项数据！'),
        body,
        send: api.insertOrUpdate.post,
        question: SAVE_QUESTION,
      }),
    remove: () => removeDocument(doc, { send: (id) => api.delete.post({ id }, true) }),
    reopen: () => reopenDocument(doc, { send: (id) => api.revoke.post({ id }, true) }),
    print: () => openPrint({ orderId: doc.id, batchInput: false, ...orderPaper.print }),
  })

  return { ...order, actions }
}
