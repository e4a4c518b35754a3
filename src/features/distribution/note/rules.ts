/** The picking note as it starts, is shown and is saved, and the buttons that it offers. */
import type { PickingLine, PickingNote } from '@/api/saleDistribution'
import { sumBy, toNumber } from '@/common/decimal'
import { isMobileNumber } from '@/common/formats'
import { session } from '@/common/session'
import { formatTime } from '@/common/util'
import { isOn } from '@/common/values'
import {
  colorText,
  countAndPiecesText,
  DocumentStatus,
  loggedInSalesman,
  productText,
  quantityTotals,
  usualActions,
  type ActionRule,
  type DocumentState,
  type LineCardView,
} from '@/documents'
import type { Query } from '@/platform/navigation'
import { isForSale, lacksSaleOrder, MANUAL_SOURCE, mayOpenSaleOrder } from '../pickingNote'

/**
 * Builds the form that useDocument starts from. A stored record is later laid over it, so whatever
 * the record lacks keeps the value given here. That is why the logged-in picker is preset for a
 * note without an id only: on a stored note it could pass for the saved one.
 */
export function newNote({ id, cid, cname }: Query): PickingNote {
  const now = formatTime(undefined, 2)
  const picker = loggedInSalesman()
  // The sale order '0' counts as none in lacksSaleOrder, which lets a fresh note be saved.
  return {
    ...(!id && { ...picker, senderId: picker.salesman, senderName: picker.salesmanName }),
    customerId: cid,
    customerName: cname,
    orderTime: now,
    deliveryTime: now,
    status: DocumentStatus.open,
    saleOrderId: '0',
    deliveryType: '1',
    deliveryType$: '自提',
    noticeSend: false,
    receives: [],
    storeName: '',
  }
}

/**
 * The product type falls back to its caption when the name is empty as well as when it is missing.
 */
export const noteCard = (line: PickingLine): LineCardView => ({
  tag: line.productTypeName || line.productType$,
  title: productText(line),
  note: line.clothTypeName,
  variant: colorText(line),
  quantity: countAndPiecesText(line),
})

/** The phone is checked also while self pick-up hides it. */
export function noteFault(form: PickingNote, lines: PickingLine[], status: DocumentStatus) {
  // The first fault found is the one reported, and undefined means that the note may be saved. A
  // total of 0 stops a confirmation but not a draft: lines without quantities can be kept with the
  // open status and completed later.
  if (form.receiverPhone && !isMobileNumber(form.receiverPhone)) return '请输入正确的联系电话！'
  if (lines.length === 0) return '请填写单项数据！'
  const isEmpty = status === DocumentStatus.confirmed && quantityTotals(lines).totalCount === 0
  return isEmpty ? '请完善配货明细' : undefined
}

/** The whole form and whole lines. Each line names its warehouse, so the header has none. */
export const noteBody = (
  form: PickingNote,
  lines: PickingLine[],
  status: DocumentStatus,
): PickingNote => ({
  ...form,
  ...quantityTotals(lines),
  companyId: session.companyId,
  status,
  styleType: 1,
  items: lines.map((line) => ({ ...line, id: line.id || undefined })),
  receivePrice: sumBy(form.receives ?? [], (receipt) => receipt.receiveAmount),
  sourceType: form.sourceType || MANUAL_SOURCE,
  warehouseId: '0',
})

type State = DocumentState<PickingNote>

/** With the picking flow on, a derived note changes only by being picked. */
export const isFlowBound = ({ form, configObj }: State) =>
  isOn(configObj.hasDistributionFlow) && toNumber(form.sourceId) > 0

/**
 * The common ground of saving and removing. A sale order, a confirmation or the picking flow each
 * ends it. With the flow on, a note whose sourceId is 12 is not an own draft, while one whose
 * sourceId is 0 still can be.
 */
const isOwnDraft = (state: State) =>
  lacksSaleOrder(state.form) && !state.confirmed && !isFlowBound(state)

/**
 * Keeping and confirming share this condition, so the two buttons come and go together.
 */
const maySave = (state: State) => isOwnDraft(state) && state.may('edit')

/**
 * A note need not be confirmed for this: a draft with materialStatus 3 qualifies, one with 2 does
 * not. The source must be 1 or 37, so a note with source 14 is never offered the conversion. Once
 * saleOrderId is filled in, the button goes away.
 */
const mayConvert = (state: State) =>
  lacksSaleOrder(state.form) &&
  (state.confirmed || toNumber(state.form.materialStatus) > 2) &&
  isForSale(state.form) &&
  state.may('turn')

type Command = 'remove' | 'keep' | 'confirm' | 'toSaleOrder' | 'openSaleOrder' | 'print'

/**
 * A rule holds the condition and names a command; useNote supplies the handler under the same
 * name. The conditions are not exclusive: an own draft with materialStatus 3 can offer saving and
 * conversion side by side.
 */
export const noteActions: ActionRule<Command, PickingNote>[] = [
  {
    text: '删除',
    run: 'remove',
    danger: true,
    // Besides being a draft, the note must be stored already, since removal sends its id.
    when: (state) => isOwnDraft(state) && state.saved && state.may('del'),
  },
  { text: '暂存', run: 'keep', when: maySave },
  { text: '确认配货', run: 'confirm', primary: true, when: maySave },
  { text: '转销售单', run: 'toSaleOrder', primary: true, when: mayConvert },
  { text: '查看销售单', run: 'openSaleOrder', when: ({ form }) => mayOpenSaleOrder(form) },
  usualActions.print,
]
