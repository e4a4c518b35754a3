/*
 * Runs the page of one picking note, from reading it to saving, converting, printing or removing
 * it. The document keeps the header form and its state, while the lines are a list of their own
 * that is refilled from the record. Saving brings the two together again through noteFault and
 * noteBody. Which buttons appear is decided in the rules; the handlers here carry them out. Flags
 * in the store pass changes on between this page and others.
 */
import { $api } from '@/api'
import type { PickingLine, PickingNote } from '@/api/saleDistribution'
import { reportError } from '@/common/errors'
import { rowsOf } from '@/common/request'
import { session } from '@/common/session'
import {
  defineReference,
  DocumentStatus,
  presetFrom,
  readAfterPrints,
  removeDocument,
  SAVE_QUESTION,
  saveDocument,
  useActions,
  useDeliveryTypes,
  useDocument,
  useEmployees,
  useLines,
} from '@/documents'
import { toast } from '@/platform/dialogs'
import { offer, usePage } from '@/platform/navigation'
import { lowerFlag, raiseFlags, watchFlag } from '@/store/flags'
import { noteOwner } from '../contract'
import { menuCaption, NOTE_PAGE, NOTE_RIGHTS, openSaleOrder, printNote } from '../pickingNote'
import { isFlowBound, newNote, noteActions, noteBody, noteCard, noteFault } from './rules'

/**
 * The wait between the conversion's message and the reload. Removal passes the same time as its
 * closing delay.
 */
const TOAST_MS = 1000

const useAllWarehouses = defineReference(() =>
  rowsOf($api.warehouse.getWarehouseList.post({ companyId: session.companyId })),
)

export function useNote() {
  const { remote } = $api.saleDistribution
  const caption = menuCaption(NOTE_PAGE)
  const page = usePage()

  const doc = useDocument<PickingNote>({
    name: caption?.split('-')[0] || '配货单',
    listFlag: 'saleDistributionList',
    rights: NOTE_RIGHTS,
    captions: { 1: '已保存', 2: '修改中' },
    form: newNote(page.query),
    read: (id, loading) => remote('get', { id }, loading),
    toForm: (record, form) => ({ ...form, ...record }),
    // What is typed into a note that the page cannot save would be lost.
    readOnly: (_, state) => state.confirmed || isFlowBound(state),
  })

  // The preset sets the code and its caption together, so the form does not pair one type's code
  // with another's name.
  const deliveryTypes = useDeliveryTypes(doc)
  presetFrom(doc, deliveryTypes, ({ id, name }) => ({ deliveryType: id, deliveryType$: name }))
  offer(noteOwner, { warehouseTree: useAllWarehouses(doc) })

  const lines = useLines<PickingLine>(doc, {
    editor: '/sub-stockenter/pages/sub/sd_index',
    // Read when it is called, so a customer chosen after setup is the one that goes along.
    query: () => ({ customerId: doc.form.customerId ?? '' }),
    card: noteCard,
  })
  // The lines shown live outside the form, so filling the form alone would leave them stale. A
  // record without items empties the list.
  doc.onFill((record) => (lines.items = record.items ?? []))

  // Removal hands over this same flag, so one left from an earlier note is cleared before this one
  // is worked on.
  lowerFlag('saleDisDelete')
  watchFlag('orderDelete', () => {
    raiseFlags('saleDistributionList')
    return doc.reload()
  })

  readAfterPrints(doc)

  // The status is passed to both the check and the body, so a note is checked for the very status
  // it is sent with. Both read the form and the lines when they are called, not when the save is
  // set up.
  const save = (status: DocumentStatus) =>
    saveDocument(doc, {
      check: () => noteFault(doc.form, lines.items, status),
      body: () => noteBody(doc.form, lines.items, status),
      // One call serves new and stored notes alike.
      send: (body) => remote('insertOrUpdate', body, true),
      question: SAVE_QUESTION,
      done: '操作成功',
    })

  async function toSaleOrder() {
    const order = await doc.write(remote('toSaleOrder', { id: doc.id }, true))
    // Until the note is read again, it must not be offered for a second conversion.
    if (order?.id) doc.form.saleOrderId = order.id
    toast('已转销售单')
    // The user may have moved on within that second, and the reload is then quiet. Nothing awaits
    // the timer, so a failure has to be caught here or it would go unhandled.
    setTimeout(() => doc.reload({ quiet: !page.isTop.value }).catch(reportError), TOAST_MS)
  }

  const actions = useActions(doc, noteActions, {
    // Keeping sends the open status, so the note stays a draft that can be edited.
    keep: () => save(DocumentStatus.open),
    confirm: () => save(DocumentStatus.confirmed),
    toSaleOrder: () => doc.ask('是否立即转销售单？', toSaleOrder),
    openSaleOrder: () => openSaleOrder(doc.form),
    // Without the menu entry of the notes nothing is printed.
    print: () => caption && printNote(doc.form, caption),
    remove: () =>
      removeDocument(doc, {
        send: (id) => remote('del', { id }, true),
        done: '删除成功',
        flags: ['saleDisDelete'],
        closeAfter: TOAST_MS,
      }),
  })

  return { doc, lines, actions, deliveryTypes, employees: useEmployees(doc) }
}
