/*
 * Runs the page of one lamination order. The document holds the header form and the lines hold the
 * items; an order that is read fills both, and a save puts them together again into one body.
 * Saving and scheduling share `saveOrder` and differ in the status they send. The document has to
 * exist first, because the workshops, lines, actions and customer groups are all bound to it.
 */
import { $api } from '@/api'
import type { ProcessingOrder } from '@/api/types/processing'
import { groupTypes } from '@/common/groupTypes'
import { enabledTopLevel } from '@/common/queries'
import { rowsOf } from '@/common/request'
import { session } from '@/common/session'
import {
  defineReference,
  DocumentStatus,
  emptyFields,
  loggedInSalesman,
  removeDocument,
  reopenDocument,
  SAVE_QUESTION,
  saveDocument,
  useActions,
  useDocument,
  useLines,
  usualActions,
} from '@/documents'
import { kinds } from '../shared/kinds'
import { newIntake } from '../shared/order'
import { dropsBases, formOf, itemsOf, orderBody, orderProblem, type LaminationForm } from './codec'
import { itemCard, type LaminationItem } from './item'

const useWorkshops = defineReference(() => rowsOf($api.yhcworkshop.list.post(enabledTopLevel())))
const useCustomerGroups = defineReference(() =>
  rowsOf($api.customGroup.list.post({ ...enabledTopLevel(), type: groupTypes.customer })),
)

export function useLaminationOrder() {
  const api = $api.yhcprocess
  const { rights, listFlag } = kinds.lamination

  const doc = useDocument<LaminationForm, ProcessingOrder>({
    name: '加工单',
    rights,
    listFlag,
    captions: { 1: '已排单', 2: '待排单' },
    form: formOf({
      ...newIntake(),
      ...loggedInSalesman(),
      ...emptyFields(['customerGroupId', 'customerGroupName', 'receiverAddress', 'remark']),
    }),
    read: (id) => api.detail.get({ id }),
    toForm: formOf,
  })
  const workshops = useWorkshops(doc)
  const lines = useLines<LaminationItem>(doc, {
    editor: '/sub-factory/process/sub/orderItemTh',
    card: itemCard,
    removesAtOnce: true,
  })
  // `formOf` fills the form alone, so the items have to be taken from the order here, or an opened
  // order would show none of its own.
  doc.onFill((order) => (lines.items = itemsOf(order)))

  const saveOrder = (status: DocumentStatus) =>
    saveDocument(doc, {
      // Checks form and items together, as they are when the check runs. The question further down
      // is instead chosen as soon as `saveOrder` is called.
      check: () => orderProblem(doc.form, lines.items),
      // The order goes to the first workshop of the list, or to none while the list is empty. The
      // status is the caller's, not the form's.
      body: () => ({
        ...orderBody(doc.form, lines.items, workshops.value[0]?.id),
        companyId: session.companyId,
        requestId: doc.requestId,
        status,
      }),
      // An item's first base fabric has no delete button, so it goes once its name is emptied.
      question: dropsBases(lines.items) ? '没有名称的底布将被删除，是否继续保存？' : SAVE_QUESTION,
      send: api.insertOrUpdate.post,
    })

  const actions = useActions(
    doc,
    [
      { ...usualActions.remove, more: false },
      { ...usualActions.save, primary: false },
      { ...usualActions.save, text: '完成排单', run: 'schedule' },
      { ...usualActions.reopen, primary: true },
    ],
    {
      save: () => saveOrder(DocumentStatus.open),
      schedule: () => saveOrder(DocumentStatus.confirmed),
      remove: () =>
        removeDocument(doc, { send: (id) => api.delete.post({ id }, true), closeAfter: 0 }),
      reopen: () =>
        reopenDocument(doc, {
          send: (id) => api.revoke.post({ id }, true),
          title: '加工单-待排单',
        }),
    },
  )

  return { doc, lines, actions, groups: useCustomerGroups(doc) }
}
