/*
 * Runs the page of one complaint, for a sale or a purchase: loads it, links it to an order, splits
 * the amount and saves, submits, reopens or removes it. `useDocument` supplies `doc`, and its form
 * is the state that all the functions here share. A picked order is read by the side's current
 * source and copied into that form. On saving, `complaintBody` turns the form into the body for
 * the side's api.
 */
import type { ById } from '@/api/types/common'
import type { Complaint } from '@/api/types/complaint'
import { orderPicker } from '@/common/contracts/orderPicker'
import { round, subtract } from '@/common/decimal'
import { holdSave } from '@/components/typeAhead/pendingWork'
import {
  approvalOr,
  placesOf,
  removeDocument,
  reopenDocument,
  SAVE_QUESTION,
  saveDocument,
  statusToSave,
  SUBMIT_QUESTION,
  useActions,
  useApproval,
  useDocument,
} from '@/documents'
import { withLoading } from '@/platform/dialogs'
import { offer } from '@/platform/navigation'
import { complaintActions, complaintBody, newComplaint, noAmounts, noOrder } from './complaint'
import type { ComplaintSide } from './sides'
import type { Source } from './sources'

export function useComplaint(side: ComplaintSide) {
  const { api, name } = side
  const doc = useDocument<Complaint>({
    name,
    listFlag: side.flag,
    rights: side.rights,
    moduleType: 2,
    form: newComplaint(side.unlinked),
    read: (id) => api.detail.get({ id }),
    toForm: (record) => ({ ...record, pictureList: record.pictureList || [] }),
    caption: approvalOr,
  })
  const approval = useApproval(doc, side.flowKey)

  /** The overlay lets nobody type an amount that the order's would replace. */
  async function link({ id }: ById) {
    const taken = await withLoading('加载中...', () => side.sourceOf(doc.form).read(id))
    // `noAmounts` comes last to clear what was typed for the former order. If nothing was read,
    // the form keeps its old link.
    if (taken) Object.assign(doc.form, taken, noAmounts)
  }
  offer(orderPicker, { selectPurchaseOrder: (row) => holdSave(link(row)) })

  function chooseSource(source: Source) {
    // Choosing the current kind again must not wipe an order that is already linked.
    if (source === side.sourceOf(doc.form)) return
    const type = { sourceOrderType: source.id, sourceOrderType$: source.name }
    // `type` has to come last: the purchase side's `unlinked` itself carries type 13, which would
    // otherwise undo a choice of 34.
    Object.assign(doc.form, side.unlinked, noOrder, type)
  }

  /** The amount conceded and the amount left add up to the order's: typing one sets the other. */
  function typeAmount(field: 'preferential' | 'totalPrice', text: string) {
    // With an original price of 100, typing 30 as `preferential` sets `totalPrice` to 70, and
    // typing 70 as `totalPrice` sets `preferential` to 30.
    const rest = subtract(doc.form.totalPriceOriginal, text)
    const other = field === 'preferential' ? 'totalPrice' : 'preferential'
    // The typed text is stored as it stands, and only the computed counterpart is rounded, so the
    // field does not change under the user's cursor.
    doc.form[field] = text
    doc.form[other] = round(rest, placesOf(doc.configObj, 'itemPriceAccuracy'))
  }

  // The page checks nothing: the server says what it will not take.
  const save = (question: string, isStart?: true) =>
    saveDocument(doc, {
      question,
      // A function, so the form is read when `saveDocument` asks for the body. The purchase side
      // sends neither `requestId` nor `isStart`.
      body: () =>
        complaintBody(doc.form, {
          status: statusToSave(doc),
          ...(side.marksSaves && { requestId: doc.requestId, isStart }),
        }),
      send: (body) => api.insertOrUpdate.post(body),
      submit: isStart && approval.toStart,
    })

  // The approval commands are spread first, so a command below wins where the names are equal.
  const actions = useActions(doc, complaintActions, {
    ...approval.commands,
    save: () => save(SAVE_QUESTION),
    // The same save as above; `true` marks it as a start and hands over `approval.toStart`.
    submit: () => save(SUBMIT_QUESTION, true),
    reopen: () =>
      reopenDocument(doc, { send: (id) => api.revoke.post({ id }), title: `${name} - 修改中` }),
    remove: () =>
      removeDocument(doc, {
        send: (id) => api.del.post({ id }),
        flags: ['orderDelete'],
        closeAfter: 0,
      }),
  })

  return { doc, approval, actions, typeAmount, chooseSource }
}
