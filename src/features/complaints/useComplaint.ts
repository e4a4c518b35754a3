import { $api } from '@/api'
import type { SaleComplaint } from '@/api/types/sales-return'
import { createTurns } from '@/common/async'
import { orderPicker } from '@/common/contracts/orderPicker'
import { round, subtract } from '@/common/decimal'
import { dataOf } from '@/common/request'
import type { Id } from '@/common/values'
import { follow } from '@/components/typeAhead/settle'
import {
  approvalCaption,
  placesOf,
  removeDocument,
  reopenDocument,
  saveDocument,
  statusToSave,
  useActions,
  useApproval,
  useDocument,
} from '@/documents'
import { navigateTo, offer } from '@/platform/navigation'
import { complaintActions, complaintBody, linkTo, newComplaint } from './complaint'

/** Partly received, and not received at all. */
const STILL_OWING = [2, 3]

export function useComplaint() {
  const api = $api.saleComplaint
  const doc = useDocument<SaleComplaint>({
    name: '售后客诉单',
    listFlag: 'saleComplaintList',
    rights: { module: 'saleModule', group: 'saleComplaint' },
    moduleType: 2,
    form: newComplaint(),
    read: (id) => api.detail.get({ id }),
    toForm: (record) => ({ ...record, pictureList: record.pictureList || [] }),
    caption: (usual, state) => (state.hasApproveFlow ? approvalCaption(state) : usual),
  })
  const approval = useApproval(doc, 'saleComplaintOrder')

  const links = createTurns()
  async function link(id: Id) {
    const isLatest = links.take()
    const order = await dataOf($api.refundorder.detail.post({ id }))
    if (order && isLatest()) Object.assign(doc.form, linkTo(order))
  }
  // A save waits for the order: it would otherwise go against the one linked before.
  offer(orderPicker, { selectPurchaseOrder: ({ id }) => follow(link(id)) })

  /** The amount conceded and the amount left add up to the order's: typing one sets the other. */
  function typeAmount(field: 'preferential' | 'totalPrice', text: string) {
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
        complaintBody(doc.form, { status: statusToSave(doc), requestId: doc.requestId, isStart }),
      send: (body) => api.insertOrUpdate.post(body),
      submit: isStart && approval.toStart,
    })

  const actions = useActions(doc, complaintActions, {
    ...approval.commands,
    save: () => save('您确定确认保存吗？'),
    submit: () => save('您确定确认提交审批吗？', true),
    reopen: () =>
      reopenDocument(doc, { send: (id) => api.revoke.post({ id }), title: '售后客诉单 - 修改中' }),
    remove: () =>
      removeDocument(doc, {
        send: (id) => api.del.post({ id }),
        flags: ['orderDelete'],
        closeAfter: 0,
      }),
  })

  const chooseOrder = () =>
    navigateTo('/sub-refundorder/pages/associatedsalesorder', { receiveStatusList: STILL_OWING })

  return { doc, approval, actions, typeAmount, chooseOrder }
}
