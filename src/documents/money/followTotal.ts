import { shallowRef } from 'vue'
import type { ReceiptLine } from '@/api/types/document'
import { add, subtract } from '@/common/decimal'
import { isOn } from '@/common/values'
import type { DocumentWith } from '../lifecycle/types'
import { watchEdits } from '../lifecycle/watchEdits'
import type { MoneyTotals } from './totals'
import { hasMoney, isDeposit, type MoneyRows } from './useMoneyRows'
import type { PayTypes } from './usePayTypes'

/**
 * The money that settled a cash order with its save follows the total, and the rows of the user's own,
 * when the order is changed later. A row that the user edits is replaced, and so keeps what was typed.
 * Call it after the rows are filled.
 */
export function followTotal(
  doc: DocumentWith,
  money: MoneyRows,
  payTypes: PayTypes,
  totals: () => MoneyTotals,
) {
  /**
   * Nothing on the wire marks the row. It brought what was settled up to the total, is no deposit, has
   * neither discount nor remark, and came after the user's own.
   */
  const findAutomatic = () => {
    const isSettled = payTypes.isCash && totals().due === totals().settled
    const isPlain = (row: ReceiptLine) =>
      hasMoney(row) && !isDeposit(row) && !isOn(row.discount) && !row.remark
    return isSettled ? money.rows.findLast(isPlain) : undefined
  }

  const automatic = shallowRef<ReceiptLine>()
  /** What the other rows leave to pay. */
  const rest = () => {
    const { due, settled } = totals()
    return Math.max(subtract(add(due, automatic.value?.receiveAmount), settled), 0)
  }

  doc.onFill(() => (automatic.value = findAutomatic()))
  watchEdits(doc, rest, () => {
    const row = automatic.value
    if (row && payTypes.isCash && money.rows.includes(row)) row.receiveAmount = rest()
  })
}
