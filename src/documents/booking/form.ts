/** A booking's form is the server's whole record. Its `items` are the lines as last read. */
import type { DocumentHeader, ReceiptLine } from '@/api/types/document'
import type { Currency } from '@/api/types/finance'
import { round, sumBy } from '@/common/decimal'
import { isBlank, sameValue } from '@/common/values'
import type { AnyLine } from '../cards/useLines'
import { SAVE_QUESTION } from '../lifecycle/operations'
import { ApprovalState } from '../lifecycle/state'
import { quantityTotals } from '../money/totals'

export interface BookingForm extends DocumentHeader<AnyLine> {
  receives?: ReceiptLine[]
}

/** A booking carries no exchange rate. */
export const bookingCurrency = ({ id, name, sign }: Currency) => ({
  currencyId: id,
  currencyName: name,
  currencySign: sign,
})

/** Quantities are not rounded. */
export const bookingTotals = (lines: readonly AnyLine[], pricePlaces = 2) => ({
  ...quantityTotals(lines),
  totalPrice: round(
    sumBy(lines, (line) => line.totalPrice),
    pricePlaces,
  ),
})

/** What a plain save replaces in the form. A save that reopens sends both as they were read. */
export const editedFields = <Line extends AnyLine>(form: BookingForm, lines: readonly Line[]) => ({
  items: lines.map((line) => (isBlank(line.id) ? { ...line, id: undefined } : line)),
  receivePrice: round(
    sumBy(form.receives ?? [], (row) => row.receiveAmount),
    2,
  ),
})

/** The server is told of the approval only while that is still to be submitted. */
export const sentApproval = ({ approveStatus }: BookingForm) => ({
  approveStatus: sameValue(approveStatus, ApprovalState.toSubmit) ? approveStatus : undefined,
})

/** For `saveDocument`. */
export const bookingSave = (lines: () => readonly unknown[]) => ({
  check: () => lines().length === 0 && '请填写单项数据！',
  question: SAVE_QUESTION,
  done: '操作成功',
})

/** For `removeDocument`. */
export const REMOVED = { done: '删除成功', closeAfter: 1000 }
