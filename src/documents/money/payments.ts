/** The buying side's money rows are edited under the names of receipts, and stored under their own. */
import type { PaymentLine, ReceiptLine } from '@/api/types/document'

type PaymentRow = PaymentLine & ReceiptLine

/** The rows for a record's `payables` or `pays`. */
export const rowsOfPayments = (payments: readonly PaymentLine[] | null | undefined): PaymentRow[] =>
  (payments ?? []).map((row) => ({
    ...row,
    receiveAmount: row.payAmount,
    receiveTime: row.payTime,
  }))

/** On the wire a row carries both pairs of names. */
export const paymentsOfRows = (rows: readonly ReceiptLine[]): PaymentRow[] =>
  rows.map((row) => ({ ...row, payAmount: row.receiveAmount, payTime: row.receiveTime }))
