/** What each salesman or maker of documents has sold and collected, and the receipts behind it. */
import type { Id, Numeric } from '@/common/values'
import { defineArea, minus, page, plus, same, select, Status, sum, times } from '../core/index.ts'
import type { Company, ListQuery, Session } from '../core/index.ts'
import { reportMenus, salesAmong, soldLines } from '../trade/reports.ts'
import { receipts } from './receipts.ts'
import { saleComplaints } from './saleComplaints.ts'
import { employees } from './staff.ts'

/**
 * Reports sales, refunds, discounts, complaints and collected money per employee, and lists the
 * receipts behind them. Sold lines, confirmed receipts and confirmed complaints are fetched once
 * for the query, then matched to each employee through the salesman or the creator of the
 * document. Both routes read receipts through `receiptsOf`, so money paid out is negative in the
 * list and in the totals. Receipt types not named here are captioned as plain receipts.
 */
const SOURCES: Record<string, string> = { 1: '销售单', 4: '销售退货单' }

/** Money paid back to a customer counts against what was collected. */
const receiptsOf = (company: Company, query: ListQuery) =>
  receipts.select(company, { ...query, status: Status.confirmed }).map((receipt) => ({
    ...receipt,
    orderType$: SOURCES[receipt.orderType ?? ''] ?? '收款单',
    receiveAmount: times(receipt.receiveAmount, receipt.flowType === 'OUT' ? -1 : 1),
    taxAmount: plus(receipt.taxAmount),
    usePrereceiveAmount: plus(receipt.usePrereceiveAmount),
  }))

/**
 * `status` and `selectType` are split off because they concern the employees; the rest of the
 * query selects documents.
 */
function performance({ status, selectType, ...query }: ListQuery, { company }: Session) {
  // Type 2 credits whoever created the document, any other the salesman. The choice sets both the
  // field that is matched and the names of the fields in the row.
  const [idField, nameField] = same(selectType, 2)
    ? (['creatorId', 'creatorName'] as const)
    : (['salesman', 'salesmanName'] as const)
  const lines = soldLines(company, query)
  const sales = salesAmong(lines)
  const collected = receiptsOf(company, query)
  const complaints = saleComplaints.select(company, { ...query, status: Status.confirmed })

  const rows = employees.rows(company).flatMap(({ id, name, ...employee }) => {
    const isOwn = (row: { salesman?: Id; creatorId?: Id }) => same(row[idField], id)
    const own = <Row extends { salesman?: Id; creatorId?: Id }>(
      all: Row[],
      valueOf: (row: Row) => Numeric,
    ) => sum(all.filter(isOwn), valueOf)
    // Employees without a document in the selection get no row at all, rather than a row of zeros.
    if (![...lines, ...collected, ...complaints].some(isOwn)) return []
    const salePrice = own(sales, (line) => line.totalPrice)
    // Summed over all lines, whereas `salePrice` takes only those from `salesAmong`. The refund is
    // the difference: 1000 sold and 850 net gives 150.
    const netSales = own(lines, (line) => line.totalPrice)
    const isEmployed = same(employee.status, 1)
    return {
      [idField]: id,
      [nameField]: name,
      status: isEmployed ? 1 : 2,
      status$: isEmployed ? '在职' : '离职',
      salePrice,
      refundPrice: minus(salePrice, netSales),
      netSales,
      saleDiscount: own(lines, (line) => line.profitReducePrice),
      discount: own(collected, (receipt) => receipt.discount),
      complaint: own(complaints, (complaint) => complaint.preferential),
      deposit: own(collected, (receipt) =>
        Number(receipt.isPrereceive) ? receipt.receiveAmount : 0,
      ),
      hedgingAmount: own(collected, (receipt) => receipt.usePrereceiveAmount),
      receiveAmount: own(collected, (receipt) => receipt.receiveAmount),
    }
  })
  // Filtered only now, because the 1 or 2 asked for is the status worked out for the row, not the
  // one stored on the employee.
  return page(select(rows, { status }), query)
}

export default defineArea({
  routes: {
    'POST /stat/performance/list': performance,
    'POST /stat/receive/list': (query: ListQuery, { company }) =>
      page(receiptsOf(company, query), query),
  },
  menus: reportMenus(40, [
    ['职员业绩报表', 'manager-o', '/sub-reportModule/pages/performanceList'],
    ['收款明细', 'bill-o', '/sub-reportModule/pages/receiveList'],
  ]),
})
