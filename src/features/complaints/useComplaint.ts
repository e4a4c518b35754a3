import type { Complaint } from '@/api/types/complaint'
import { createTurns } from '@/common/async'
import { orderPicker } from '@/common/contracts/orderPicker'
import { round, subtract } from '@/common/decimal'
import type { Id } from '@/common/values'
import { follow } from '@/components/typeAhead/settle'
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

  const links = createTurns()
  /** Enters the amount once more that was typed for the order that is being chosen. */
  let retype: (() => void) | undefined
  async function link(id: Id) {
    const isLatest = links.take()
    const source = side.sourceOf(doc.form)
    const taken = await source.read(id)
    const isOther = taken && source.numberOf(taken) !== source.numberOf(doc.form)
    if (!isOther || !isLatest()) return
    Object.assign(doc.form, taken, noAmounts)
    retype?.()
  }
  // A save waits for the order: it would otherwise go against the one linked before.
  offer(orderPicker, {
    selectPurchaseOrder({ id }) {
      // What was typed before there was any order is meant for this one.
      if (side.sourceOf(doc.form).numberOf(doc.form)) retype = undefined
      follow(link(id))
    },
  })

  function chooseSource(source: Source) {
    if (source === side.sourceOf(doc.form)) return
    links.cancel()
    retype = undefined
    const type = { sourceOrderType: source.id, sourceOrderType$: source.name }
    Object.assign(doc.form, side.unlinked, noOrder, type)
  }

  /** The amount conceded and the amount left add up to the order's: typing one sets the other. */
  function typeAmount(field: 'preferential' | 'totalPrice', text: string) {
    retype = () => typeAmount(field, text)
    const rest = subtract(doc.form.totalPriceOriginal, text)
    const other = field === 'preferential' ? 'totalPrice' : 'preferential'
    doc.form[field] = text
    doc.form[other] = round(rest, placesOf(doc.configObj, 'itemPriceAccuracy'))
  }

  // The page checks nothing: the server says what it will not take.
  const save = (question: string, isStart?: true) =>
    saveDocument(doc, {
      question,
      body: () =>
        complaintBody(doc.form, {
          status: statusToSave(doc),
          ...(side.marksSaves && { requestId: doc.requestId, isStart }),
        }),
      send: (body) => api.insertOrUpdate.post(body),
      submit: isStart && approval.toStart,
    })

  const actions = useActions(doc, complaintActions, {
    ...approval.commands,
    save: () => save(SAVE_QUESTION),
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
