/** The four views of the profit report: their entries, filters, sorts and cards. */
import { $api } from '@/api'
import type { ProfitRow } from '@/api/types/report'
import { documentPage, editionOfStyle } from '@/common/documentRouter'
import type { ListQuery } from '@/common/request'
import { session } from '@/common/session'
import { joinWith } from '@/common/texts'
import { sameValue } from '@/common/values'
import { sortRules, widenPeriod } from '@/lists'
import { navigateTo } from '@/platform/navigation'
import { countsPieces, fact, inRed, money, soldQuantity, type Line } from '../shared/figures'

/**
 * `rows` and `totals` take their types from the first view's endpoints, so those of the other
 * views must accept and return the same. `sorts` maps a label to a field and a rule, joined by
 * `#`.
 */
interface View {
  title: string
  rows: typeof $api.employeeCommission.profit1
  totals: typeof $api.employeeCommission.profitTotal1
  filters: ('employee' | 'customer' | 'goods')[]
  sorts: Record<string, string>
  card(row: ProfitRow): { title?: string; aside?: string; lines: Line[] }
}

const api = $api.employeeCommission

/**
 * Rule 1 is 正序 and 2 is 倒序. `profitQuery` has `sortRules` turn such a value into the form that is
 * sent.
 */
const byOrders = { 单数正序: 'saleCount#1', 单数倒序: 'saleCount#2' }
const byAmount = { 总金额正序: 'totalPrice#1', 总金额倒序: 'totalPrice#2' }
const bySums = {
  ...byAmount,
  总成本正序: 'totalCostPrice#1',
  总成本倒序: 'totalCostPrice#2',
  总利润正序: 'totalProfitPrice#1',
  总利润倒序: 'totalProfitPrice#2',
}
const lineSorts = {
  数量正序: 'totalCount#1',
  数量倒序: 'totalCount#2',
  ...byAmount,
  产品成本正序: 'costPrice#1',
  产品成本倒序: 'costPrice#2',
  利润正序: 'profitPrice#1',
  利润倒序: 'profitPrice#2',
}

/** Cost mode 1, also that of a company without one, spreads discount and freight over the lines. */
export const spreadsCosts = () => (Number(session.companyObj.saleCostPriceType) || 1) === 1

export const isReturn = (row: ProfitRow) => sameValue(row.type, -1)

/** A line opens its document in the edition that it was made in. */
export function documentOf(row: ProfitRow) {
  // Only the types -1 and 1 have a document; any other leaves `kind` false. The path can be
  // missing even then, as for a sale without a style.
  const kind = isReturn(row) ? 'saleRefundOrder' : sameValue(row.type, 1) && 'saleOrder'
  return kind ? documentPage(kind, editionOfStyle(row.styleType)) : undefined
}

/**
 * `orderBy` is taken out and put back as rules: `totalPrice#2` becomes `[{ field: 'totalPrice',
 * rule: '2' }]`, and with no order chosen it stays undefined.
 */
export const profitQuery = ({ orderBy, ...query }: ListQuery): ListQuery => ({
  ...widenPeriod(query),
  orderBy: sortRules(orderBy),
})

/**
 * The spec is added only in the editions that do not count pieces.
 */
const goodsOf = (row: ProfitRow) =>
  joinWith('-', row.productName, row.colorName, !countsPieces() && row.specName)

const sumLines = (row: ProfitRow): Line[] => [
  [fact('单数：', row.saleCount), money('总金额：', row.totalPrice)],
  [money('总成本：', row.totalCostPrice), inRed(money('总利润：', row.totalProfitPrice))],
]

/**
 * Gives false outside cost mode 1. The discount is an argument because its field differs:
 * `profitReducePrice` on a single line, `totalProfitReducePrice` on a product. A missing amount
 * becomes 0, since `money` would otherwise show the sign alone.
 */
const spreadLine = (discount: ProfitRow['freight'], { freight }: ProfitRow): Line =>
  spreadsCosts() && [money('优惠：', discount ?? 0), money('运费：', freight ?? 0)]

/**
 * The card of a single sold or returned line. Missing costs and profit are shown as 0, whereas a
 * missing unit price or amount keeps the bare sign. The false before the profit leaves the left
 * side empty, so that the profit stands in the right-hand column.
 */
function lineCard(row: ProfitRow) {
  const path = documentOf(row)
  // Without a document there is no `run`, so nothing navigates to an undefined path.
  const run = path ? () => navigateTo(path, { id: row.orderId }) : undefined
  const lines: Line[] = [
    [{ value: row.orderNo, run }, { value: row.storeName }],
    [fact('商品：', goodsOf(row)), soldQuantity(row, countsPieces())],
    [money('销售单价：', row.unitPrice), money('金额：', row.totalPrice)],
    [money('成本价：', row.costUnitPrice ?? 0), money('商品成本：', row.costPrice ?? 0)],
    spreadLine(row.profitReducePrice, row),
    [false, inRed(money('利润：', row.profitPrice ?? 0))],
    fact('下单时间：', row.orderTime),
  ]
  return { title: row.customerName, aside: row.employeeName, lines }
}

/**
 * The tuple type promises at least one view, so `views[0]` is a `View` even where the compiler
 * checks indexed access.
 */
export const views: [View, ...View[]] = [
  {
    title: '业务员利润',
    rows: api.profit1,
    totals: api.profitTotal1,
    filters: ['employee'],
    sorts: { ...byOrders, ...bySums },
    // The fallback keeps the word "undefined" out of the title when the row has no name.
    card: (row) => ({ title: `业务员：${row.employeeName ?? ''}`, lines: sumLines(row) }),
  },
  {
    title: '客户利润',
    rows: api.profit2,
    totals: api.profitTotal2,
    filters: ['customer'],
    sorts: { ...byOrders, ...bySums },
    card: (row) => ({ title: `客户：${row.customerName ?? ''}`, lines: sumLines(row) }),
  },
  {
    title: '商品利润',
    rows: api.profit3,
    totals: api.profitTotal3,
    filters: ['goods'],
    sorts: bySums,
    card: (row) => ({
      title: `商品：${goodsOf(row)}`,
      lines: [...sumLines(row), spreadLine(row.totalProfitReducePrice, row)],
    }),
  },
  {
    title: '利润单项',
    rows: api.profit4,
    totals: api.profitTotal4,
    filters: ['employee', 'customer', 'goods'],
    sorts: lineSorts,
    card: lineCard,
  },
]
