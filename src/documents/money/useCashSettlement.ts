import type { ReceiptLine } from '@/api/types/document'
import type { CurrencyFields } from '@/api/types/finance'
import { add, formatMoney, subtract, toNumber } from '@/common/decimal'
import { signOf } from '@/common/texts'
import { isOn } from '@/common/values'
import { showModal } from '@/platform/dialogs'
import type { DocumentWith } from '../lifecycle/types'
import type { MoneyTotals } from './totals'
import { isDeposit, type MoneyRows } from './useMoneyRows'
import type { PayTypes } from './usePayTypes'

/**
 * A cash order is settled with its save. Gives the function that a save calls before it builds its
 * body, for the rows to send besides those on the page. Call it after the rows are filled.
 */
export function useCashSettlement(
  doc: DocumentWith<CurrencyFields>,
  money: MoneyRows,
  payTypes: PayTypes,
  totals: () => MoneyTotals,
) {
  /** The row that settled the stored order, most likely with its save: nothing on the wire marks it. */
  let settling: ReceiptLine | undefined

  doc.onFill(() => {
    const { due, settled } = totals()
    const isPlain = (row: ReceiptLine) =>
      toNumber(row.receiveAmount) > 0 && !isDeposit(row) && !isOn(row.discount) && !row.remark
    settling = payTypes.isCash && due === settled ? money.rows.findLast(isPlain) : undefined
  })

  /**
   * Money that changed hands never changes by itself, so an order asks that has shrunk since, or is no
   * longer settled in cash.
   */
  async function lowerExcess() {
    const row = settling
    // A row that was edited is another one, and is meant as it is.
    if (!row || !money.rows.includes(row)) return
    const { due, settled } = totals()
    const left = payTypes.isCash ? Math.max(subtract(add(due, row.receiveAmount), settled), 0) : 0
    if (left >= toNumber(row.receiveAmount)) return
    const [paid, rest] = [row.receiveAmount, left].map(
      (amount) => signOf(doc.form) + formatMoney(amount),
    )
    const word = money.typeName
    const question = payTypes.isCash
      ? {
          content: `已${word}金额超过应${word}金额，是否将${paid}的${word}款改为${rest}？`,
          confirmText: '修改',
          cancelText: '不修改',
        }
      : {
          content: `本单已不是现金结算，是否删除${paid}的${word}款？`,
          confirmText: '删除',
          cancelText: '不删除',
        }
    if (await showModal(question)) row.receiveAmount = left
    else settling = undefined
  }

  return async function settleCash(): Promise<ReceiptLine[]> {
    await lowerExcess()
    const { rest } = totals()
    if (!payTypes.isCash || rest <= 0) return []
    const account = await money.accountsArrived(payTypes.account())
    return [{ ...money.getReceivesItem(), ...account, receiveAmount: rest }]
  }
}
