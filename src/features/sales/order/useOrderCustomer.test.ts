/*
 * Runs the sales order without its page to check what choosing a customer, copying an order or
 * taking a pre-order does to the form. The open helper fakes the server, with answers by path that
 * a test can replace, and returns the order with a choose function. That function sets the
 * customer on the form before calling selectCustomer, which reads the choice from there, and then
 * lets pending requests finish.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { modals } from '@/platform/dialogs/state'
import { textileOrder } from './textile/edition'
import { useSalesOrder } from './useSalesOrder'

afterEach(() => vi.restoreAllMocks())

async function open(query: Record<string, string> = {}, answers: Record<string, unknown> = {}) {
  // An answer may also be a promise, which lets a test decide when the request ends.
  fakeServer(({ path }) => answers[path] ?? ok(path.endsWith('hasDeployModel') ? false : []))
  const order = await inPage(() => useSalesOrder(textileOrder), query)
  const choose = async (id: number) => {
    Object.assign(order.doc.form, { customerId: id, customerName: `客户${id}` })
    await order.customer.selectCustomer()
    await flushPromises()
    return order.doc.form
  }
  return { order, choose }
}

test('a customer chosen before the salesmen have come brings one too', async () => {
  let arrive!: (employees: unknown) => void
  const { order, choose } = await open(undefined, {
    '/employee/dropdownList': new Promise((resolve) => (arrive = resolve)),
    '/customer/get': ok({ id: 3, businessId: 12 }),
  })
  // Not awaited here: the choice cannot finish until the employees have come, so waiting would
  // block the test before arrive is called.
  const chosen = choose(3)
  await flushPromises()
  arrive(ok([{ id: 12, name: '周敏' }]))
  await chosen
  expect(order.doc.form).toMatchObject({ salesman: 12, salesmanName: '周敏' })
})

test('a copy shows what the customer owes by now', async () => {
  const stored = { id: 7, status: 3, customerId: 3, currencySign: '$', beforeDebt: 100 }
  const { order } = await open(
    { id: '7' },
    { '/saleOrder/detail': ok(stored), '/customer/getDebtAmount': ok(250) },
  )
  // A stored order shows the debt saved with it, although the server would already answer 250.
  // Making the copy is what asks for the current amount.
  expect(order.customer.beforeDebt).toBe('$100.00')
  order.doc.setShowNewOrder()
  await flushPromises()
  expect(order.customer.beforeDebt).toBe('$250.00')
})

// A setting of 0 hides the debt. One that is blank, as in the test above, does not.
test.each([
  [1, '￥100.00'],
  [0, ''],
])('with the debt on orders set to %s, a stored order shows "%s"', async (shown, text) => {
  const { order } = await open(
    { id: '7' },
    {
      '/saleOrder/detail': ok({ id: 7, customerId: 3, beforeDebt: 100 }),
      '/companyConfig/getDetail': ok({ orderShowBeforeDebt: shown }),
    },
  )
  expect(order.customer.beforeDebt).toBe(text)
})

const CURRENCIES = [
  { id: 1, name: '人民币', sign: '￥', exchangeRate: 1 },
  { id: 2, name: '美元', sign: '$', exchangeRate: 7, isDefault: 1 },
]
const DOLLAR = { currencyId: 2, currencyName: '美元', currencySign: '$', exchangeRate: 7 }

test("an order is in its customer's currency, then in that of its pre-order", async () => {
  const { order, choose } = await open(undefined, {
    '/productCurrency/list': ok(CURRENCIES),
    '/customer/get': ok({ id: 3, currencyId: 1 }),
  })
  // Without a customer the order starts in the default currency, which is the dollar here.
  expect(order.doc.form).toMatchObject(DOLLAR)
  expect(await choose(3)).toMatchObject({ currencyId: 1, currencySign: '￥', exchangeRate: 1 })
  const items = [{ id: 1, skuDetail: { costPrice: 14 } }]
  await order.returnChooseOrder({ id: 9, customerId: 3, currencyId: 2, items })
  expect(order.doc.form).toMatchObject(DOLLAR)
  // The pre-order's rate has to be on the form before its lines are priced: 14 / 7 = 2, while the
  // customer's rate of 1 would leave 14.
  expect(order.lines.items).toMatchObject([{ costPrice: 2 }])
})

test('a pre-order replaces the lines, and its goods do not go to the customer before', async () => {
  const { order, choose } = await open()
  await choose(4)
  order.customer.releasePreOrder()
  expect(order.doc.form, 'sent only with a link').not.toHaveProperty('sourceType')
  // Both values belong to customer 4 and have to be emptied when the pre-order brings customer 3.
  Object.assign(order.doc.form, { authMerchantId: 8, customerLocation: '旧仓库' })
  await order.returnChooseOrder({ id: 9, customerId: 3, items: [{ id: 1 }, { id: 2 }] })
  expect(order.doc.form).toMatchObject({ authMerchantId: '', customerLocation: '', sourceId: 9 })

  order.lines.items.pop()
  const again = order.returnChooseOrder({ id: 9, customerId: 3, items: [{ id: 1 }, { id: 2 }] })
  // Lines are already there, so the order asks first. The dialog must be settled before the
  // promise is awaited, or the test would hang.
  modals[0]!.settle('')
  await again
  // One line was left after the pop, so adding the pre-order's lines instead of replacing would
  // give 3.
  expect(order.lines.items).toHaveLength(2)
})
