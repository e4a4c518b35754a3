/*
 * Puts together the state and the commands of one count sheet. The edition chooses the endpoints,
 * the line editor and the way items become lines and lines become items. Loading fills the form
 * and, through takeLines, the lines; the totals are computed from the lines, and body() joins all
 * three again for saving, submitting and completing.
 */
import { computed } from 'vue'
import { $api } from '@/api'
import type { CountLine, CountSheet } from '@/api/stockTaking'
import { formatTime } from '@/common/util'
import { pick } from '@/common/values'
import {
  approvalOr,
  DocumentStatus,
  placesOf,
  presetOwnEmployee,
  removeDocument,
  reopenDocument,
  saveDocument,
  statusToSave,
  useActions,
  useAllEmployees,
  useApproval,
  useDocument,
  useLines,
  useSubmission,
  headerToSave,
  type DocumentState,
} from '@/documents'
import { usePage } from '@/platform/navigation'
import type { CountEdition } from '../editions'
import { sheetTotals } from '../model/sheet'
import { blankSheet, countActions, countCaption, countCard, timeProblem } from './rules'

const captionOf = (state: DocumentState<CountSheet>) => approvalOr(countCaption(state), state)

export function useCountSheet(edition: CountEdition) {
  const { remote } = $api.stockTaking
  const { variant } = edition
  // A plan hands over a whole sheet as a page parameter; editions without a plan do not look for
  // one.
  const planned = edition.hasPlan ? usePage().json<CountSheet>('stockList') : undefined

  const doc = useDocument<CountSheet>({
    name: '盘点单',
    listFlag: 'stockTakingRecords',
    moduleType: 3,
    form: { ...(planned ?? blankSheet()), inventoryTime: formatTime(undefined, 2) },
    read: (id) => remote(`detail.${variant}`, { id }),
    caption: (_usual, state) => captionOf(state),
  })
  // Count sheets have no flow of their own: they go through that of stock outs.
  const approval = useApproval(doc, 'stockOutflow')
  presetOwnEmployee(doc, ({ id, name }) => ({ inventoryId: id, inventoryName: name }))

  const lines = useLines<CountLine>(doc, { editor: edition.lineEditor, card: countCard })
  const takeLines = ({ items }: CountSheet) => (lines.items = edition.linesOf(items ?? []))
  // The lines are kept apart from the form, so every fill has to rebuild them, the reload after a
  // withdrawal included.
  doc.onFill(takeLines)
  // A planned sheet comes with the page and not from a read, so its lines are taken here and its
  // caption is set by hand.
  if (planned) {
    takeLines(planned)
    doc.onNew(() => doc.setCaption(captionOf(doc)))
  }

  const totals = computed(() =>
    sheetTotals(lines.items, placesOf(doc.configObj, 'totalCountAccuracy')),
  )

  // Totals and items come after the header, so that they replace any older values under the same
  // names.
  const body = (): CountSheet => ({
    ...headerToSave(doc.form),
    ...pick(totals.value, edition.totals),
    items: edition.itemsOf(lines.items),
  })
  // Saving and completing share this endpoint; completing differs by the inventoryStatus of 1 in
  // its body.
  const send = (body: CountSheet, asked: boolean) => remote(`check.${variant}`, body, asked)

  const saving = {
    check: () => timeProblem(doc.form),
    body: (): CountSheet => ({
      ...body(),
      status: DocumentStatus.open,
      requestId: doc.requestId,
    }),
    send,
  }

  const actions = useActions(doc, countActions(edition.withdraws), {
    ...approval.commands,
    taskStart: useSubmission(doc, approval, saving),
    save: () => saveDocument(doc, saving),
    takingDone: () =>
      saveDocument(doc, {
        question: '是否确定盘点完成？',
        body: () => ({
          ...body(),
          status: statusToSave(doc),
          inventoryStatus: 1,
        }),
        send,
        done: '操作成功！',
      }),
    remove: () =>
      removeDocument(doc, { send: (id) => remote(`del.${variant}`, { id, status: 0 }, true) }),
    revoke: () =>
      reopenDocument(doc, {
        question: '是否确定撤回？',
        send: (id) => remote(`revoke.${variant}`, { id }, true),
        after() {
          // Caption and actions go by this field, so it is reset along with the withdrawal.
          // Returning the reload lets the caller wait for the new lines.
          doc.form.inventoryStatus = 0
          return doc.reload()
        },
      }),
  })

  return { doc, approval, lines, totals, actions, employees: useAllEmployees(doc) }
}
