/** What the reports are computed from: the lines of confirmed sales and returns, and their sums. */
import type { Numeric } from '@/common/values'
import { saleOrders, type Order } from '../areas/saleOrders.ts'
import { saleRefunds } from '../areas/saleRefunds.ts'
import { decimal, minus, select, Status, sum, times } from '../core/index.ts'
import type { Company, ListQuery, Menu, Source, Stored } from '../core/index.ts'
import { costOf, stockChanges } from './goods.ts'

const COMMISSION_RATE = 0.02

export const LATEST_FIRST = { date: 'orderTime', orderBy: [{ field: 'orderTime', rule: 2 }] }

export const reportMenus = (
  from: number,
  entries: [name: string, icon: string, route: Menu['route']][],
) =>
  entries.map(([name, icon, route], index): Menu => {
    return { module: 'reportModule', name, icon, route, order: from + index }
  })

/** Each of these fields, summed over the rows. */
export const sumsOf = <Field extends string>(
  rows: readonly Partial<Record<NoInfer<Field>, Numeric>>[],
  fields: readonly Field[],
) =>
  Object.fromEntries(fields.map((field) => [field, sum(rows, (row) => row[field])])) as Record<
    Field,
    number
  >

/** To two places; 0 for a divisor of 0. */
export const per = (value: Numeric, divisor: Numeric) =>
  Number(divisor) ? decimal(value).div(decimal(divisor)).round(2).toNumber() : 0

export const percent = (part: Numeric, whole: Numeric) => per(times(part, 100), whole)

/** The order that some reports ask for under another name. */
export const sorting = ({ sortingFields }: ListQuery) => ({ orderBy: sortingFields })

export const commissionOn = (amount: Numeric) => times(amount, COMMISSION_RATE)

/** A return's figures are negative. A document's discount and freight go to its first line. */
function linesOf(company: Company, order: Stored<Order>, source: Source, type: 1 | -1) {
  return (order.items ?? []).map((line, index) => {
    const signed = (value: Numeric) => times(value, type, 4) || 0
    const totalCount = signed(line.totalCount ?? line.refundCount)
    const totalPrice = signed(line.totalPrice)
    const costPrice = signed(costOf(line, order, company))
    const profitReducePrice = index === 0 ? signed(order.discount) : 0
    const freight = index === 0 ? signed(order.supplierOtherOrder?.totalPrice) : 0
    return {
      ...order,
      ...line,
      items: undefined,
      type,
      orderId: order.id,
      orderNo: order.number,
      number: order.number,
      orderType: source.sourceType,
      orderType$: source.sourceType$,
      orderTime: source.orderTime,
      employeeId: order.salesman ?? '',
      employeeName: order.salesmanName ?? '',
      remark: order.remark ?? '',
      totalCount,
      /** In the product's stock unit. A zd line in the second unit alone has none. */
      stockCount: sum(stockChanges({ ...order, items: [line] }, company, type), ({ num }) => num),
      totalPieces: signed(line.totalPieces ?? line.refundPieces),
      totalPrice,
      costUnitPrice: per(costPrice, totalCount),
      costPrice,
      profitReducePrice,
      freight,
      profitPrice: minus(totalPrice, costPrice, profitReducePrice, freight),
      commissionPrice: commissionOn(totalPrice),
    }
  })
}

export type SoldLine = ReturnType<typeof linesOf>[number]

export function soldLines(company: Company, query: ListQuery) {
  const confirmed = { status: Status.confirmed }
  const sold = saleOrders
    .select(company, confirmed)
    .flatMap((order) => linesOf(company, order, saleOrders.source(order), 1))
  const returned = saleRefunds
    .select(company, confirmed)
    .flatMap((refund) => linesOf(company, refund as Stored<Order>, saleRefunds.source(refund), -1))
  const { salesmanId, ...filters } = query
  return select([...sold, ...returned], { salesman: salesmanId, ...filters }, LATEST_FIRST)
}

export const salesAmong = (lines: SoldLine[]) => lines.filter(({ type }) => type === 1)
