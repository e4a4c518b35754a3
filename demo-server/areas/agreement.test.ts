/** Stock, debts and reports against the documents that they come from. */
import dayjs from 'dayjs'
import { describe, expect, it } from 'vitest'
import type { ClothRoll, UnitQuantity } from '@/api/types/document'
import { logIn } from '../core/testClient.ts'
import { minus, plus, sum, times } from '../core/values.ts'

/**
 * Apart from the nested lists, every field reads as a number to the compiler, even where the
 * server sends text; that is why names are wrapped in String() or a template before use.
 */
type Row = Record<string, number> & { [Field in 'items' | 'receives' | 'pays']?: Row[] }
type Page = Row & { data: Row[] }
type TextileLine = { vat?: string; cloth?: ClothRoll[] }

/**
 * Adds the named fields within a row, then over the rows: receipts of 10.1 with a discount of 0.2
 * and of 5 with 0 make 15.3.
 */
const total = (rows: Row[], ...fields: string[]) =>
  sum(rows, (row) => plus(...fields.map((field) => row[field])))

/**
 * Logs in as one user and ties the helpers to that session. records reads a collection by its name
 * through a route made for tests, while list goes through the ordinary routes and asks for
 * everything with pageSize -1. Many tests below compare the two.
 */
async function companyOf(username: string) {
  const { get, post } = await logIn(username)
  const records = (collection: string) => post<Row[]>('/__test/records', { username, collection })
  const list = async (path: string) => (await post<Page>(path, { pageSize: -1 })).data
  // Joins the documents of status 1 from several collections; the others must stay out, as the
  // figures under test do not count them.
  const confirmed = async (...collections: string[]) =>
    (await Promise.all(collections.map(records))).flat().filter(({ status }) => status === 1)

  /** Quantity and value, once the list, the movements and the summary have been seen to agree. */
  async function stock() {
    // These two figures are the yardstick for the three checks that follow. Counts must match
    // exactly, values to less than 0.05, which is what closeTo with one digit allows.
    const { totalNum, totalPrice } = await post<Row>('/stock/stockListTotal')
    const closing = {
      amountClosingBalanceCount: totalNum,
      amountClosingBalancePrice: expect.closeTo(totalPrice!, 1),
    }
    expect(await post('/stockSummaryStat/item/total')).toMatchObject(closing)
    expect(await post('/stockSummaryStat/total')).toMatchObject(closing)
    // The item list ends on the closing balance, so its last row has to repeat the totals.
    expect((await list('/stockSummaryStat/item/list')).at(-1)).toMatchObject(closing)
    return [totalNum!, totalPrice!] as const
  }
  return { get, post, records, list, confirmed, stock }
}

// The same equations are checked for five logins, so that a change made for one kind of company
// shows when it upsets another.
describe.each(['textile', 'zd', 'xb', 'bh', 'approval'])('the figures of %s', (user) => {
  it('stock is what the documents have moved', async () => {
    const { records, list, confirmed, stock } = await companyOf(user)
    await stock()
    // A lot below zero could hide in the totals behind a surplus in another lot, so the lots are
    // looked at one by one.
    expect((await records('stockLots')).filter(({ num }) => num! < 0)).toEqual([])

    const summary = await list('/stockSummaryStat/list')
    const moved = (...columns: string[]) => total(summary, ...columns.map((name) => `${name}Count`))
    const counted = async (collection: string) => total(await confirmed(collection), 'totalCount')
    // Confirming a purchase does not by itself bring the goods in, so hasInStock decides which
    // orders count.
    const arrived = (await confirmed('purchaseOrders')).filter((order) => order.hasInStock)
    // Goods received line by line are counted from the delivery list, which is read for these two
    // users; for the others the orders alone have to explain the purchases.
    const received = user.match(/textile|approval/)
      ? await list('/takeDeliveryItem/getItemList')
      : []
    // A transfer has to be confirmed and also at orderStatus 3 before it counts as moved.
    const transferred = (await confirmed('transfers')).filter((one) => one.orderStatus === 3)
    // A count sheet's difference is negative when goods are missing, so -5 turns into a loss of 5
    // and joins the loss reports.
    const short = minus(0, total(await confirmed('countSheets'), 'totalDiffNum'))

    // Without arrivals the purchase check could compare nothing with nothing.
    expect(arrived).not.toEqual([])
    expect(moved('purchase')).toBe(total([...arrived, ...received], 'totalCount'))
    expect(moved('purchaseRefund')).toBe(await counted('purchaseRefunds'))
    expect(moved('sale')).toBe(await counted('saleOrders'))
    expect(moved('saleRefund')).toBe(await counted('saleRefunds'))
    expect(moved('overflow')).toBe(await counted('overflowReports'))
    expect(moved('loss')).toBe(plus(await counted('lossReports'), short))
    expect(moved('transferIn')).toBe(total(transferred, 'totalCount'))
    // A transfer changes the place of goods, not their worth.
    expect(total(summary, 'transferInPrice')).toBe(total(summary, 'transferOutPrice'))
  })

  it('customers owe what they were sold and have not paid', async () => {
    const { post, records, confirmed } = await companyOf(user)
    const refunds = await confirmed('saleRefunds')
    // Deposits may sit on pre-orders and declarations, so money is gathered from those as well,
    // whereas what was sold is taken from sales orders alone.
    const orders = await confirmed('saleOrders', 'preOrders', 'declarations')
    const sold = total(await confirmed('saleOrders'), 'receivablePrice')
    const money = [
      ...orders.flatMap((order) => order.receives ?? []),
      ...(await confirmed('receipts')),
    ]
    // Opening debt, sales and money paid back raise the debt; returns, receipts, discounts and
    // complaint allowances lower it. With 100, 1000 and 20 against 50, 305 and 10 the customers
    // owe 755.
    const owed = minus(
      plus(total(await records('customers'), 'preUnpaid'), sold, total(refunds, 'refundPrice')),
      total(refunds, 'refundablePrice'),
      total(money, 'receiveAmount', 'discount'),
      total(await confirmed('saleComplaints'), 'preferential'),
    )
    expect(await post('/customer/listForFinanceReceivable')).toMatchObject({ totalDebt: owed })
    expect(await post('/finance/customer/statistics')).toMatchObject({ totalDebt: owed })
  })

  it('the home page tells the last 30 days as the statements do', async () => {
    const { get, post } = await companyOf(user)
    // 29 days back plus today make 30 days, both ends included.
    const startTime = dayjs().subtract(29, 'day').format('YYYY-MM-DD')
    const query = { startTime, endTime: dayjs().format('YYYY-MM-DD') }
    const { receivableAmount, receivedAmount } = await post<Row>(
      '/finance/customer/statistics',
      query,
    )
    const { payableAmount, paidAmount } = await post<Row>('/finance/supplier/statistics', query)
    // timeType '4' must span the same days as the dates in the query above.
    expect(await get('/app/statistics/state', { timeType: '4' })).toMatchObject({
      receivableAmount,
      receivedAmount,
      payableAmount,
      paidAmount,
    })
  })

  it('a party owes what is open on its documents, less its deposit', async () => {
    const { get, post, records } = await companyOf(user)
    // For each side: the route of the open lines, the field with the open amount, and the route of
    // the unused deposit.
    const sides = {
      customers: ['/finance/receivable/list', 'unreceivedAmount', '/customer/getPreReceiveAmount'],
      suppliers: ['/finance/payable/list', 'unpaidAmount', '/customer/getPrePayAmount'],
    } as const
    for (const [parties, [lines, open, deposit]] of Object.entries(sides))
      for (const party of await records(parties)) {
        const id = String(party.id)
        // A supplier's id goes in as customerId too.
        const { data } = await post<Page>(lines, { customerId: id, pageSize: -1 })
        // Open lines of 500 and a deposit of 80 make a debt of 420; a party whose deposit exceeds
        // its open lines comes out negative.
        const owed = minus(total(data, open), await get<number>(deposit, { id }))
        // The name as second argument tells which party failed, since one test walks through them
        // all.
        expect(await get('/customer/getDebtAmount', { id }), String(party.name)).toBe(owed)
      }
  })

  it('suppliers are owed what they have delivered and not been paid', async () => {
    const { post, records, confirmed } = await companyOf(user)
    const orders = await confirmed('purchaseOrders', 'electroplateOrders')
    const refunds = await confirmed('purchaseRefunds', 'electroplateRefunds')
    // Money paid on pre-orders is held in their pays and counts as payments do, discount included.
    const deposits = (await confirmed('purchasePreOrders')).flatMap((order) => order.pays ?? [])
    // Mirrors the customers' sum with two differences: dyeing and outside processing are charged
    // by entrySumTotalPrice, and what was paid on purchase and electroplating orders is taken from
    // payPrice instead of their payment rows.
    const owed = minus(
      plus(
        total(await records('suppliers'), 'preUnpaid'),
        total(orders, 'payablePrice'),
        total(await confirmed('dyeingOrders', 'outProcessingOrders'), 'entrySumTotalPrice'),
        total(refunds, 'refundPrice'),
      ),
      total(refunds, 'refundablePrice'),
      total(orders, 'payPrice'),
      total([...deposits, ...(await confirmed('payments'))], 'payAmount', 'discount'),
      total(await confirmed('purchaseComplaints'), 'preferential'),
    )
    expect(await post('/customer/listForFinancePayable')).toMatchObject({ totalDebt: owed })
    expect(await post('/finance/supplier/statistics')).toMatchObject({ totalDebt: owed })
  })

  it('the profit is the sales less the cost of the goods that left stock', async () => {
    const { post, list, confirmed } = await companyOf(user)
    const net = async (orders: string, refunds: string) =>
      minus(
        total(await confirmed(orders), 'totalPrice'),
        total(await confirmed(refunds), 'totalPrice'),
      )
    const summary = await list('/stockSummaryStat/list')
    const totalPrice = await net('saleOrders', 'saleRefunds')
    // The cost comes from the stock movements, not from the cost noted on the order lines, so the
    // profit report is held against what really left stock.
    const totalCostPrice = minus(total(summary, 'salePrice'), total(summary, 'saleRefundPrice'))

    expect(await post('/saleOrder/profit/1/total')).toMatchObject({
      totalPrice,
      totalCostPrice,
      totalProfitPrice: minus(totalPrice, totalCostPrice),
    })
    expect(await post('/report/purchase')).toMatchObject({
      payablePrice: await net('purchaseOrders', 'purchaseRefunds'),
    })
  })
})

it.each(['textile', 'xb'])('%s pays the approved part of the reported work', async (user) => {
  const { post, list } = await companyOf(user)
  const reports = await list('/xbc/xbsmWorkReport/list')
  const approved = reports.filter(({ approvalStatus }) => approvalStatus === 1)
  // Some reports must be unapproved, or a payroll that pays for all of them would pass as well.
  expect(approved.length).toBeLessThan(reports.length)
  expect(await post('/xbc/xbsmWorkReport/statistics')).toMatchObject({
    totalSalary: total(reports, 'salary'),
  })

  const finished = await list('/xbc/finishRecord/getList')
  // Finished work counts at state 3 and with a confirmCost other than 0.
  const onFloor = finished.filter(({ state, confirmCost }) => state === 3 && confirmCost)
  const settled = await list('/xbc/procedureEmployee/payrollAggr')
  // The payroll adds finished work to the salaries of approved reports, at the approved count
  // times the cost: 10 approved at 2.5 bring 25.
  expect(total(settled, 'costTotal')).toBe(
    plus(
      total(approved, 'salary'),
      sum(onFloor, (row) => times(row.approveCount, row.cost)),
    ),
  )
  expect(total(settled, 'lossTotal')).toBe(total(onFloor, 'lossPrice'))
})

it('goods bought by the box at a new price add what they cost, until that is revoked', async () => {
  const { post, confirmed, list, stock } = await companyOf('bh')
  const [{ supplierId, warehouseId, items }] = (await confirmed('purchaseOrders')) as [Row]
  const box = (await list('/unit/list')).find(({ name }) => `${name}` === '箱')
  const [count, value] = await stock()

  const { id } = await post<Row>('/grocery/purchaseOrder/insertOrUpdate', {
    status: 1,
    isInStock: 1,
    supplierId,
    warehouseId,
    items: [
      { skuId: items?.[0]?.skuId, unitId: box?.id, batch: 'P01', takeCount: 2, unitPrice: 480 },
    ],
  })
  // Two boxes of 24 pieces are 48 pieces, and at 480 a box they are worth 960.
  expect(await stock()).toEqual([count + 48, plus(value, 960)])
  // Zero digits allow a gap below 0.5, since a rounded unit cost times a large count can miss the
  // lot's total a little.
  for (const { num, costPrice, totalPrice } of await list('/grocery/stock/stockList'))
    expect(times(num!, costPrice!)).toBeCloseTo(totalPrice!, 0)
  await post('/grocery/purchaseOrder/revoke', { id })
  // Value has to return along with the count: taking the 48 pieces out at any worth other than 960
  // would show here.
  expect(await stock()).toEqual([count, value])
})

// The columns are the document's route, the route that books money, its amount field, the order's
// list of payments, and the order's fields for the open and the settled sum.
it.each([
  [
    'saleOrder',
    'finance/receiveForOrder',
    'receiveAmount',
    'receives',
    'unreceivePrice',
    'receivePrice',
  ],
  ['purchaseOrder', 'finance/payForOrder', 'payAmount', 'payables', 'unpaidPrice', 'payPrice'],
])('a %s shows the money booked from its row, and leaves it alone', async (...names) => {
  const [order, entry, amount, rows, open, settled] = names
  const { get, post, list } = await companyOf('textile')
  // More than 20 has to be open so that the 10.3 booked below fits. before keeps the figures from
  // ahead of that booking.
  const { id, ...before } = (await list(`/${order}/list`)).find(
    (row) => row.status === 1 && row[open]! > 20,
  )!
  const read = () => get<Row & Record<string, Row[]>>(`/${order}/detail`, { id: String(id) })

  // The amounts go in as text and must come back as numbers; 10.1 with a discount of 0.2 settles
  // 10.3.
  await post(`/${entry}`, { id, settleId: '1', [amount]: '10.1', discount: '0.2' })
  // Revoking without a status reopens the order for editing; the call with status 3 further down
  // makes it void.
  await post(`/${order}/revoke`, { id })
  const reopened = await read()
  expect(reopened[rows]!.at(-1)).toMatchObject({ [amount]: 10.1, discount: 0.2 })

  const save = (body: object) => post(`/${order}/insertOrUpdate`, { ...reopened, ...body })
  // Money booked outside the order is not the order's to drop, so a save that lacks its row is
  // refused.
  await expect(save({ [rows]: [] })).rejects.toThrow('请在')
  // Saving the rows as they were read must not book them again: 10.3 has to be settled once, not
  // 20.6.
  await save({ status: 1 })
  expect(await read()).toMatchObject({
    [rows]: reopened[rows],
    [open]: minus(before[open], 10.3),
    [settled]: plus(before[settled], 10.3),
  })

  // A sales order has a customerId and a purchase order a supplierId; the same route is asked for
  // both.
  const party = { id: String(before.customerId ?? before.supplierId) }
  const advance = () => get<number>('/customer/getPreReceiveAmount', party)
  const unused = await advance()
  // A void order owes nothing, so what was settled on it goes back to the party's advance,
  // discount included.
  await post(`/${order}/revoke`, { id, status: 3 })
  expect(await advance(), 'free again with the void order').toBe(plus(unused, 10.3))
  expect((await read())[open], 'owed on the void order').toBe(0)
})

it('a receipt lowers the debt from the day that it is booked on', async () => {
  const { get, post, confirmed } = await companyOf('textile')
  const [{ customerId }] = (await confirmed('saleOrders')) as [Row]
  // The booking day lies far before the day of receipt, and the debt is asked for as of the
  // booking day. If receiveTime decided, that debt would not change.
  const inAccountTime = '2020-01-31'
  const owed = () =>
    get<number>('/customer/getDebtAmount', { id: String(customerId), inAccountTime })
  const before = await owed()
  const receipt = { customerId, settleId: '1', status: 1, receiveAmount: 100, inAccountTime }
  await post('/finance/receive', { ...receipt, receiveTime: dayjs().format('YYYY-MM-DD') })
  expect(await owed()).toBe(minus(before, 100))
})

it('a deposit taken with an order is listed as one in the fund flow', async () => {
  const { post, confirmed, list } = await companyOf('textile')
  const [{ customerId }] = (await confirmed('saleOrders')) as [Row]
  const deposit = (await list('/accountItem/list')).find(({ code }) => code === 9007)!
  const [account] = await list('/settleAccount/list')
  const { id } = await post<Row>('/saleOrder/insertOrUpdate', {
    status: 1,
    customerId,
    items: [{ productName: '样布', totalCount: 1, unitPrice: 50 }],
    receives: [{ receiveAmount: 20, settleId: account!.id, accountId: deposit.id }],
  })
  // The flow entry is traced by the order's id and must carry the account item given with the
  // payment row.
  const flow = (await list('/settleAccount/flowList')).find(({ orderId }) => orderId === id)
  expect(flow).toMatchObject({ amount: 20, accountId: deposit.id })
})

it('an order names what its customer owed before it, also when its payments were booked later', async () => {
  const { get, list } = await companyOf('textile')
  const orders = await list('/saleOrder/list')
  // Keeps each customer's first row in the list, which is the newest order as long as the list
  // runs from new to old.
  const newest = orders.filter(
    ({ customerId }, index) => orders.findIndex((one) => one.customerId === customerId) === index,
  )
  // An order of status 2 is not yet part of the debt, so on a customer's newest order beforeDebt
  // has to equal the present debt.
  const open = newest.filter(({ status }) => status === 2)
  expect(open).not.toEqual([])
  for (const { customerId, beforeDebt } of open)
    expect(beforeDebt).toBe(await get('/customer/getDebtAmount', { id: String(customerId) }))
})

it('a company that rounds its documents to whole yuan is owed whole yuan', async () => {
  const { get, post, confirmed } = await companyOf('zd')
  const [{ customerId }] = (await confirmed('saleOrders')) as [Row]
  const debt = () => get<number>('/customer/getDebtAmount', { id: String(customerId) })
  const before = await debt()
  await post('/__test/configure', { username: 'zd', config: { orderPriceAccuracy: 0 } })
  const items = [{ productName: '样带', totalCount: 1, totalPrice: 326 }]
  // 326 + 12.35 - 0.6 is 337.75, which an accuracy of 0 digits turns into 338.
  const order = { customerId, status: 1, otherCost: 12.35, discount: 0.6, items }
  await post('/zdb/saleOrder/insertOrUpdate', order)
  expect(await debt()).toBe(plus(before, 338))
})

it('an order in dollars adds their worth in yuan to the debt, and is paid off in dollars', async () => {
  const { get, post, confirmed } = await companyOf('textile')
  const [{ customerId }] = (await confirmed('saleOrders')) as [Row]
  const debt = () => get<number>('/customer/getDebtAmount', { id: String(customerId) })
  const before = await debt()
  // Order and receipt share currency and rate, so 100 dollars at 7.1 first add 710 yuan and then
  // take off the same.
  const shared = { customerId, status: 1, currencySign: '$', exchangeRate: 7.1 }
  const items = [{ productName: '样布', totalCount: 10, unitPrice: 10 }]
  const { id } = await post<Row>('/saleOrder/insertOrUpdate', { ...shared, items })
  expect(await debt()).toBe(plus(before, 710))
  const statement = await post<Page>('/finance/customerAccount/list', { customerId })
  expect(statement.data.find(({ orderId }) => orderId === id)).toMatchObject({
    originAmount: 100,
    receivableAmount: 710,
  })

  // wipedAmount is in the order's currency: 100 closes the order, though its debt is 710 yuan.
  const receivables = [{ id, wipedAmount: 100 }]
  const paid = { settleId: '1', receiveAmount: 100, receivables }
  await post('/finance/receive', { ...shared, ...paid })
  expect(await debt()).toBe(before)
  const { data } = await post<Page>('/finance/receivable/list', { customerId })
  // A line that is paid in full drops out of the open ones.
  expect(data.find((line) => line.id === id)).toBeUndefined()
})

it('a refund pays off the return that it is written off against, and counts against receipts', async () => {
  const { get, post, confirmed } = await companyOf('textile')
  const received = async () => (await post<Row>('/finance/receive/TotalCount')).receiveAmountSum
  const before = await received()
  // Nothing may have been paid back on this return yet, so that the 100 below is its whole
  // refundPrice.
  const { id, customerId, refundablePrice } = (await confirmed('saleRefunds')).find(
    ({ refundPrice }) => !refundPrice,
  )!
  // Money going out keeps a positive receiveAmount; flowType tells the direction, and the
  // write-off is negative because a return stands as a negative line.
  await post('/finance/receive', {
    customerId,
    settleId: '1',
    status: 1,
    flowType: 'OUT',
    receiveAmount: 100,
    receivables: [{ id, wipedAmount: -100 }],
  })
  expect(await received()).toBe(minus(before, 100))
  const { data } = await post<Page>('/finance/receivable/list', { customerId })
  // With 300 refundable, the 100 paid back leaves -200 open.
  expect(data.find((line) => line.id === id)).toMatchObject({
    unreceivedAmount: minus(100, refundablePrice),
  })

  const read = () => get<Row>('/saleRefund/detail', { id: String(id) })
  const paidBack = { refundPrice: 100, receives: [{ receiveAmount: 100 }] }
  expect(await read()).toMatchObject(paidBack)
  const statement = await post<Page>('/finance/customerAccount/list', { customerId, orderType: 4 })
  expect(statement.data.find(({ orderId }) => orderId === id)).toMatchObject({ amount: 100 })
  // Reopening and confirming again must neither lose the 100 nor double it.
  await post('/saleRefund/revoke', { id })
  await post('/saleRefund/insertOrUpdate', { ...(await read()), status: 1 })
  expect(await read()).toMatchObject(paidBack)
})

it('what a supplier pays back shows on the return, and stays there when it is saved again', async () => {
  const { get, post, confirmed } = await companyOf('textile')
  const [{ id, supplierId: customerId } = {}] = await confirmed('purchaseRefunds')
  // The mirror of paying back a customer: flowType is IN, and the supplier's id goes under
  // customerId.
  await post('/finance/pay', {
    customerId,
    settleId: '1',
    status: 1,
    flowType: 'IN',
    payAmount: 10,
    payables: [{ id, wipedAmount: -10 }],
  })
  const read = () => get<Row>('/purchaseRefund/detail', { id: String(id) })
  const paidBack = { refundPrice: 10, payables: [{ payAmount: 10 }] }
  expect(await read()).toMatchObject(paidBack)
  await post('/purchaseRefund/revoke', { id })
  await post('/purchaseRefund/insertOrUpdate', { ...(await read()), status: 1 })
  expect(await read()).toMatchObject(paidBack)
})

it.each(['textile', 'bh'])(
  '%s costs 100 metres as such, also when priced as yards',
  async (user) => {
    const { post, confirmed, list } = await companyOf(user)
    const base = user === 'bh' ? '/grocery/saleOrder' : '/saleOrder'
    // Count and value are added into one number, so one comparison covers the 100 metres and their
    // cost.
    const left = async () => total(await list('/stockSummaryStat/list'), 'saleCount', 'salePrice')
    const cost = async () => (await post<Row>('/saleOrder/profit/1/total')).totalCostPrice
    const before = [await left(), await cost()] as const
    const [{ customerId, items }] = (await confirmed('saleOrders')) as [Row]
    const { skuId, costPrice } = items![0]!

    // 100 metres are 109.36 yards. The line is priced on the yards, but stock and cost have to
    // follow the 100.
    const quantities = { totalCount: 109.36, totalMiCount: 100, totalMaCount: 109.36 }
    const line = { skuId, costPrice, unitPrice: 50, ...quantities }
    const order = { status: 1, customerId, priceForAfterConver: '1', isAutoCutStock: '1' }
    await post(`${base}/insertOrUpdate`, { ...order, items: [line] })
    expect(await cost()).toBe(plus(before[1], 100 * costPrice!))
    expect(await left()).toBe(plus(before[0], 100, 100 * costPrice!))
  },
)

it('a roll of 100 metres leaves stock whole for a works, also when issued in yards', async () => {
  const { post, records, stock } = await companyOf('textile')
  const [before] = await stock()
  const { id, skuId, warehouseId } = (await records('stockLots')).find(({ num }) => num === 100)!
  // 109.3613 yards times 0.9144 come to 99.99997 metres. outCount states the exact 100, so that no
  // remnant of the roll stays behind in stock.
  const cloth = [{ stockCountId: id, count: 109.3613, outCount: 100, coefficient: 0.9144 }]
  const issued = { skuId, warehouseId, totalCount: 109.36, cloth }
  const order = { status: 2, isOutStock: '1', outProcess: { type: 2 }, outExitList: [issued] }
  await post('/outProcedure/insertOrUpdate', order)
  expect((await stock())[0]).toBe(minus(before, 100))
})

it('a partly received purchase order counts as in stock, so that it is not booked in twice', async () => {
  const { get, post, list, stock } = await companyOf('textile')
  const part = (await list('/takeDeliveryItem/getItemList')).find((row) => row.takeState === 2)!
  const id = String(part.takeDeliveryId)
  expect(await get('/purchaseOrder/detail', { id })).toMatchObject({ hasInStock: 1 })
  await expect(post('/purchaseOrder/inStock', { id })).rejects.toThrow('不能转入库')

  const before = await stock()
  // Count and value must be the same after reopening and confirming, even with isInStock set: what
  // had been received is neither lost nor entered twice.
  await post('/purchaseOrder/revoke', { id })
  const reopened = await get<Row>('/purchaseOrder/detail', { id })
  await post('/purchaseOrder/insertOrUpdate', { ...reopened, status: 1, isInStock: 1 })
  expect(await stock()).toEqual(before)
})

it.each(['textile', 'zd', 'xb', 'bh'])('%s books ordered goods at their cost', async (user) => {
  const { records, confirmed } = await companyOf(user)
  const sources = (await confirmed('preOrders')).map(({ id }) => id)
  // The purchases made from a customer's pre-order are told by their sourceId.
  const made = (await records('purchasePreOrders')).filter((one) => sources.includes(one.sourceId!))
  const skus = (await records('products')).flatMap((one) => (one as Row & { skus: Row[] }).skus)
  expect(made).not.toEqual([])
  for (const line of made.flatMap(({ items = [] }) => items))
    expect(line.unitPrice).toBe(skus.find(({ id }) => id === line.skuId)?.costPrice)
})

it('a box sold counts as the pieces in it among the sales of its product', async () => {
  const { get, post, confirmed, list } = await companyOf('bh')
  const ranked = () => get<Row[]>('/app/statistics/productSale', { timeType: '1' })
  // Two reports of the same sales: one without dates, one for timeType '1', the present day.
  const sold = async () => [
    (await post<Row>('/report/product/sale2/total')).totalCount!,
    total(await ranked(), 'totalCount'),
  ]
  const [inAll, today] = (await sold()) as [number, number]
  const [{ customerId, items }] = (await confirmed('saleOrders')) as [Row]
  const unitId = (await list('/unit/list')).find(({ name }) => `${name}` === '箱')?.id
  const line = { skuId: items![0]!.skuId, unitId, totalCount: 2, unitPrice: 700 }
  await post('/grocery/saleOrder/insertOrUpdate', { status: 1, customerId, items: [line] })
  // Two boxes hold 48 pieces; counting the boxes themselves would add 2.
  expect(await sold()).toEqual([inAll + 48, today + 48])
})

it('goods sold by the roll cost what their metres do', async () => {
  const { post, confirmed } = await companyOf('zd')
  const cost = async () => (await post<Row>('/saleOrder/profit/1/total')).totalCostPrice
  const before = await cost()
  const [{ customerId, items }] = (await confirmed('saleOrders')) as [Row]
  const { skuId, costPrice, cloth } = items![0] as Row & { cloth: Row }
  // The eight rolls hold 396 metres together, and the cost is per metre, so it is 396 that
  // multiplies it, not 8.
  const rolls = { unitId: cloth.otherUnitId, totalCount: 8, cloth: { ...cloth, num: 396 } }
  const line = { ...rolls, skuId, costPrice, unitPrice: 105 }
  const order = { status: 1, customerId, items: [line] }
  const saved = await post<Row>('/zdb/saleOrder/insertOrUpdate', order)
  expect(saved.cost).toBe(396 * Number(costPrice))
  expect(await cost()).toBe(plus(before, saved.cost))
})

it('a booking that is saved without the ids of its lines keeps what was converted', async () => {
  const { get, post, confirmed } = await companyOf('xb')
  const orderId = (await confirmed('purchasePreOrders'))[0]!.id!
  const read = () => get<Row>('/purchasePreOrder/detail', { id: String(orderId) })
  // Read before the conversion, these lines still carry the old converted count when they are
  // saved again below.
  const { items = [], ...order } = await read()
  const part = { orderId, itemId: items[0]!.id, count: 1 }
  await post('/purchasePreOrder/toPurchaseOrderInBatches', { items: [part] })

  // The lines can no longer be matched by id, and the count they bring is outdated; the one the
  // server holds has to win.
  const lines = items.map((line) => ({ ...line, id: undefined }))
  const counts = async () =>
    (await read()).items!.map(({ alreadyPurchaseOrderCount }) => alreadyPurchaseOrderCount)
  const before = await counts()
  expect(before[0]).toBe(plus(items[0]!.alreadyPurchaseOrderCount, 1))
  // Status 2 leaves the booking open and 1 confirms it, so both kinds of save are tried.
  for (const status of [2, 1])
    await post('/purchasePreOrder/insertOrUpdate', { ...order, status, items: lines })
  expect(await counts()).toEqual(before)
})

it('goods returned to their supplier leave stock at the length that had entered it', async () => {
  const { post, confirmed, stock } = await companyOf('textile')
  const [{ supplierId, warehouseId, items }] = (await confirmed('purchaseOrders')) as [Row]
  const [count] = await stock()
  // The first roll leaves with its enterCount of 24.5 instead of 25, the second with its outCount
  // of 10 instead of 10.94: 34.5 altogether.
  const cloth = [
    { count: 25, enterCount: 24.5 },
    { count: 10.94, outCount: 10, coefficient: 0.9144 },
  ]
  const line = { skuId: items![0]!.skuId, unitPrice: 5, cloth }
  const refund = { status: 1, isAutoCutStock: 1, supplierId, warehouseId, items: [line] }
  await post('/purchaseRefund/insertOrUpdate', refund)
  expect((await stock())[0]).toBe(minus(count, 34.5))
})

it('a roll that a customer brings back is worth what it was before', async () => {
  const { post, confirmed, records, stock } = await companyOf('textile')
  const [{ supplierId, warehouseId, items }] = (await confirmed('purchaseOrders')) as [Row]
  const { skuId } = items![0]!
  const bought = { skuId, unitPrice: 15, takeCount: 50, cloth: [{ count: 50 }] }
  const purchase = { status: 1, supplierId, warehouseId, items: [bought] }
  const { id } = await post<Row>('/purchaseOrder/insertOrUpdate', purchase)
  await post('/purchaseOrder/inStock', { id })
  const before = await stock()

  // The lot is recognised by its price of 15, so no earlier lot may have the same one.
  const stockCountId = (await records('stockLots')).find((lot) => lot.unitPrice === 15)!.id
  const sold = { skuId, unitPrice: 20, totalCount: 50, cloth: [{ stockCountId, count: 50 }] }
  const [{ customerId }] = (await confirmed('saleOrders')) as [Row]
  const shared = { status: 1, customerId, items: [sold] }
  await post('/saleOrder/insertOrUpdate', { ...shared, isAutoCutStock: 1 })
  // 50 metres bought at 15 take 750 out of stock; the sales price of 20 plays no part.
  expect(await stock()).toEqual([minus(before[0], 50), minus(before[1], 750)])
  // Valued at its sales price, the returned roll would bring in 1000 for the 750 that had left.
  await post('/saleRefund/insertOrUpdate', { ...shared, warehouseId, isAutoEnterStock: 1 })
  expect(await stock()).toEqual(before)
})

it('part of ordered goods is purchased with its part of their stock quantity and fee', async () => {
  const { post, confirmed, list, records } = await companyOf('zd')
  const [{ supplierId, items }] = (await confirmed('purchaseOrders')) as [Row]
  const unitId = (await list('/unit/list')).find(({ name }) => `${name}` === '码')?.id
  const { skuId, cloth } = items![0]!
  // The fee goes by weight: 100 at 0.06 weigh 6, which at 2 each cost 12 and with 770 for the
  // goods make the total of 782.
  const goods = { skuId, unitId, unitPrice: 7.7, unitWeight: 0.06, processUnitPrice: 2 }
  const order = await post<Row>('/purchasePreOrder/insertOrUpdate', {
    status: 1,
    supplierId,
    items: [{ ...goods, totalCount: 100, cloth: { num: 91.44 }, totalPrice: 782 }],
  })
  const part = { orderId: order.id, itemId: order.items![0]!.id, count: 40 }
  await post('/purchasePreOrder/toPurchaseOrderInBatches', { items: [part] })
  const { unitId: stockUnit } = cloth as unknown as UnitQuantity
  // 40 of 100 take 40% of 91.44, rounded to 36.58. They weigh 2.4, charged as 3, so 308 and a fee
  // of 6 make 314.
  expect((await records('purchaseOrders')).at(-1)!.items).toMatchObject([
    { totalCount: 40, cloth: { unitId: stockUnit, num: 36.58 }, totalPrice: 40 * 7.7 + 3 * 2 },
  ])
})

it('each line of a new purchase order is received apart, unless its goods came with it', async () => {
  const { post, confirmed, list, stock } = await companyOf('textile')
  const [{ supplierId, warehouseId, items }] = (await confirmed('purchaseOrders')) as [Row]
  const line = { skuId: items![0]!.skuId, unitPrice: 8, takeCount: 60 }
  const order = { status: 1, supplierId, warehouseId, items: [line, { ...line, takeCount: 40 }] }
  const { id } = await post<Row>('/purchaseOrder/insertOrUpdate', order)
  await post('/purchaseOrder/insertOrUpdate', { ...order, isInStock: 1 })
  const waiting = async () =>
    (await list('/takeDeliveryItem/getItemList')).filter((row) => row.takeDeliveryId === id)
  const [count] = await stock()

  // The first row waiting is the order's second line, the one of 40; 39 of it enter stock.
  const arrival = { id: (await waiting())[0]!.id, totalCount: 40, receiveStatus: 3 }
  await post('/takeDeliveryItem/stockIn', { ...arrival, cloth: [{ count: 40, enterCount: 39 }] })
  // Receiving one line closes that one at state 3 and leaves the line of 60 untouched at state 1.
  expect(await waiting()).toMatchObject([
    { takeState: 3, placeCount: 40, stockCount: 39 },
    { takeState: 1, placeCount: 60, stockCount: 0, warehouseName: '总仓' },
  ])
  expect((await stock())[0]).toBe(plus(count, 39))
})

it('an order that links a pre-purchase converts as much of it as it buys', async () => {
  const { get, post, confirmed } = await companyOf('textile')
  const [{ supplierId, items }] = (await confirmed('purchaseOrders')) as [Row]
  const line = { skuId: items![0]!.skuId, unitPrice: 8 }
  const booked = { status: 1, supplierId, items: [{ ...line, totalCount: 100 }] }
  const { id } = await post<Row>('/purchasePreOrder/insertOrUpdate', booked)
  const read = () => get<Row>('/purchasePreOrder/detail', { id: String(id) })

  // sourceId and sourceType link the two orders; the new line names no line of the booking, it
  // just has the same sku.
  const linked = { status: 1, supplierId, sourceId: id, sourceType: 32 }
  await post('/purchaseOrder/insertOrUpdate', { ...linked, items: [{ ...line, takeCount: 40 }] })
  const part = { alreadyPurchaseOrderCount: 40, purchaseQuantity: 60 }
  expect(await read()).toMatchObject({ convertPurchaseOrderStatus: 2, items: [part] })

  // With isMultipleToPurchase at 0 one purchase finishes the booking: nothing is left to buy and
  // the status goes from 2 to 3, though the converted count stays 40.
  const config = { isMultipleToPurchase: 0 }
  await post('/__test/configure', { username: 'textile', config })
  const rest = { alreadyPurchaseOrderCount: 40, purchaseQuantity: 0 }
  expect(await read()).toMatchObject({ convertPurchaseOrderStatus: 3, items: [rest] })
})

it('cloth that comes back from a works is worth its net cost at the length that enters stock', async () => {
  const { post, records, stock } = await companyOf('textile')
  const before = await stock()
  const { skuId, warehouseId } = (await records('stockLots'))[0]!
  // 96 metres enter stock at 10 each, so the value grows by 960; counting the 100 would give 1000.
  const received = {
    skuId,
    warehouseId,
    jingUnitPrice: 10,
    cloth: [{ count: 100, enterCount: 96 }],
  }
  const order = { status: 1, isAutoCutStock: 1, stockOutflowId: 1, outProcess: { type: 2 } }
  const lines = { outExitList: [{ skuId, totalCount: 100 }], outEntryList: [received] }
  await post('/outProcedure/insertOrUpdate', { ...order, ...lines })
  expect(await stock()).toEqual([plus(before[0], 96), plus(before[1], 960)])
})

it('the records of a works tell how much cloth has come back, not how much is charged', async () => {
  const { post } = await companyOf('textile')
  const { data } = await post<Page>('/outProcess/getDyeProductList', { type: 2 })
  // The two counts of the last record differ, so one shown in place of the other would be noticed.
  expect(data.at(-1)).toMatchObject({ embryoCountValue: 200, embryoCount: 190 })
})

it('a bought line is of the dye lot that its rolls are in stock with', async () => {
  const { confirmed } = await companyOf('textile')
  const lines = (await confirmed('purchaseOrders')).flatMap(({ items }) => items) as TextileLine[]
  expect(lines.filter(({ vat, cloth }) => cloth?.some((roll) => roll.vat !== vat))).toEqual([])
})

it('goods that enter stock with the save of their purchase have a date there', async () => {
  const { post, list, confirmed } = await companyOf('textile')
  const copy = (await confirmed('purchaseOrders')).find(({ hasInStock }) => hasInStock)
  // A new document's form has an empty time of its last change.
  const unsaved = { id: '', number: '', updateTime: '' }
  // The blanks are spread after the copy, so the server gets a new document rather than the old
  // one once more.
  await post('/purchaseOrder/insertOrUpdate', { ...copy, ...unsaved, status: 1, isInStock: 1 })
  expect((await list('/stockEnter/list')).filter(({ enterTime }) => !enterTime)).toEqual([])
})

it.each([
  ['pre-order', 'preOrders', '/salePreOrder/toSaleOrder'],
  ['picking note', 'pickingNotes', '/saleDistribution/toSaleOrder'],
])('the goods of a %s that becomes a sales order have their cost', async (_kind, source, path) => {
  const { post, records, confirmed } = await companyOf('textile')
  // The route's answer is not used; the new order is the one whose id was not there before.
  const known = new Set((await records('saleOrders')).map(({ id }) => id))
  const open = (await confirmed(source)).filter(({ saleOrderId }) => !saleOrderId)
  await post(path, { id: open.at(-1)!.id })
  const made = (await records('saleOrders')).find(({ id }) => !known.has(id))
  // A missing costPrice fails too, as undefined is not greater than 0.
  expect(made?.items?.every(({ costPrice }) => costPrice! > 0)).toBe(true)
})

it('a picking note with a short roll can be shipped once it is confirmed', async () => {
  const { post, records } = await companyOf('textile')
  // The line is copied without its id, since it becomes part of a new note.
  const { id: _id, ...line } = (await records('pickingNotes'))[0]!.items![0]!
  // The roll is short by one: placeCount says 100, totalCount 99.
  const items = [{ ...line, distributionState: 2, placeCount: 100, totalCount: 99 }]
  const { id } = await post<Row>('/saleDistribution/insertOrUpdate', { status: 1, items })
  await post('/saleDistribution/state4Sent', { id })
  const note = (await records('pickingNotes')).find((row) => row.id === id)
  expect(note).toMatchObject({ saleTime: expect.any(String) })
})

it('a picking note made from a declaration of last week is of today', async () => {
  const { post, records, confirmed } = await companyOf('textile')
  const { id: orderId, items } = (await confirmed('declarations'))[0]!
  const part = { orderId, itemId: items![0]!.id, count: 1 }
  await post('/saleDeclaration/toSaleDistributionInBatches', { items: [part] })
  const note = (await records('pickingNotes')).find(({ sourceId }) => sourceId === orderId)
  // isSame reads undefined as now, so this asks whether the note's time is today.
  expect(dayjs(note!.orderTime).isSame(undefined, 'day')).toBe(true)
})

it('money beyond an order that is settled from its row is an advance', async () => {
  const { get, post, list } = await companyOf('textile')
  const orders = await list('/saleOrder/list')
  const order = orders.find((row) => row.status === 1 && row.unreceivePrice! > 0)!
  const advance = () =>
    get<number>('/customer/getPreReceiveAmount', { id: String(order.customerId) })
  const unused = await advance()
  // Ten more than is open: the order takes what it lacks and goes to 0, and the other 10 join the
  // advance.
  const receiveAmount = plus(order.unreceivePrice, 10)
  await post('/finance/receiveForOrder', { id: order.id, settleId: '1', receiveAmount })
  const { unreceivePrice } = await get<Row>('/saleOrder/detail', { id: String(order.id) })
  expect([unreceivePrice, await advance()]).toEqual([0, plus(unused, 10)])
})
