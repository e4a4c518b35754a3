/*
 * Seeds a company's bookings from the goods and customers of its seeded sales orders. `booking`
 * drafts one, `bookedLine` reduces the lines to what is known when booking, and `seedPreOrders`
 * enters the drafts and turns some into purchases. Sales orders must be seeded first if the oldest
 * one is to be linked to its booking.
 */
import dayjs from 'dayjs'
import { accountItems, settleAccounts } from '../areas/accounts.ts'
import { saleOrders } from '../areas/saleOrders.ts'
import { employees } from '../areas/staff.ts'
import { cycle, daysAgo, Status, times, type Company, type Session } from '../core/index.ts'
import type { GoodsLine } from '../trade/goods.ts'
import { convert, preOrders } from '../trade/preOrders.ts'
import { seededOrder } from './saleOrders.ts'

/**
 * `void` is a reserved word and cannot be a name here, so it is written out as `Status.void`
 * below.
 */
const { confirmed, open } = Status

/** Days ago, and the status, of each booking. */
// prettier-ignore
const BOOKINGS = [
  [24, confirmed], [17, Status.void], [12, confirmed], [8, confirmed], [5, open], [3, confirmed],
  [1, confirmed],
] as const

/** Goods are booked in round quantities, before anyone knows the rolls. */
function bookedLine(company: Company, { cloth, ...line }: GoodsLine, index: number): GoodsLine {
  const { warehouseId: _warehouse, batch: _batch, ...goods } = line
  // Textile loses its rolls and gets new totals below. Of the others, `xb` alone keeps `cloth`.
  if (company.edition !== 'textile') return company.edition === 'xb' ? { ...goods, cloth } : goods
  const totalPieces = cycle([6, 4, 10], index)
  // Fifty to a piece, so 6 pieces make 300. The price has to be worked out again to match.
  const totalCount = totalPieces * 50
  return { ...goods, totalCount, totalPieces, totalPrice: times(totalCount, line.unitPrice) }
}

function deposit(company: Company, receiveTime: string) {
  const [account] = settleAccounts.rows(company)
  const [payee] = employees.rows(company)
  return {
    accountCode: 9007,
    accountId: accountItems.where(company, { code: 9007 })[0]?.id,
    accountName: '订金',
    settleId: account?.id,
    settleName: account?.name,
    salesman: payee?.id,
    salesmanName: payee?.name,
    receiveAmount: 1000,
    receiveTime,
  }
}

function booking(company: Company, index: number, age: number) {
  const sold = seededOrder(company, index)
  const { customerId, salesman, storeId, currencyId, currencyName, currencySign } = sold
  // The index becomes the second digit of the hour, 10:20 to 17:20 for 0 to 7, so it must stay a
  // single digit.
  const createTime = daysAgo(age, `1${index}:20:00`)
  return {
    customerId,
    salesman,
    storeId,
    currencyId,
    currencyName,
    currencySign,
    createTime,
    orderTime: createTime.slice(0, 16),
    deliveryTime: dayjs(createTime).add(20, 'day').format('YYYY-MM-DD 18:00'),
    remark: cycle(['', '分两批交货', '', '按确认样生产'], index),
    items: (sold.items ?? []).map((line, place) => bookedLine(company, line, index + place)),
  }
}

export function seedPreOrders(session: Session) {
  const { company } = session

  // The company's first sales order came from a booking.
  const [sold] = saleOrders.rows(company)
  const first = { ...booking(company, 0, 65), status: confirmed, closedToSale: true }
  // The order time is taken out so that the sale keeps its own when the rest is copied onto it.
  const { orderTime: _time, ...source } = preOrders.source(preOrders.enter(session, first))
  if (sold) Object.assign(sold, source)

  for (const [index, [age, status]] of BOOKINGS.entries()) {
    const draft = booking(company, index + 1, age)
    // An open booking carries a deposit, received at the time of the order.
    const receives = status === open ? [deposit(company, draft.orderTime)] : []
    const { id, items = [] } = preOrders.enter(session, { ...draft, status, receives })
    // Of the list above, the bookings of 24 and 12 days ago get past this.
    if (status !== confirmed || age < 10) continue

    // The one of 24 days ago is purchased in full, the one of 12 days ago by half: 300 becomes
    // 150.
    const parts = items.map((line) => ({
      orderId: id,
      itemId: line.id ?? '',
      count: times(line.totalCount, age > 20 ? 1 : 0.5),
    }))
    convert(session, 'purchase', parts)
  }
}
