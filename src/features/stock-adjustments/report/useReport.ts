/*
 * Puts together the state and commands of a report page for either kind. The document reads a
 * record into the form, and its fill callback turns the stored items into lines. Totals are
 * computed from those lines, and `saving` builds the body from form, totals and lines for both
 * saving and submitting.
 */
import { computed } from 'vue'
import type { AdjustmentLine, AdjustmentReport } from '@/api/types/stock-adjustment'
import { pick } from '@/common/values'
import {
  approvalOr,
  presetFrom,
  presetStore,
  removeDocument,
  reopenDocument,
  SAVE_QUESTION,
  saveDocument,
  statusToSave,
  useActions,
  useApproval,
  useDocument,
  useEmployees,
  useLines,
  useSubmission,
  useWarehouseTree,
} from '@/documents'
import { toast } from '@/platform/dialogs'
import { getJbcs } from '../cutCount'
import { captions, type ReportKind } from '../kinds'
import { reportActions } from './actions'
import { cardOf, formOf, getOrderItem, headerBody, lineOf, newReport } from './report'
import { reportFault, reportTotals, type ReportForm } from './report'

export function useReport(kind: ReportKind) {
  const { api, texts } = kind
  const doc = useDocument<ReportForm, AdjustmentReport>({
    name: texts.name,
    listFlag: kind.listFlag,
    keepsFlag: true,
    rights: { module: 'productModule', group: kind.key },
    moduleType: 2,
    captions,
    caption: approvalOr,
    form: newReport(kind),
    read: (id) => api.detail.get({ id }),
    toForm: (record, form) => formOf(kind, record, form),
  })
  const approval = useApproval(doc, kind.key)

  presetStore(doc)
  // Only a loss has a warehouse in its header, so for found goods this stays undefined, also for
  // the page.
  const warehouses = kind.leavesStock ? useWarehouseTree(doc) : undefined
  if (warehouses) {
    presetFrom(doc, warehouses, ({ id, name }) => ({ warehouseId: id, warehouseName: name }))
  }

  const lines = useLines<AdjustmentLine>(doc, {
    editor: kind.lineEditor,
    // The line page takes the header's warehouse from this query to look up its stock.
    query: () => pick(doc.form, ['warehouseId', 'warehouseName']),
    card: (line) => cardOf(kind, line),
  })
  const totals = computed(() => reportTotals(lines.items, doc.configObj))

  doc.onFill(async (record) => {
    lines.items = (record.items ?? []).map((stored) => lineOf(kind, stored))
    if (!kind.leavesStock) return
    // The cut count is not part of a save, so it is asked again for each line. The requests run
    // side by side, and a single failure rejects the callback.
    await Promise.all(lines.items.map(async (line) => (line.jbcs = await getJbcs(line))))
  })

  // These are functions, so they see the form and lines as they are when a save runs.
  const saving = {
    check: () => reportFault(kind, doc.form, lines.items),
    question: SAVE_QUESTION,
    body: () => ({
      ...headerBody(kind, doc.form),
      ...totals.value,
      status: statusToSave(doc),
      items: lines.items.map((line) => getOrderItem(kind, line)),
    }),
    send: (body: AdjustmentReport) => api.insertOrUpdate.post(body, true),
  }

  const actions = useActions(doc, reportActions, {
    ...approval.commands,
    taskStart: useSubmission(doc, approval, saving),
    save: () => saveDocument(doc, saving),
    revoke: () =>
      reopenDocument(doc, {
        send: (id) => api.revoke.post({ id }, true),
        title: `${texts.name} - ${captions[2]}`,
        after() {
          toast('操作成功！')
          // Reopening changes the approval of a report with a flow, so that one is read again.
          return doc.hasApproveFlow && doc.reload()
        },
      }),
    remove: () => removeDocument(doc, { send: (id) => api.del.post({ id }, true), closeAfter: 0 }),
  })

  return { doc, approval, lines, totals, actions, warehouses, employees: useEmployees(doc) }
}
