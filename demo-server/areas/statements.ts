/** The receivables and payables lists, and the statements of account. */
import type { DebtRow, StatementLine } from '@/api/types/statement'
import { defineArea, minus, page, paged, settledOn, times } from '../core/index.ts'
import type { ListQuery, Session } from '../core/index.ts'
import { accountsOf, linesOf, totalsOf, type Account, type Side } from '../trade/statements.ts'

/** Each side has its own names for the same figures. */
const NAMES = {
  customer: {
    row: { lastPaid: 'lastReceive', charged: 'totalSale', paid: 'totalReceipt' },
    totals: { charged: 'receivableAmount', paid: 'receivedAmount' },
  },
  supplier: {
    row: { lastPaid: 'lastPay', charged: 'totalPurchase', paid: 'totalPay' },
    totals: { charged: 'payableAmount', paid: 'paidAmount' },
  },
}

/**
 * The computed keys give the figures the names of the side, so what a customer paid becomes
 * `totalReceipt` and what was paid to a supplier `totalPay`. They are spread after the party's own
 * fields and win over any of the same name.
 */
function debtRow(side: Side, account: Account): DebtRow {
  const { party, beforeDebt, currentDebt, totalDebt, lastPaid, charged, paid } = account
  const names = NAMES[side].row
  const figures = { [names.lastPaid]: lastPaid, [names.charged]: charged, [names.paid]: paid }
  return { ...party, beforeDebt, currentDebt, totalDebt, ...figures }
}

/**
 * Used by the lists and by the statistics, so both show the same sums. The total debt goes out
 * under two names.
 */
function totals(side: Side, accounts: Account[]) {
  const { beforeDebt, charged, paid, totalDebt } = totalsOf(accounts)
  const names = NAMES[side].totals
  const figures = { [names.charged]: charged, [names.paid]: paid }
  return { preUnpaidAmount: beforeDebt, ...figures, totalDebt, periodDebtAmount: totalDebt }
}

const debtList =
  (side: Side) =>
  (query: ListQuery, { company }: Session) => {
    const accounts = accountsOf(company, side, query)
    // Only sorting and paging are passed on. The filters have already been applied in
    // `accountsOf`, and the rows needn't have the fields they name.
    const { orderBy, pageNo, pageSize } = query
    const rows = accounts.map((account) => debtRow(side, account))
    // The totals are taken from all accounts, not from the rows of the page, so they stay the same
    // while paging.
    return { ...paged(rows, { orderBy, pageNo, pageSize }), ...totals(side, accounts) }
  }

const statement =
  (side: Side) =>
  (query: ListQuery, { company }: Session) => {
    const accounts = accountsOf(company, side, query)
    const documents = linesOf(company, side, accounts, query).map((line): StatementLine => {
      // Takes the raw figures and the items out of the line, so that only `own` and the amounts
      // worked out below are sent.
      const { items: _, charged, paid, refunded, rate, ...own } = line
      // A line that charges nothing is a payment and shows what was paid: 0 charged and 500 paid
      // gives 500.
      const originAmount = charged || paid
      // On a customer's return, `amount` is what was refunded, with it or later.
      const isReturn = side === 'customer' && charged < 0
      const amount = isReturn ? minus(refunded, settledOn(company, own.orderId)) : originAmount
      // Only `receivableAmount` is converted by the rate: 1000 at a rate of 1.1 gives 1100, while
      // `originAmount` stays 1000.
      return { ...own, originAmount, receivableAmount: times(originAmount, rate), amount }
    })
    // When one party is asked for, its opening debt is listed even if it is zero; across all
    // parties only those that have one are listed.
    const openings = accounts
      .filter(({ party }) => query.customerId || Number(party.preUnpaid))
      .map(({ party: { name, preUnpaid: amount, createTime } }): StatementLine => ({
        orderType: 0,
        orderType$: '期初欠款',
        orderTime: createTime,
        customerName: name,
        amount,
        originAmount: amount,
        receivableAmount: amount,
      }))
    // Reverses the order of `linesOf` and puts the openings after the documents, as the debt from
    // before them. A query for one order type leaves the openings out. Paging comes last, so they
    // count as rows too.
    return page([...documents.toReversed(), ...(query.orderType ? [] : openings)], query)
  }

/**
 * Gives the totals of the matching list without building its rows.
 */
const statistics =
  (side: Side) =>
  (query: ListQuery, { company }: Session) =>
    totals(side, accountsOf(company, side, query))

export default defineArea({
  routes: {
    'POST /customer/listForFinanceReceivable': debtList('customer'),
    'POST /customer/listForFinancePayable': debtList('supplier'),
    'POST /finance/customerAccount/list': statement('customer'),
    'POST /finance/supplierAccount/list': statement('supplier'),
    'POST /finance/customer/statistics': statistics('customer'),
    'POST /finance/supplier/statistics': statistics('supplier'),
  },

  rights: [
    { module: 'financeModule', group: 'receivable', name: '应收款', actions: ['detail'] },
    { module: 'financeModule', group: 'payable', name: '应付款', actions: ['detail'] },
  ],
  // prettier-ignore
  menus: [
    { module: 'financeModule', name: '应收款', icon: 'balance-list-o', route: '/sub-finance/receivables', needs: 'receivable.detail' },
    { module: 'financeModule', name: '应付款', icon: 'balance-pay', route: '/sub-finance/payables', needs: 'payable.detail' },
    { module: 'financeModule', name: '客户对账', icon: 'bill-o', route: '/sub-finance/customerAccount', needs: 'receivable.detail' },
    { module: 'financeModule', name: '供应商对账', icon: 'description-o', route: '/sub-finance/supplierAccount', needs: 'payable.detail' },
  ],
})
