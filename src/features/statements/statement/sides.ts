/** What tells a customer's statement from a supplier's. */
import { $api } from '@/api'
import type { StatementLine, StatementTotals } from '@/api/types/statement'
import type { DocumentKey } from '@/common/documentRouter'
import type { ApiResponse } from '@/common/request'
import { signOf } from '@/common/texts'
import { toPlus } from '@/common/util'
import type { Id } from '@/common/values'
import type { Amount, Fact } from '@/lists'
import { debtFlags, type FlagName as ListFlag } from '@/store/flags'
import type { Side } from '../side'

export const OPENING_COLOUR = '#63de9c'

export type FlagName = 'isIncludeCash' | 'isIncludeDeposit'

/**
 * The statement's hook and `openLineDocument` read what differs from this record, so neither has
 * to compare the side's name.
 */
export interface StatementSide {
  title: string
  /** "客户" or "供应商". */
  party: string
  /**
   * The endpoint itself is kept, not a call of it, because the party's lookup field needs its
   * `url`.
   */
  candidates: typeof $api.customer.dropdownList | typeof $api.supplier.dropdownList
  lines: typeof $api.finance.listForCustomerAccount
  statistics: typeof $api.finance.customerStatistics
  update(body: { id: Id; preUnpaid: string }): Promise<ApiResponse>
  /** The filter's choices of `orderType`. */
  types: Record<string, string>
  /**
   * Captions by flag. The keys present decide which tick boxes the filter gets, and without
   * `isIncludeDeposit` that field of the query stays undefined.
   */
  flags: Partial<Record<FlagName, string>>
  /**
   * When false, the flags start ticked and are neither read from the phone's storage nor written
   * to it.
   */
  storesFlags: boolean
  /** The totals take the sign of the party's currency. */
  hasCurrencies: boolean
  totals: [label: string, field: keyof StatementTotals][]
  colourOf(line: StatementLine): string | undefined
  amountOf(line: StatementLine): Amount
  /** What a line tells beside its amount. */
  factsOf(line: StatementLine, isAllParties: boolean): Fact[]
  /** The document router's key for each `orderType`. */
  documents: Partial<Record<number, DocumentKey>>
  /** A tap on a line of another kind tells its kind and number. */
  namesOtherKinds: boolean
  settle: { text: string; page: string }
  /** Raised when one of its documents has changed. */
  listFlags: readonly ListFlag[]
}

/**
 * Keyed by the caption in `orderType$`, not by the number, so a caption spelt otherwise gets no
 * colour.
 */
const CUSTOMER_COLOURS: Partial<Record<string, string>> = {
  期初欠款: OPENING_COLOUR,
  销售单: '#0da3de',
  收款单: '#FCBF4C',
  销售退货单: '#EC808D',
  采购单: '#2DAAFA',
  入库单: '#FFA447',
}

/**
 * `Number` lets 4 and '4' both count as a return, and a missing type becomes NaN, which matches
 * nothing.
 */
const isSaleReturn = (line: StatementLine) => Number(line.orderType) === 4

const customer: StatementSide = {
  title: '客户对账',
  party: '客户',
  candidates: $api.customer.dropdownList,
  lines: $api.finance.listForCustomerAccount,
  statistics: $api.finance.customerStatistics,
  update: $api.customer.update.post,
  types: { 所有: '', 销售单: '1', 销售退货单: '4', 收款单: '9' },
  flags: { isIncludeCash: '包含现金', isIncludeDeposit: '包含订金' },
  storesFlags: true,
  hasCurrencies: true,
  totals: [
    ['本期应收：', 'receivableAmount'],
    ['本期已收：', 'receivedAmount'],
    ['上期欠款：', 'preUnpaidAmount'],
    ['累计欠款：', 'periodDebtAmount'],
  ],
  colourOf: (line) => CUSTOMER_COLOURS[line.orderType$ ?? ''],
  // Only a return loses its minus: an `originAmount` of -80 shows as 80 under 退货总额, while other
  // kinds keep the sign they came with. Kinds outside the three named are labelled 金额.
  amountOf: (line) => ({
    label:
      { 1: '订单总额：', 9: '收款金额：', 4: '退货总额：' }[Number(line.orderType)] ?? '金额：',
    value: isSaleReturn(line) ? toPlus(line.originAmount) : line.originAmount,
    sign: signOf(line),
  }),
  // Both facts are conditional, so an ordinary line in the statement of a single customer has
  // none.
  factsOf: (line, isAllParties) => [
    ...(isAllParties ? [{ label: '本币金额：', value: line.receivableAmount, money: true }] : []),
    ...(isSaleReturn(line) ? [{ label: '已退：', value: toPlus(line.amount), money: '' }] : []),
  ],
  documents: { 1: 'saleOrder', 4: 'saleRefundOrder', 9: 'receiveOrder' },
  namesOtherKinds: true,
  settle: { text: '收款', page: '/sub-finance/financedetail' },
  listFlags: debtFlags.customer,
}

const supplier: StatementSide = {
  title: '供应商对账',
  party: '供应商',
  candidates: $api.supplier.dropdownList,
  lines: $api.finance.listForSupplierAccount,
  statistics: $api.finance.supplierStatistics,
  update: $api.supplier.update.post,
  types: { 所有: '', 采购单: '13', 采购退货单: '16', 付款单: '14' },
  flags: { isIncludeCash: '包含现金' },
  storesFlags: false,
  hasCurrencies: false,
  totals: [
    ['本期已付：', 'paidAmount'],
    ['本期应付：', 'payableAmount'],
    ['上期未付：', 'preUnpaidAmount'],
    ['累计欠款：', 'periodDebtAmount'],
  ],
  // Keyed by number, unlike the customer's colours. An opening debt, type 0, is not listed and
  // gets none.
  colourOf: (line) => ({ 13: '#2DAAFA', 14: '#FCBF4C', 16: '#EC808D' })[Number(line.orderType)],
  // An amount of -300 shows as 300 for type 13 but stays -300 for type 0. A payment, type 14, has
  // no label of its own and takes 金额.
  amountOf: (line) => ({
    label: { 16: '退货总额：', 13: '采购总额：' }[Number(line.orderType)] ?? '金额：',
    // An opening debt below 0 was paid ahead.
    value: Number(line.orderType) === 0 ? line.amount : toPlus(line.amount),
    sign: '¥',
  }),
  factsOf: () => [],
  documents: { 13: 'purchaseOrder', 16: 'purchaseRefundOrder', 14: 'payOrder' },
  namesOtherKinds: false,
  settle: { text: '付款', page: '/sub-finance/paymentDetail' },
  listFlags: debtFlags.supplier,
}

/**
 * The `Record` makes the compiler demand an entry here for each member of `Side`.
 */
export const statementSides: Record<Side, StatementSide> = { customer, supplier }
