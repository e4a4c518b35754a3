import { proxyRefs, ref, shallowRef } from 'vue'
import type { DocumentHeader, ReceiptLine } from '@/api/types/document'
import { createTurns, useWriteGuard } from '@/common/async'
import { toNumber } from '@/common/decimal'
import { unlessRefused } from '@/common/request'
import { formatTime } from '@/common/util'
import { copyOf, hasId, isOn, sameValue } from '@/common/values'
import { showModal, withLoading } from '@/platform/dialogs'
import { loggedInSalesman } from '../header/defaults'
import { useAccountItems, useEmployees, useSettleAccounts } from '../header/references'
import type { DocumentWith } from '../lifecycle/types'
import type { PayTypes } from './usePayTypes'

export const AccountItemCode = {
  receipt: 9002,
  payment: 9003,
  customerRefund: 9004,
  supplierRefund: 9005,
  deposit: 9007,
  purchaseDeposit: 9008,
  electroplating: 9009,
  freight: 9011,
}

export const isDeposit = ({ accountCode }: ReceiptLine) =>
  [AccountItemCode.deposit, AccountItemCode.purchaseDeposit].some((code) =>
    sameValue(accountCode, code),
  )

/** A negative amount cannot be typed, but a stored one counts in the totals and has to go back. */
export const hasAmount = (row: ReceiptLine) => toNumber(row.receiveAmount) !== 0

export const hasMoney = (row: ReceiptLine) => hasAmount(row) || toNumber(row.discount) !== 0

/** The rows after the popup: one without money is dropped, and a new deposit stands first. */
export function withRow(rows: ReceiptLine[], row: ReceiptLine, index: number, deposit = false) {
  const kept = hasMoney(row) ? [row] : []
  if (index >= 0) return rows.flatMap((old, position) => (position === index ? kept : [old]))
  return deposit ? [...kept, ...rows] : [...rows, ...kept]
}

export interface MoneyRowOptions {
  /** "收" for money received, "付" for money paid: it forms the captions. */
  typeName?: '收' | '付'
  /** The account item of a new row. */
  accountCode?: number
  /** The popup has no discount field. */
  noDiscount?: boolean
  /** Reshapes a new row, where the document's rows have other fields than the usual ones. */
  newRow?(usual: ReceiptLine): ReceiptLine
  /** Gives a new row the settlement account of the document's pay type. */
  payTypes?: PayTypes
  /** Who takes the money of a new row; the logged-in employee unless this names someone. */
  salesman?(): Pick<DocumentHeader, 'salesman' | 'salesmanName'>
}

/** For a return: money that goes back has no discount, and names its account item by id alone. */
export const refundRows = {
  noDiscount: true,
  newRow: ({ discount: _discount, accountCode: _code, ...row }) => row,
} satisfies MoneyRowOptions

/**
 * Receipts or payments. Payments too are held as `receiveAmount` and `receiveTime`; see
 * `rowsOfPayments` and `paymentsOfRows`. The page fills `rows` from its record.
 */
export function useMoneyRows(doc: DocumentWith, options: MoneyRowOptions = {}) {
  const { typeName = '收', accountCode = AccountItemCode.receipt, payTypes } = options
  const rows = ref<ReceiptLine[]>([])
  const settleList = useSettleAccounts(doc)
  const accountItems = useAccountItems(doc)
  const show = ref(false)
  const openings = createTurns()
  const { guard } = useWriteGuard()
  const draft = shallowRef({ row: {} as ReceiptLine, index: -1, deposit: false })

  function getReceivesItem(code = accountCode): ReceiptLine {
    const account = settleList.value.find(({ first }) => isOn(first))
    const item = accountItems.value.find((one) => sameValue(one.code, code))
    const named = options.salesman?.()
    const { salesman, salesmanName } = named && hasId(named.salesman) ? named : loggedInSalesman()
    const row = {
      id: '',
      settleId: account?.id ?? '',
      settleName: account?.name ?? '',
      accountCode: item?.code ?? '',
      accountId: item?.id ?? '',
      salesman,
      salesmanName,
      receiveAmount: '',
      discount: '',
      receiveTime: formatTime(undefined, 2),
    }
    return options.newRow?.(row) ?? row
  }

  /**
   * Lets the user wait until a new row can have its account, and gives the pay type's own. Fails without
   * the lists, since the row would be booked to none.
   */
  const accountsArrived = <Account>(ofPayType?: Promise<Account>) =>
    withLoading('加载中...', async () => {
      const lists = [useSettleAccounts.required(doc), useAccountItems.required(doc)]
      const [account] = await Promise.all([ofPayType, ...lists])
      return account
    })

  const accountOfPayType = async () => [await payTypes?.account()]

  /** The row that settles a cash order with its save, on the account of the pay type. */
  async function cashForRest(rest: number): Promise<ReceiptLine[]> {
    if (!payTypes?.isCash || rest <= 0) return []
    const account = await accountsArrived(payTypes.account())
    return [{ ...getReceivesItem(), ...account, receiveAmount: rest }]
  }

  /** Opens the popup on a new row. */
  const addReceives = guard(async (deposit: boolean = false) => {
    if (doc.readOnly) return
    const isLatest = openings.take()
    // Without an answer for the pay type, the money would go to another account.
    const account = (await accountsArrived(unlessRefused(accountOfPayType())))?.[0]
    // Meanwhile the user may have opened another row, which would then be booked as a new one.
    if (!isLatest() || doc.readOnly) return
    const row = { ...getReceivesItem(deposit ? AccountItemCode.deposit : accountCode), ...account }
    draft.value = { row, index: -1, deposit }
    show.value = true
  })

  function edit(index: number) {
    const row = rows.value[index]
    if (doc.readOnly || !row) return
    openings.cancel()
    draft.value = { row: copyOf(row), index, deposit: false }
    show.value = true
  }

  function savereceives(row: ReceiptLine) {
    if (!show.value) return
    rows.value = withRow(rows.value, row, draft.value.index, draft.value.deposit)
    show.value = false
  }

  async function delReceive(index: number) {
    const row = rows.value[index]
    const content = `是否要删除该${typeName}款项，删除后无法恢复！`
    if (doc.readOnly || !(await showModal({ title: '删除提示', content }))) return
    rows.value = rows.value.filter((other) => other !== row)
  }

  doc.onCopy(() => rows.value.forEach((row) => Object.assign(row, { id: '', number: '' })))

  return proxyRefs({
    typeName,
    noDiscount: options.noDiscount,
    rows,
    show,
    draft,
    settleList,
    salesmanList: useEmployees(doc),
    accountsArrived,
    cashForRest,
    getReceivesItem,
    addReceives,
    edit,
    savereceives,
    delReceive,
  })
}

export type MoneyRows = ReturnType<typeof useMoneyRows>
