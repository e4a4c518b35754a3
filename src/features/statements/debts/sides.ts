/** What tells the receivables list from the payables list. */
import { $api } from '@/api'
import type { DebtFigures, Partner } from '@/api/types/partner'
import type { DebtRow } from '@/api/types/statement'
import { CUSTOMER_PICKER, SUPPLIER_PICKER } from '@/common/contracts/partners'
import { groupTypes } from '@/common/groupTypes'
import { getFunction } from '@/common/rights'
import { signOf } from '@/common/texts'
import type { Numeric } from '@/common/values'
import type { Side } from '../side'

/** A cell of the summary: its switch's key and caption, its own caption, and its field. */
type Total = [key: string, setting: string, label: string, field: keyof DebtFigures | 'total']

/** A figure of a row. Its switch has the figure's caption, without the colon. */
type RowFigure = [
  key: string,
  label: string,
  field: Exclude<keyof DebtRow, keyof Partner> | 'totalDebt',
]

/**
 * The differences between the sides, held as data: `useDebtList` and `useDisplaySettings` read
 * these members and never ask which side they have.
 */
export interface DebtSide {
  title: string
  placeholder: string
  picker: { text: string; page: string }
  /**
   * Typed after the receivables entry, so the payables entry must accept the same query and return
   * the same shape.
   */
  entry: typeof $api.customer.listForFinanceReceivable
  fields: Record<string, true>
  /**
   * Asked at each load of the list, not once when the page opens. A refusal shows a message and
   * clears the list.
   */
  mayView(): boolean
  /**
   * Sent as `type` when the groups for the filter are loaded.
   */
  groupType: string
  /**
   * False leaves out the salesman menu and keeps the employees from being loaded.
   */
  hasSalesmen: boolean
  /** Caption → field. */
  sortKeys: Record<string, string>
  /** The caption of `filterType` "3". */
  turnoverFilter: string
  /**
   * The keys must differ between the sides, or saving one list's switches or filter would
   * overwrite the other's. Only the export format is shared.
   */
  storageKeys: { switches: string; filterType: string }
  showsZerosAtFirst: boolean
  /**
   * The keys of `totals`, `contactSwitches` and `figures` end up in one record of switches, so
   * they must be unique across all three. That is why the total uses "totalDebtAll" beside the
   * figure "totalDebt", although both read `totalDebt`.
   */
  totals: Total[]
  /**
   * These have a switch caption only, with no field or label of their own. In the popup they stand
   * between the totals and the figures.
   */
  contactSwitches: { telephone: string; groupName: string }
  /**
   * One field may appear twice under different keys. For customers "totalSale" and "totalSale2"
   * both read `totalSale`, captioned 营业额 and 本期应收, and each can be switched off by itself.
   */
  figures: RowFigure[]
  /**
   * Gets the row as well as the value, because the customers' sign depends on the row.
   */
  amount(value: Numeric, row: DebtRow): { value: Numeric; sign: string }
  statementPage: string
  settle: { text: string; page: string }
  /**
   * The party's names can differ between the two exports of a side: the supplier list sends
   * `customerId`, the supplier statements send `supplierId`.
   */
  exports: Record<'list' | 'statements', DebtExport>
}

/**
 * `debtExport` turns this and a list query into a request. The title also goes into the file name,
 * between the company's name and the last day of the period.
 */
export interface DebtExport {
  title: string
  exportTypeE: number
  /** The names under which the party's id and name go. */
  party: [id: string, name: string]
}

const customer: DebtSide = {
  title: '应收款',
  placeholder: '请输入客户名',
  picker: { text: '选择客户', page: CUSTOMER_PICKER },
  entry: $api.customer.listForFinanceReceivable,
  fields: { isAllReceive: true },
  // Being a function, it looks the right up when asked, not when this module loads.
  mayView: () => getFunction('detail', 'financeModule', 'receivable'),
  groupType: String(groupTypes.customer),
  hasSalesmen: true,
  sortKeys: {
    客户名称: 'name',
    初始欠款: 'preUnpaid',
    累计欠款: 'totalDebt',
    本期应收: 'totalSale',
    本期已收: 'totalReceipt',
    上期欠款: 'beforeDebt',
    本期欠款: 'currentDebt',
  },
  turnoverFilter: '本期应收不为0',
  storageKeys: { switches: 'settingReceive', filterType: 'filterReceiveType' },
  showsZerosAtFirst: false,
  totals: [
    ['totalCustomers', '总客户数', '客户数', 'total'],
    ['preUnpaidAmount', '总未收', '未收', 'preUnpaidAmount'],
    ['receivableAmount', '总应收', '应收', 'receivableAmount'],
    ['receivedAmount', '总已收', '已收', 'receivedAmount'],
    ['totalDebtAll', '总欠款', '欠款', 'totalDebt'],
  ],
  contactSwitches: { telephone: '客户联系方式', groupName: '客户分组' },
  figures: [
    ['lastReceive', '最近来款：', 'lastReceive'],
    ['totalSale', '营业额：', 'totalSale'],
    ['beforeDebt', '上期欠款：', 'beforeDebt'],
    ['totalSale2', '本期应收：', 'totalSale'],
    ['currentDebt', '本期欠款：', 'currentDebt'],
    ['totalDebt', '累计欠款：', 'totalDebt'],
  ],
  // A null, undefined or otherwise falsy value becomes 0, and the sign follows the row's currency.
  amount: (value, row) => ({ value: value || 0, sign: signOf(row) }),
  statementPage: '/sub-finance/customerAccount',
  settle: { text: '收款', page: '/sub-finance/financedetail' },
  exports: {
    list: { title: '应收款列表', exportTypeE: 100, party: ['customerId', 'customerName'] },
    statements: { title: '客户对账单', exportTypeE: 101, party: ['customerId', 'customerName'] },
  },
}

/** Its sort "客户名称" and its switch "总已收" are worded as for customers, and meant so. */
const supplier: DebtSide = {
  title: '应付款',
  placeholder: '请输入供应商名称',
  picker: { text: '选择供应商', page: SUPPLIER_PICKER },
  entry: $api.customer.listForFinancePayable,
  fields: { isAllPay: true },
  // The payables have no right of their own.
  mayView: () => true,
  groupType: String(groupTypes.supplier),
  hasSalesmen: false,
  sortKeys: {
    客户名称: 'name',
    初始欠款: 'preUnpaid',
    累计欠款: 'totalDebt',
    上期欠款: 'beforeDebt',
    本期应付: 'totalPurchase',
    本期已付: 'totalPay',
    本期欠款: 'currentDebt',
  },
  turnoverFilter: '本期应付不为0',
  storageKeys: { switches: 'settingPay', filterType: 'filterPayType' },
  showsZerosAtFirst: true,
  totals: [
    ['totalCustomers', '总供应商数', '供应商数', 'total'],
    ['preUnpaidAmount', '总未付', '未付', 'preUnpaidAmount'],
    ['payableAmount', '总应付', '应付', 'payableAmount'],
    ['paidAmount', '总已收', '已付', 'paidAmount'],
    ['totalDebtAll', '总欠款', '欠款', 'totalDebt'],
  ],
  contactSwitches: { telephone: '供应商联系方式', groupName: '供应商分组' },
  figures: [
    ['lastPay', '最近付款：', 'lastPay'],
    ['totalPurchase', '采购额：', 'totalPurchase'],
    ['beforeDebt', '上期欠款：', 'beforeDebt'],
    ['totalPurchase2', '本期应付：', 'totalPurchase'],
    ['currentDebt', '本期欠款：', 'currentDebt'],
    ['totalDebt', '累计欠款：', 'totalDebt'],
  ],
  // The value passes through as it is, without the customers' fallback to 0, and the sign is the
  // same for every row.
  amount: (value) => ({ value, sign: '¥' }),
  statementPage: '/sub-finance/supplierAccount',
  settle: { text: '付款', page: '/sub-finance/paymentDetail' },
  exports: {
    list: { title: '应付款列表', exportTypeE: 200, party: ['customerId', 'customerName'] },
    statements: { title: '供应商对账单', exportTypeE: 201, party: ['supplierId', 'supplierName'] },
  },
}

/**
 * `Record<Side, …>` makes the type check fail if a side is added without its description.
 */
export const debtSides: Record<Side, DebtSide> = { customer, supplier }
