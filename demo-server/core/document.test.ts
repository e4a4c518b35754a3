// @vitest-environment node
import { expect, test } from 'vitest'
import type { ApprovalInfo } from '@/api/types/approval'
import type { Customer } from '@/api/types/partner'
import type { SaleOrder } from '@/api/types/sales'
import type { PageResult } from '@/common/request/types'
import type { StockLot } from '../trade/stock.ts'
import type { Stored } from './collection.ts'
import { logIn } from './testClient.ts'

type Order = Required<SaleOrder>
type Task = { id: string; approvalInfos?: ApprovalInfo[] }

/** A client, and the body of a new order for 10 units at 5 with 20 received. */
async function desk(username: string, base = '/saleOrder') {
  const client = await logIn(username)
  // The first listed order lends its customer, `skuId` and warehouse to the new one, so that
  // saving moves the very numbers that `figures` reads.
  const { data } = await client.post<PageResult<Order>>(`${base}/list`, { status: 1 })
  const { id, customerId, items } = data[0] as Order
  const { skuId, warehouseId } = items[0] ?? {}
  const body = {
    requestId: 'one',
    status: 1,
    customerId,
    items: [{ skuId, warehouseId, totalCount: 10, unitPrice: 5 }],
    receives: [{ receiveAmount: 20 }],
  }
  return {
    ...client,
    body,
    // The request id stays the same unless a change overrides it, so two plain saves look like one
    // request sent twice.
    save: (changes = {}) => client.post<Order>(`${base}/insertOrUpdate`, { ...body, ...changes }),
    async figures() {
      // Reads stock through the demo order and not the new one, so it works before the new order
      // exists and after its deletion.
      const order = await client.get<Order>(`${base}/detail`, { id: String(id) })
      const customer = await client.get<Customer>('/customer/get', { id: String(customerId) })
      const { total } = await client.post<PageResult<Order>>(`${base}/list`)
      const stock = Number(order.items[0]?.stocks?.[0]?.num)
      return { stock, debt: Number(customer.totalDebt), orders: Number(total) }
    },
  }
}

test.each([
  ['textile', '/saleOrder'],
  ['zd', '/zdb/saleOrder'],
  ['xb', '/zdb/saleOrder'],
  ['bh', '/grocery/saleOrder'],
])('%s: confirming books stock and debt; revoking and deleting undo it', async (user, base) => {
  const { save, post, figures } = await desk(user, base)
  const before = await figures()
  const { id } = await save()
  // Ten units leave the stock. The debt rises by 10 × 5 − 20 = 30, compared with a tolerance for
  // rounding in floating point.
  const booked = { stock: before.stock - 10, debt: expect.closeTo(before.debt + 30) }
  expect(await figures()).toMatchObject(booked)
  await expect(save({ id, remark: '改' })).rejects.toThrow('不能修改')

  await post(`${base}/revoke`, { id })
  // Revoking gives stock and debt back but keeps the order, hence one more than before.
  expect(await figures()).toEqual({ ...before, orders: before.orders + 1 })
  // The request id repeats here, but the `id` makes the body differ from the first save, so it is
  // not dropped as a repeat.
  await save({ id })
  expect(await figures()).toMatchObject(booked)
  await post(`${base}/del`, { id })
  expect(await figures()).toEqual(before)
})

test('a save is dropped only when request id and body both repeat', async () => {
  const { save, post } = await desk('textile')
  const { id } = await save()
  expect((await save()).id).toBe(id)
  expect((await save({ remark: '另一单' })).id).not.toBe(id)
  expect((await save({ requestId: 'two' })).id).not.toBe(id)

  await post('/saleOrder/revoke', { id, status: 3 })
  // Once the first order is revoked with this status, the identical request makes a new order
  // instead of answering with the old one.
  expect((await save()).id).not.toBe(id)
})

test('an order refused for lack of stock leaves nothing behind', async () => {
  const { save, post, figures, body } = await desk('textile')
  await post('/__test/configure', { username: 'textile', config: { stockNegative: 0 } })
  const before = await figures()
  // The second line is the one meant to fail, so anything already booked for the first would show
  // in the figures.
  const items = [...body.items, { ...body.items[0], totalCount: 99999 }]
  await expect(save({ items })).rejects.toThrow('库存不足')
  expect(await figures()).toEqual(before)
})

test('a typed length is not cut from a roll that the same order names', async () => {
  const { save, post } = await desk('textile')
  await post('/__test/configure', { username: 'textile', config: { stockNegative: 0 } })
  const query = { username: 'textile', collection: 'stockLots' }
  const lots = await post<Stored<StockLot>[]>('/__test/records', query)
  const { id, num, skuId, warehouseId } = lots.find((lot) => lot.isRoll && lot.num > 0)!
  // The typed length of 1 comes first and names no roll. With a roll of 50, cutting it there would
  // leave 49 for the second piece, which asks for all 50, and the order would be refused.
  const cloth = [{ count: 1 }, { count: num, outCount: num, stockCountId: id }]
  const items = [{ skuId, warehouseId, totalCount: num + 1, unitPrice: 5, cloth }]
  expect(await save({ items })).toMatchObject({ status: 1 })
})

test('under a flow only the second approval confirms; a rejected order can be sent again', async () => {
  const { save, post, figures } = await desk('approval')
  const before = await figures()
  const { id, number, status, approveStatus } = await save({ discount: 5 })
  // The body asks for status 1, yet under a flow saving does not confirm.
  expect([status, approveStatus]).toEqual([2, 0])

  const flow = { businessKey: `${number}:${id}`, key: 'saleOrder' }
  const tasks = () => post<PageResult<Task>>('/flow/task/list', { businessKey: number })
  // The task is fetched anew for each decision, because every step creates its own.
  const decide = async (isPass: boolean) =>
    post('/flow/task/complete', { taskId: (await tasks()).data[0]?.id, isPass })

  await post('/approvalFlow/start', flow)
  await post('/approvalFlow/reset', flow)
  expect((await tasks()).total).toBe(0)
  await post('/approvalFlow/start', flow)
  // 10 × 5 less the discount of 5 makes 45.
  expect((await tasks()).data[0]?.approvalInfos?.[0]?.info?.data).toMatchObject({ 金额: 45 })
  expect(await decide(false)).toBe(3)
  await post('/approvalFlow/start', flow)
  // A 2 after the first approval means still running; stock moves only when the second gives 1.
  expect(await decide(true)).toBe(2)
  expect((await figures()).stock).toBe(before.stock)
  expect(await decide(true)).toBe(1)
  expect((await figures()).stock).toBe(before.stock - 10)
})

test('an approved application gives the customer the rating that it asks for', async () => {
  const { get, post } = await logIn('textile')
  const [customer] = (await post<PageResult<Customer>>('/customer/list')).data
  const levels = await post<PageResult<{ id: string; name: string }>>('/customerLevel/list')
  // Must differ from the current level, or the last check would pass without any change.
  const level = levels.data.find(({ id }) => id !== customer?.levelId)
  await post('/approveApply/add', {
    approveKey: 'customerLevel',
    sourceId: customer?.id,
    content: { value: level?.id, text: level?.name },
  })
  const approve = async () => {
    const tasks = await post<PageResult<Task>>('/flow/task/list', { key: 'customerLevel' })
    return post('/flow/task/complete', { taskId: tasks.data[0]?.id, isPass: true })
  }
  // The array's elements are awaited in order, so the second call finds the task that the first
  // one created.
  expect([await approve(), await approve()]).toEqual([2, 1])
  const { levelName } = await get<Customer>('/customer/get', { id: String(customer?.id) })
  expect(levelName).toBe(level?.name)
})
