/*
 * Makes the draft of one demo sale order, with its index deciding the customer, time, status,
 * number of lines and payment. The lines come from seededLine, and their total fixes the amount
 * received. Customers, currencies, stores and accounts are read from the company and must be
 * seeded first.
 */
import type { SaleOrder } from '@/api/types/sales'
import { accountItems, currencies, settleAccounts } from '../areas/accounts.ts'
import { customers } from '../areas/partners.ts'
import { stores } from '../areas/staff.ts'
import { cycle, daysAgo, Status, sum, times, type Company, type Draft } from '../core/index.ts'
import type { GoodsLine } from '../trade/goods.ts'
import { seededLine } from './lines.ts'

/** How many days ago each order was made. */
// prettier-ignore
export const orderAges = [58, 54, 49, 45, 41, 37, 33, 29, 26, 22, 19, 16, 13, 11, 9, 7, 6, 5, 4, 3, 2, 1, 0, 0, 0, 0]

/**
 * Keyed by an order's index; an index not listed here is confirmed.
 */
const unconfirmed: Record<number, number> = {
  10: Status.void,
  17: Status.open,
  20: Status.open,
  23: Status.open,
}

export function seededOrder(company: Company, index: number): Draft<SaleOrder<GoodsLine>> {
  // Hours run from 08 to 18 and minutes from 10 to 59, so only the hour needs padding: index 12
  // gives 09:44:00.
  const time = `${String(8 + (index % 11)).padStart(2, '0')}:${10 + ((index * 7) % 50)}:00`
  const createTime = daysAgo(cycle(orderAges, index), time)
  const customer = cycle(customers.rows(company), index * 3)
  const currency = cycle(currencies.rows(company), 0)
  const status = unconfirmed[index] ?? Status.confirmed
  const items = Array.from({ length: cycle([1, 2, 2, 3], index) }, (_, line) =>
    seededLine(company, index * 2 + line, status === Status.confirmed),
  )

  // Confirmed orders are paid in full, not at all and by half in turn: index 2 with lines worth
  // 300 receives 150. At a share of 0 the receipt below is left out of the order.
  const paidShare = status === Status.confirmed ? cycle([1, 0, 0.5], index) : 0
  const receipt = {
    receiveAmount: times(
      sum(items, (line) => line.totalPrice),
      paidShare,
    ),
    receiveTime: createTime.slice(0, 10),
    salesman: customer.businessId,
    settleId: cycle(settleAccounts.rows(company), index).id,
    accountId: accountItems.where(company, { code: 9002 })[0]?.id,
    accountCode: 9002,
  }
  return {
    createTime,
    saleTime: createTime.slice(0, 16),
    status,
    customerId: customer.id,
    salesman: customer.businessId,
    storeId: stores.rows(company)[0]?.id,
    currencyId: currency.id,
    currencyName: currency.name,
    currencySign: currency.sign,
    exchangeRate: 1,
    receiveType: cycle([3, 1], index),
    deliveryType: cycle([1, 2], index),
    remark: cycle(['', '', '加急，下午发货', '', '送货前电话联系'], index),
    ...(company.edition === 'xb' && { specColorModel: 0 }),
    ...(company.edition === 'bh' && { isAutoCutStock: 1 }),
    items,
    receives: paidShare > 0 ? [receipt] : [],
  }
}
