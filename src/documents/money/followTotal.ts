import type { ReceiptLine } from '@/api/types/document'
import { add, subtract } from '@/common/decimal'
import { isOn } from '@/common/values'
import type { DocumentWith } from '../lifecycle/types'
import { watchEdits } from '../lifecycle/watchEdits'
import type { MoneyTotals } from './totals'
import { hasMoney, type MoneyRows } from './useMoneyRows'
import type { PayTypes } from './usePayTypes'

/**
 * The payment that settled a cash order with its save follows the total when the order is changed
 * later. A row that the user edits is replaced, and so keeps what was typed. Call it after the rows
 * are filled.
 */
export function followTotal(
  doc: DocumentWith,
  payments: MoneyRows,
  payTypes: PayTypes,
  totals: () => MoneyTotals,
) {
  /**
   * Nothing on the wire marks the row. It brought what was paid up to the total, has neither discount
   * nor remark, and came after the user's own.
   */
  const findAutomatic = () => {
    const isSettled = payTypes.isCash && totals().due === totals().settled
    const isPlain = (row: ReceiptLine) => hasMoney(row) && !isOn(row.discount) && !row.remark
    return isSettled ? payments.rows.findLast(isPlain) : undefined
  }

  let automatic: ReceiptLine | undefined
  doc.onFill(() => (automatic = findAutomatic()))
  watchEdits(
    doc,
    () => totals().due,
    () => {
      if (!automatic || !payTypes.isCash || !payments.rows.includes(automatic)) return
      const { due, settled } = totals()
      const rest = subtract(add(due, automatic.receiveAmount), settled)
      automatic.receiveAmount = Math.max(rest, 0)
    },
  )
}
