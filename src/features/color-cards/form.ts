/** A colour-card record's form: how it starts, how it is read and what is sent of it. */
import type { ColorCardItem, ColorCardRecord } from '@/api/colorCardReceive'
import { toMinute } from '@/common/dates'
import { sumBy } from '@/common/decimal'
import { session } from '@/common/session'
import { signOf } from '@/common/texts'
import { formatTime } from '@/common/util'
import { hasId, isBlank, sameValue } from '@/common/values'
import { colorText, DocumentStatus, emptyFields, productText, type LineCardView } from '@/documents'
import { bookingTotals, editedFields, sentApproval } from '@/documents/booking'

export const METHODS = [
  { id: 1, name: '寄送' },
  { id: 2, name: '自取' },
]

/**
 * The ids and their `$` captions are set in pairs and have to match: method 2 is '自取' in
 * `METHODS`, and type 1 is '色卡'.
 */
export const newForm = (): ColorCardRecord => ({
  ...emptyFields(['customerId', 'customerName', 'approveInstanceId']),
  ...emptyFields(['receiverName', 'receiverPhone', 'location', 'remark']),
  status: DocumentStatus.open,
  approveStatus: '-1',
  receiveDate: formatTime(undefined, 2),
  receiveType: 1,
  receiveType$: '色卡',
  receiveMethod: 2,
  receiveMethod$: '自取',
  receives: [],
})

/**
 * The record's fields win over the form's, and the form fills in what the record lacks. The
 * method's caption is looked up from its id here, and an unknown id gives an empty one.
 */
export const formOf = (record: ColorCardRecord, form: ColorCardRecord): ColorCardRecord => ({
  ...form,
  ...record,
  receiveDate: toMinute(record.receiveDate),
  receiveMethod$: METHODS.find(({ id }) => sameValue(id, record.receiveMethod))?.name ?? '',
})

export const totalsOf = (lines: readonly ColorCardItem[]) => ({
  totalCount: sumBy(lines, (line) => line.count),
  totalPrice: bookingTotals(lines).totalPrice,
})

/**
 * A missing count shows as 0, and a missing unit or warehouse name as nothing, so that no
 * "undefined" gets into the card.
 */
export const cardOf = (line: ColorCardItem, form: ColorCardRecord): LineCardView => ({
  title: `品名：${productText(line)}`,
  note: line.clothTypeName,
  variant: colorText(line),
  quantity: `数量：${line.count || 0}${line.unitName ?? ''}`,
  rows: [`仓库：${line.warehouseName ?? ''}`],
  money: { sign: signOf(form), unitPrice: line.costPrice, totalPrice: line.totalPrice },
})

/** The whole form, with its lines as last read: what a reopening sends. */
export const headerBody = (form: ColorCardRecord, status: DocumentStatus): ColorCardRecord => ({
  ...form,
  ...(!isBlank(form.approveStatus) && sentApproval(form)),
  ids: hasId(form.id) ? [form.id] : undefined,
  companyId: session.companyId,
  status,
  styleType: 1,
})

/**
 * The order of the spreads matters: the totals and the edited fields come after the header, so
 * they replace what it copied from the form. Each line is sent as a copy with the form's
 * `receiveType`, which keeps the lines on the record's kind without touching those on screen.
 */
export const bodyOf = (
  form: ColorCardRecord,
  lines: readonly ColorCardItem[],
  status: DocumentStatus,
): ColorCardRecord => ({
  ...headerBody(form, status),
  ...totalsOf(lines),
  ...editedFields(
    form,
    lines.map((line) => ({ ...line, receiveType: form.receiveType })),
  ),
})
