/*
 * Ties the form of a transfer order to its lines, its approval and its server calls. A loaded
 * record fills the form and replaces `lines.items`; the bodies for saving and picking are later
 * put together from both, so neither holds the whole order by itself. `isStaged` steers the rest:
 * in the staged flow the header's warehouses are checked and handed to the line editor, in the
 * simple flow they belong to the lines. Every action passes through a document helper, which gets
 * the check, the question and the body as functions or text.
 */
import { computed } from 'vue'
import { $api } from '@/api'
import type { TransferLine, TransferOrder } from '@/api/transfer'
import { session } from '@/common/session'
import { isOn } from '@/common/values'
import {
  DocumentStatus,
  presetOwnEmployee,
  removeDocument,
  saveDocument,
  statusToSave,
  useActions,
  useApproval,
  useDocument,
  useLines,
  useSubmission,
  type SaveOptions,
} from '@/documents'
import { withoutStockRolls } from '@/documents/lines/rolls/rollsByDyeLot'
import { mayClear } from '@/platform/dialogs'
import { isSimpleFlow, Progress, PROGRESS_CAPTIONS } from '../progress'
import { transferActions } from './actions'
import {
  lineOfRecord,
  newForm,
  pickingBody,
  planOfRolls,
  receiptBody,
  routeProblem,
  saveBody,
  sourceProblem,
  transferCard,
  transferTotals,
  withoutTypedRolls,
} from './rules'

export function useTransfer() {
  const { remote } = $api.transfer

  const doc = useDocument<TransferOrder>({
    name: '调拨单',
    listFlag: 'transferOrderList',
    form: newForm(),
    read: (id) => remote('detail', { id }),
    toForm: (record) => ({ ...record, isAutoCutStock: isOn(record.isAutoCutStock) }),
    captions: { 2: '暂存' },
    // `orderStatus` has a meaning of its own once a transfer is confirmed. With an approval flow
    // the usual caption stays, also after confirmation. Example: confirmed, no approval flow,
    // `orderStatus` 2 gives 待入库.
    caption: (usual, { hasApproveFlow, confirmed, form }) =>
      confirmed && !hasApproveFlow ? PROGRESS_CAPTIONS[String(form.orderStatus)] : usual,
  })
  const approval = useApproval(doc, 'transferOrder')
  // False while the document is opening, whatever the configuration says, so the checks that
  // depend on it stay off until then.
  const isStaged = computed(() => doc.phase !== 'opening' && !isSimpleFlow(doc.configObj))
  doc.onNew(() => (doc.form.isAutoCutStock = isOn(doc.configObj.isAutoCutStock)))
  presetOwnEmployee(doc, ({ id, name }) => ({ salesman: id, salesmanName: name }))

  const lines = useLines<TransferLine>(doc, {
    editor: '/sub-stockenter/pages/transferOrderItem',
    // Without a line, as for a new one, the two statuses are left out of the query. The warehouse
    // is an empty string in the simple flow, even if the form has one.
    query: (line) => ({
      ...(line && { status: doc.form.status ?? '', orderStatus: doc.form.orderStatus ?? '' }),
      warehouseId: (isStaged.value && doc.form.fromWarehouseId) || '',
      isAutoCutStock: isOn(doc.form.isAutoCutStock),
    }),
    card: transferCard,
    refusesNew: () => isStaged.value && sourceProblem(doc.form),
  })
  doc.onFill((record) => (lines.items = (record.items ?? []).map(lineOfRecord)))

  const saving = (status: DocumentStatus): SaveOptions<TransferOrder, TransferOrder> => ({
    check: () => isStaged.value && routeProblem(doc.form),
    // The fields after the spread win over fields of the same name from `saveBody`, so the status
    // is the one of the button that was pressed.
    body: () => ({
      ...saveBody(doc.form, lines.items, doc.configObj),
      status,
      companyId: session.companyId,
      requestId: doc.requestId,
    }),
    send: (body) => remote('insertOrUpdate', body),
  })
  const save = (status: DocumentStatus) => saveDocument(doc, saving(status))

  const done = '操作成功！'

  const actions = useActions(doc, transferActions, {
    ...approval.commands,
    taskStart: useSubmission(doc, approval, saving(DocumentStatus.open)),
    save: () => save(statusToSave(doc)),
    saveOpen: () => save(DocumentStatus.open),
    complete: () => save(DocumentStatus.confirmed),
    distribution: () =>
      saveDocument(doc, {
        // A single line with missing or empty `cloth` is enough to stop the picking.
        check: () => lines.items.some(({ cloth }) => !cloth?.length) && '请选择库存',
        question: '是否确定配货完成？',
        body: () => pickingBody(doc.form, lines.items, doc.configObj),
        send: (body) => remote('distribution', body),
        done,
      }),
    enter: () =>
      saveDocument(doc, {
        question: '是否确定入库完成？',
        body: () => receiptBody(doc.form),
        send: (body) => remote('enter', body),
        done,
      }),
    revoke: () =>
      saveDocument(doc, {
        question: '是否确定撤销？',
        body: () => ({ id: doc.id }),
        send: (body) => remote('revoke', body, true),
        done,
      }),
    // Revoking a transfer that is not confirmed deletes it.
    remove: () => removeDocument(doc, { send: (id) => remote('revoke', { id }, true) }),
  })

  return {
    doc,
    approval,
    lines,
    actions,
    isStaged,
    totals: computed(() => transferTotals(lines.items, doc.configObj)),
    /** The remark and the deduction stay open until the goods are picked. */
    isPicked: computed(() => doc.readOnly && Number(doc.form.orderStatus) > Progress.toPick),
    /** For another source warehouse. A revoked transfer may still have such rolls. */
    dropStockRolls: () => void (lines.items = lines.items.map(withoutStockRolls)),
    // Switching on changes no line and asks nothing. Switching off may drop typed rolls, and a
    // refusal returns before anything is written, so the flag and the lines stay in step.
    async switchDeduction(on: boolean) {
      const items = on ? lines.items : lines.items.map(withoutTypedRolls)
      // `withoutTypedRolls` hands back the same object when there is nothing to drop, so a
      // different object means lost rolls. Returning a copy there would raise the question every
      // time there are lines.
      const losesRolls = items.some((line, index) => line !== lines.items[index])
      if (losesRolls && !(await mayClear('细码'))) return
      doc.form.isAutoCutStock = on
      // In the simple flow the planned quantity follows the rolls that are left: an emptied line
      // planned at 7 goes to 0. In the staged flow the 7 stays, as the plan is made before the
      // rolls are picked.
      if (!on) lines.items = isStaged.value ? items : items.map(planOfRolls)
    },
  }
}
