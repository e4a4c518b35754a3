/*
 * Checks that the figures of the demo server agree with each other, through the same requests that
 * a client sends. The first group logs in once per edition and compares each report's rows with
 * its total, then the sales report and the accounts with their sources. The last test confirms an
 * open stock report and expects the stock summary to grow by its count. Expected values come from
 * the server's own answers and not from fixed numbers, so the seeded data may change as long as
 * the figures stay above zero.
 */
import { describe, expect, it } from 'vitest'
import { logIn } from '../core/testClient.ts'
import { sum } from '../core/values.ts'

/**
 * Declares the fields as numbers for the sake of the sums, though rows also hold other values;
 * nothing converts them at run time.
 */
type Figures = Record<string, number>
type Page = Figures & { data: Figures[] }

// The list, the entry of its totals ("" when they come beside the rows), and a figure of both.
// prettier-ignore
const reports = [
  ['/report/sale', '', 'unreceivePrice'],
  ['/report/saleRefund', '', 'refundablePrice'],
  ['/report/purchase', '', 'payablePrice'],
  ['/report/purchaseRefund', '', 'unrefundPrice'],
  ['/report/product/sale2', '/report/product/sale2/total', 'totalPrice'],
  ['/saleStat/list', '/saleStat/total', 'totalSalesGrossProfit'],
  ['/saleStat/salesman/list', '/saleStat/salesman/total', 'totalPrice'],
  ['/stockSummaryStat/list', '/stockSummaryStat/total', 'amountClosingBalanceCount'],
  ['/saleOrder/profit/1', '/saleOrder/profit/1/total', 'totalProfitPrice'],
  ['/saleOrder/profit/2', '/saleOrder/profit/2/total', 'totalPrice'],
  ['/saleOrder/profit/item', '/saleOrder/profit/4/total', 'totalPrice'],
  ['/saleOrder/profit/3', '/saleOrder/profit/3/total', 'totalCostPrice'],
  ['/employeeCommission/list', '/employeeCommission/itemList/stat', 'commissionPrice'],
] as const

describe.each(['textile', 'zd', 'xb', 'bh'])('the reports of %s', (user) => {
  it('total what their rows show', async () => {
    const { post } = await logIn(user)
    for (const [list, totals, field] of reports) {
      // A page size of -1 asks for all rows at once. With a normal page the sum would cover only
      // part of what the total counts.
      const page = await post<Page>(list, { pageSize: -1 })
      // An empty entry for the totals means that the figure stands beside `data` in the list's own
      // answer.
      const total = (totals ? await post<Figures>(totals) : page)[field]
      // Without this, an empty report would pass, as its sum and its total would both be 0. The
      // path is given as the message, to tell which report of the loop failed.
      expect(total, list).toBeGreaterThan(0)
      // Compared exactly, so rows and total have to be rounded alike.
      expect(
        sum(page.data, (row) => row[field]),
        list,
      ).toBe(total)
    }
  })

  it('agree with the orders and the accounts', async () => {
    const { post } = await logIn(user)
    const orders = await post<Figures>('/saleOrder/TotalCount', { status: 1 })
    const returns = await post<Figures>('/saleRefund/TotalCount', { status: 1 })
    const { receivablePrice } = await post<Figures>('/report/sale')
    // The sales report is net of returns: confirmed orders of 1000 and returns of 150 must show
    // 850. `toBeCloseTo` allows for the rounding noise of the subtraction.
    expect(receivablePrice).toBeCloseTo(orders.receivablePriceSum! - returns.totalRefundablePrice!)

    const accounts = await post<Page>('/settleAccount/list')
    const { balance } = await post<Figures>('/settleAccount/statistics')
    // The statistic counts movements without opening balances: an account that began with 1000 and
    // holds 1200 adds 200.
    expect(balance).toBeCloseTo(sum(accounts.data, (row) => row.balance! - row.preBalance!))
  })
})

it.each(['overflow', 'loss'])(
  'the stock summary has a confirmed %s in its column',
  async (kind) => {
    const { get, post } = await logIn('textile')
    // Sums the column named after the kind, `overflowCount` or `lossCount`, and is called before
    // and after the confirmation.
    const booked = async () => {
      const { data } = await post<Page>('/stockSummaryStat/list', { pageSize: -1 })
      return sum(data, (row) => row[`${kind}Count`])
    }
    // Must be read before the report is saved, since the test checks the growth and not the
    // absolute figure.
    const before = await booked()
    const [open] = (await post<Page>(`/${kind}Report/list`)).data
    // The whole report is fetched because the save sends it back complete, with nothing but its
    // status changed. The first report in the list has to be an unconfirmed one for the sum to
    // grow.
    const report = await get<Figures>(`/${kind}Report/detail`, { id: String(open!.id) })
    await post(`/${kind}Report/insertOrUpdate`, { ...report, status: 1 })
    expect(await booked()).toBeCloseTo(before + report.totalCount!)
  },
)
