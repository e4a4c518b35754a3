import type { Code } from '@/api/types/common'
import type { ReceiptLine } from '@/api/types/document'
import type { CurrencyFields } from '@/api/types/finance'
import { add, formatMoney, subtract, sumBy, toNumber } from '@/common/decimal'
import { unlessRefused } from '@/common/request'
import { signOf } from '@/common/texts'
import { isOn, sameValue } from '@/common/values'
import { showModal, withLoading } from '@/platform/dialogs'
import type { DocumentWith } from '../lifecycle/types'
import type { MoneyTotals } from './totals'
import { isDeposit, type MoneyRows } from './useMoneyRows'
import type { PayTypes } from './usePayTypes'

/**
 * A cash order is settled with its save. Gives the function that a save calls before it builds its
 * body, for the rows to send besides those on the page. Call it after the rows are filled.
 */
export function useCashSettlement(
  doc: DocumentWith<CurrencyFields & { receiveType?: Code }>,
  money: MoneyRows,
  payTypes: PayTypes,
  totals: () => MoneyTotals,
) {
  /** The rows that settled the stored order, the last first: nothing on the wire marks those of its saves. */
  let settling: ReceiptLine[] = []
  let settledBy: Code | undefined
  /** The last question about an amount that the user said no to, and is not to meet again. */
  let declined = ''

  function noteSettled() {
    settledBy = doc.form.receiveType
    declined = ''
    const { due, settled } = totals()
    const isPlain = (row: ReceiptLine) =>
      toNumber(row.receiveAmount) > 0 && !isDeposit(row) && !isOn(row.discount) && !row.remark
    settling = payTypes.isCash && due === settled ? money.rows.filter(isPlain).reverse() : []
  }
  doc.onFill(noteSettled)
  // The void before it has read the rows again.
  doc.onCopy(noteSettled)

  function questionAbout(row: ReceiptLine, left: number) {
    const [paid, rest] = [row.receiveAmount, left].map(
      (amount) => signOf(doc.form) + formatMoney(amount),
    )
    const word = money.typeName
    return payTypes.isCash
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
  }

  /**
   * Money that changed hands never changes by itself, so an order asks that has shrunk since, or is no
   * longer settled in cash. One that had grown before holds several rows of cash.
   */
  async function lowerExcess() {
    // A row that was edited is another one, and the rows are meant as they are.
    if (!settling.every((row) => money.rows.includes(row))) return
    const [latest] = settling
    for (const row of settling) {
      const { due, settled } = totals()
      const isOther = row !== latest && !sameValue(row.settleId, latest?.settleId)
      const left = payTypes.isCash ? Math.max(subtract(add(due, row.receiveAmount), settled), 0) : 0
      if (left >= toNumber(row.receiveAmount) || (isOther && !payTypes.isCash)) continue
      const question = questionAbout(row, left)
      if (question.content === declined) return
      if (!(await showModal(question))) {
        declined = question.content
        return
      }
      row.receiveAmount = left
    }
  }

  /** Corrected to another pay type with an account of its own, an order asks where its cash has gone. */
  async function followPayType() {
    const { receiveType } = doc.form
    const [latest] = settling
    if (!latest || !payTypes.isCash || sameValue(receiveType, settledBy)) return
    const accounts = async () => [await payTypes.account()]
    const [account] = (await withLoading('加载中...', () => unlessRefused(accounts()))) ?? []
    settledBy = receiveType
    const rows = settling.filter(
      (row) => money.rows.includes(row) && sameValue(row.settleId, latest.settleId),
    )
    const amount = sumBy(rows, (row) => row.receiveAmount)
    if (!account || amount === 0 || sameValue(account.settleId, latest.settleId)) return
    const sum = signOf(doc.form) + formatMoney(amount)
    const agrees = await showModal({
      content: `结算方式已改，是否将${sum}${money.typeName}款的账户改为“${account.settleName}”？`,
      confirmText: '修改',
      cancelText: '不修改',
    })
    if (agrees) for (const row of rows) Object.assign(row, account)
  }

  return async function settleCash(): Promise<ReceiptLine[]> {
    await lowerExcess()
    await followPayType()
    const { rest } = totals()
    if (!payTypes.isCash || rest <= 0) return []
    const account = await money.accountsArrived(payTypes.account())
    return [{ ...money.getReceivesItem(), ...account, receiveAmount: rest }]
  }
}
