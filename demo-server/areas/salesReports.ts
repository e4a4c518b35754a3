/** The reports that are made of sold lines: by product, by line, profit and commission. */
import { defineArea, groupBy, minus, page, paged, select, Status, sum } from '../core/index.ts'
import type { Company, ListQuery, Routes, Session } from '../core/index.ts'
import {
  commissionOn,
  LATEST_FIRST,
  per,
  percent,
  reportMenus,
  salesAmong,
} from '../trade/reports.ts'
import { soldLines, sorting, sumsOf, type SoldLine } from '../trade/reports.ts'
import { figuresOf, lotsOf } from '../trade/stockSearch.ts'
import { saleOrders } from './saleOrders.ts'

/**
 * Answers the sales reports from sold lines. For each report `ofLines` builds a list route and a
 * totals route that select by the same query, so the totals belong to the rows shown. Returned
 * lines count negative: adding up all lines gives the net, and `salesAmong` picks out the sales
 * alone. The row builders group the lines and reduce each group with the same kind of sums that
 * the totals use. The commission list by order stands apart, as it starts from confirmed orders.
 */
const AMOUNTS = ['totalCount', 'totalPieces', 'totalPrice'] as const
const COMMISSIONS = [...AMOUNTS, 'commissionPrice'] as const
/**
 * The fields that `netOf` and `profitOf` add up. The literal types also limit which field
 * `returned` may be asked for.
 */
const FIGURES = [...AMOUNTS, 'costPrice', 'profitReducePrice', 'freight', 'profitPrice'] as const

/** A list of the lines that a query selects, and the totals of the same lines. */
const ofLines = (
  [list, total]: [string, string],
  rowsOf: (lines: SoldLine[], query: ListQuery, company: Company) => object[],
  totalsOf: (lines: SoldLine[]) => object,
  among = (lines: SoldLine[]) => lines,
): Routes => ({
  // Paging comes last, after the rows are built, so a group is complete even when its lines would
  // span several pages.
  [`POST ${list}`]: (query: ListQuery, { company }: Session) =>
    page(rowsOf(among(soldLines(company, query)), query, company), query),
  // The totals are made from the selected lines and not from the rows, so figures such as unit
  // prices and margins are divided once, over everything.
  [`POST ${total}`]: (query: ListQuery, { company }: Session) =>
    totalsOf(among(soldLines(company, query))),
})

/** Sold, returned (counted positive) and net. */
function netOf(lines: SoldLine[]) {
  const net = sumsOf(lines, FIGURES)
  const sale = sumsOf(salesAmong(lines), FIGURES)
  // Net is sales less returns, so the difference gives the returns as a positive number: with 100
  // sold and 10 returned, the net is 90 and 100 less 90 is 10.
  const returned = (field: (typeof FIGURES)[number]) => minus(sale[field], net[field])
  const refund = {
    totalCount: returned('totalCount'),
    totalPrice: returned('totalPrice'),
    costPrice: returned('costPrice'),
  }
  // The margin is the net profit against the net price, so returns weigh on both sides.
  return { net, sale, refund, margin: percent(net.profitPrice, net.totalPrice) }
}

/**
 * Serves one product row as well as the totals. Unit prices are divided from the sums and not
 * averaged: 10 sold for 100 and 30 sold for 240 give 340 over 40, which is 8.5, where the average
 * of 10 and 8 would be 9.
 */
function summaryOf(lines: SoldLine[]) {
  const { net, sale, refund, margin } = netOf(lines)
  return {
    totalActualSalesCount: net.totalCount,
    actualSalesUnitPrice: per(net.totalPrice, net.totalCount),
    totalActualSalesPrice: net.totalPrice,
    actualUnitCost: per(net.costPrice, net.totalCount),
    totalActualCost: net.costPrice,
    totalSalesGrossProfit: net.profitPrice,
    grossMargin: margin,
    totalGrossMargin: margin,
    unitGrossProfit: per(net.profitPrice, net.totalCount),
    totalSaleCount: sale.totalCount,
    saleUnitPrice: per(sale.totalPrice, sale.totalCount),
    totalSalePrice: sale.totalPrice,
    unitCost: per(sale.costPrice, sale.totalCount),
    totalSaleCost: sale.costPrice,
    totalSaleDiscountPrice: net.profitReducePrice,
    totalRefundCount: refund.totalCount,
    refundUnitPrice: per(refund.totalPrice, refund.totalCount),
    totalRefundPrice: refund.totalPrice,
    refundProportion: percent(refund.totalCount, sale.totalCount),
    refundUnitCost: per(refund.costPrice, refund.totalCount),
    totalRefundCost: refund.costPrice,
  }
}

/**
 * The unit is part of the key, so counts in boxes and counts in metres of one product are not
 * added together.
 */
const summaryRows = (lines: SoldLine[]) =>
  groupBy(lines, (line) => [line.productId, line.unitId]).map((alike) => {
    // A group holds at least one line, so the first can be read without a check.
    const { productId, productName, unitName } = alike[0]
    return { productId, productName, unitName, ...summaryOf(alike) }
  })

/**
 * Repeats several fields of the line under the names this report uses. The signs are kept, so a
 * returned line shows negative figures.
 */
const detailRow = (line: SoldLine) => ({
  ...line,
  salesman: line.employeeName,
  statTime: line.orderTime,
  saleUnitName: line.unitName,
  saleUnitPrice: line.unitPrice,
  saleCount: line.totalCount,
  saleCostUnitPrice: line.costUnitPrice,
  grossProfitPrice: line.profitPrice,
  grossMargin: percent(line.profitPrice, line.totalPrice),
})

/**
 * The same sums as `summaryOf`, without the unit prices. The discount is the net one, while the
 * sale and refund figures are kept apart.
 */
function detailTotals(lines: SoldLine[]) {
  const { net, sale, refund, margin } = netOf(lines)
  return {
    totalCount: net.totalCount,
    totalPrice: net.totalPrice,
    totalCostPrice: net.costPrice,
    grossProfitPrice: net.profitPrice,
    grossMargin: margin,
    saleCount: sale.totalCount,
    salePrice: sale.totalPrice,
    saleCostPrice: sale.costPrice,
    saleDiscountPrice: net.profitReducePrice,
    refundCount: refund.totalCount,
    refundPrice: refund.totalPrice,
    refundCostPrice: refund.costPrice,
  }
}

/** Boxes and single pieces add up in the unit that the stock is counted in. */
const soldOf = (lines: SoldLine[]) => ({
  ...sumsOf(lines, AMOUNTS),
  totalCount: sum(lines, (line) => line.stockCount || line.totalCount),
})

function productRows(lines: SoldLine[], query: ListQuery, company: Company) {
  const rows = groupBy(lines, (line) => line.productId).map((alike) => {
    const { productId, productName, productNumber } = alike[0]
    // The stock figures come from the product's lots and not from the sold lines, so the filters
    // of the query do not narrow them.
    const { num: stockNum, totalPrice: inventoryValue } = figuresOf(lotsOf(company, { productId }))
    return { productName, productNumber, stockNum, inventoryValue, ...soldOf(alike) }
  })
  // Sorting has to wait for the finished rows, because columns such as `stockNum` do not exist on
  // the lines.
  return select(rows, sorting(query))
}

/**
 * `saleCount` counts orders and not lines: three lines from two orders give 2. An order with
 * several products counts in the row of each, so the rows can add up to more than the total.
 */
function profitOf(lines: SoldLine[]) {
  const sums = sumsOf(lines, FIGURES)
  return {
    saleCount: new Set(lines.map(({ orderId }) => orderId)).size,
    totalPrice: sums.totalPrice,
    totalCostPrice: sums.costPrice,
    totalProfitPrice: sums.profitPrice,
    totalProfitReducePrice: sums.profitReducePrice,
    freight: sums.freight,
  }
}

/** Sales and returns make rows of their own. */
const profitBy =
  (field: keyof SoldLine) =>
  (lines: SoldLine[], { orderBy }: ListQuery) =>
    select(
      groupBy(lines, (line) => [line[field], line.type]).map((alike) => {
        // The names come from the group's first line. Only those that follow from the grouping
        // field hold for the whole group; a row by employee shows the customer of its first line.
        const { employeeName, customerName, productName, colorName, specName, type } = alike[0]
        return {
          employeeName,
          customerName,
          productName,
          colorName,
          specName,
          type,
          ...profitOf(alike),
        }
      }),
      { orderBy },
    )

/**
 * The position is the receive status of an order, so the sequence must match the numbers set in
 * `saleOrders`. Status 0 has no text.
 */
const RECEIVE_STATES = ['', '已收款', '部分收款', '未收款']

/**
 * Shapes each confirmed order for the commission list. The received amount is what is due less
 * what is open, so 1000 due with 400 open gives 600. The commission is reckoned on the line
 * totals, whether or not the order has been paid.
 */
const commissionOrders = (company: Company) =>
  saleOrders.select(company, { status: Status.confirmed }).map((order) => {
    // An order without lines gives no product numbers and a commission of 0.
    const { items = [] } = order
    return {
      ...order,
      orderNo: order.number,
      orderTime: saleOrders.source(order).orderTime,
      employeeId: order.salesman ?? '',
      employeeName: order.salesmanName,
      productNumbers: [...new Set(items.map((line) => line.productNumber))].join('，'),
      receiveType$: order.receiveTypeName,
      receiveStatus$: RECEIVE_STATES[order.receiveStatus ?? 0],
      receivePrice: minus(order.receivablePrice, order.unreceivePrice),
      commissionPrice: sum(items, (line) => commissionOn(line.totalPrice)),
    }
  })

// prettier-ignore
export default defineArea({
  routes: {
    ...ofLines(['/saleStat/list', '/saleStat/total'], summaryRows, summaryOf),
    ...ofLines(['/saleStat/salesman/list', '/saleStat/salesman/total'], (lines) => lines.map(detailRow), detailTotals),
    ...ofLines(['/report/product/sale2', '/report/product/sale2/total'], productRows, soldOf, salesAmong),
    ...ofLines(['/saleOrder/profit/1', '/saleOrder/profit/1/total'], profitBy('employeeId'), profitOf),
    ...ofLines(['/saleOrder/profit/2', '/saleOrder/profit/2/total'], profitBy('customerName'), profitOf),
    ...ofLines(['/saleOrder/profit/3', '/saleOrder/profit/3/total'], profitBy('skuId'), profitOf),
    ...ofLines(['/saleOrder/profit/item', '/saleOrder/profit/4/total'], (lines) => lines, profitOf),
    ...ofLines(['/employeeCommission/item/list', '/employeeCommission/itemList/stat'], (lines) => lines, (lines) => sumsOf(lines, COMMISSIONS), salesAmong),
    'POST /employeeCommission/list': (query: ListQuery, { company }) =>
      paged(commissionOrders(company), query, LATEST_FIRST),
    'POST /employeeCommission/list/stat': (query: ListQuery, { company }) =>
      sumsOf(select(commissionOrders(company), query, LATEST_FIRST), ['receivablePrice', 'receivePrice', 'commissionPrice']),
  },
  menus: reportMenus(20, [
    ['销售汇总报表', 'chart-trending-o', '/sub-reportModule/pages/saleStat'],
    ['销售明细报表', 'orders-o', '/sub-reportModule/pages/salesmanList'],
    ['产品销量', 'goods-collect-o', '/sub-reportModule/pages/productSales'],
    ['利润报表', 'gold-coin-o', '/sub-reportModule/pages/profitList'],
    ['单项提成', 'discount-o', '/sub-reportModule/pages/itemProfit'],
    ['业务提成', 'medal-o', '/sub-reportModule/pages/employeeCommissionList'],
    ['提成记录', 'records-o', '/sub-reportModule/pages/employeeCommission'],
  ]),
})
