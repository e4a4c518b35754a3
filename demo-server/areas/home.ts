/** The home pages' figures, derived from the confirmed documents, and what their scanner reaches. */
import dayjs from 'dayjs'
import type { BusinessState, StatisticsQuery } from '@/api/home'
import type { Id } from '@/common/values'
import { balanceOf, chargedBy, debtOf, defineArea, groupBy } from '../core/index.ts'
import { ledgerOf, paidBy, refuse, same, sum, type Company } from '../core/index.ts'
import { salesAmong, soldLines } from '../trade/reports.ts'
import { customers } from './partners.ts'

const RANKED = 5
/** For each `timeType`, how many days ago the range starts and ends. */
const RANGES: Record<number, number[]> = { 1: [0, 0], 2: [1, 1], 3: [6, 0], 4: [29, 0] }

/**
 * Turns the pair of day offsets into two calendar dates, both included. A `timeType` of 3 gives
 * [6, 0], so the range runs from six days ago to today, seven days in all. A type that is not in
 * `RANGES` is refused.
 */
function periodOf({ timeType }: StatisticsQuery) {
  const [startTime = '', endTime = ''] = (RANGES[timeType] ?? refuse('时间范围有误')).map((days) =>
    dayjs().subtract(days, 'day').format('YYYY-MM-DD'),
  )
  return { startTime, endTime }
}

/**
 * Sums one side of the ledger over the period. Days are compared as `YYYY-MM-DD` strings, whose
 * alphabetical order is also their order in time, so the time of day has to be cut off first or
 * entries of the last day would fall outside. Entries marked `outsideTrade` stay out of these
 * figures.
 */
function turnover(company: Company, side: 'customer' | 'supplier', query: StatisticsQuery) {
  const { startTime, endTime } = periodOf(query)
  const entries = ledgerOf(company).filter((entry) => {
    const day = entry.orderTime.slice(0, 10)
    return entry.side === side && !entry.outsideTrade && day >= startTime && day <= endTime
  })
  // Entries that charge nothing, such as plain payments, add to `paid` but not to `count`. A
  // negative balance, where more was paid than charged, is shown as 0 owed.
  return {
    count: entries.filter(({ charged }) => Number(charged) > 0).length,
    charged: chargedBy(entries),
    paid: paidBy(entries),
    owed: Math.max(0, balanceOf(entries)),
  }
}

/**
 * Zero rows go before the ranking, so the result may have fewer than five rows or none. The filter
 * also makes a new array, so the sort leaves the caller's rows in their order.
 */
const greatest = <Row>(rows: Row[], valueOf: (row: Row) => number) =>
  rows
    .filter((row) => valueOf(row) !== 0)
    .sort((a, b) => valueOf(b) - valueOf(a))
    .slice(0, RANKED)

export default defineArea({
  routes: {
    'GET /app/statistics/state': (query: StatisticsQuery, { company }): BusinessState => {
      const sales = turnover(company, 'customer', query)
      const purchases = turnover(company, 'supplier', query)
      return {
        orderCount: sales.count,
        receivableAmount: sales.charged,
        receivedAmount: sales.paid,
        unreceivedAmount: sales.owed,
        purchaseCount: purchases.count,
        payableAmount: purchases.charged,
        paidAmount: purchases.paid,
        unpaidAmount: purchases.owed,
      }
    },
    'GET /app/statistics/productSale': (query: StatisticsQuery, { company }) => {
      const lines = salesAmong(soldLines(company, periodOf(query)))
      // A line without a stock count, or with 0, is counted by its `totalCount` instead.
      const products = groupBy(lines, (line) => line.productId).map((alike) => ({
        productName: alike[0].productName,
        totalCount: sum(alike, (line) => line.stockCount || line.totalCount),
      }))
      return greatest(products, (product) => product.totalCount)
    },
    'GET /app/statistics/debt': (_, { company }) => {
      // Debts are taken as they stand now; the requested period plays no part here.
      const debts = customers.rows(company).map((customer) => ({
        customerName: customer.name,
        debtAmount: debtOf(company, customer),
      }))
      return greatest(debts, (debt) => debt.debtAmount)
    },
    // The demo has no release notes.
    'POST /bsm/systemUpgradeRecord/detail': () => null,
    'POST /scanLogin': ({ userId }: { userId: Id }, { user }) =>
      same(userId, user.id) || refuse('授权失败'),
  },

  menus: [
    {
      // The workshop's home shows no functions at all without this module.
      module: 'productionModule',
      needs: 'nothing',
      name: '扫码查询',
      icon: 'scan',
      route: '/pages/tabbar/home/scanResult',
      order: 90,
    },
  ],
  rights: [
    { module: 'reportModule', group: 'salesSlip', name: '销售统计', actions: ['detail'] },
    { module: 'reportModule', group: 'purchaseSlip', name: '采购统计', actions: ['detail'] },
  ],
})
