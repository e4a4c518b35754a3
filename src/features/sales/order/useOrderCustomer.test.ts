import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { modals } from '@/platform/dialogs/state'
import { bhOrder } from './bh/edition'
import type { OrderLine, SalesOrderEdition } from './edition'
import { textileOrder } from './textile/edition'
import { useCustomerDetails, type CustomerDetails } from './useCustomerDetails'
import { useSalesOrder } from './useSalesOrder'
import { xbOrder } from './xb/edition'
import { zdOrder } from './zd/edition'

afterEach(() => vi.restoreAllMocks())

async function open(query: Record<string, string> = {}, answers: Record<string, unknown> = {}) {
  fakeServer(({ path }) => answers[path] ?? ok(path.endsWith('hasDeployModel') ? false : []))
  let details!: CustomerDetails
  const order = await inPage(() => {
    const page = useSalesOrder(zdOrder)
    details = useCustomerDetails(page.doc, page.customer)
    return page
  }, query)
  const choose = async (id: number) => {
    Object.assign(order.doc.form, { customerId: id, customerName: `客户${id}` })
    await order.customer.selectCustomer({ id, name: `客户${id}` })
    await flushPromises()
    return order.doc.form
  }
  return { order, details, choose }
}

test('the customer of the query, chosen again, keeps the pick-up person', async () => {
  const { order, choose } = await open({ cid: '3', cname: '客户3' })
  order.doc.form.authMerchantId = 8
  expect(await choose(3)).toMatchObject({ authMerchantId: 8 })
  expect(await choose(4)).toMatchObject({ authMerchantId: '' })
})

test("another customer's order does not lead to the pre-order, whose lines stay", async () => {
  const { order, choose } = await open()
  const preOrder = { id: 9, number: 'DH9', customerId: 3, items: [{ id: 1 }] }
  await order.returnChooseOrder(preOrder)
  order.lines.items[0]!.remark = '加急'
  expect(await choose(4)).toMatchObject({ sourceId: '', sourceNo: '', sourceType: '' })
  expect(await choose(3)).toMatchObject({ sourceId: 9, sourceNo: 'DH9', sourceType: 5 })

  await choose(4)
  await order.returnChooseOrder(preOrder)
  expect(order.doc.form).toMatchObject({ sourceId: 9, customerId: 3 })
  expect(order.lines.items).toMatchObject([{ remark: '加急' }])
})

test('a customer chosen before the salesmen have come brings one too', async () => {
  let arrive!: (employees: unknown) => void
  const { order, choose } = await open(undefined, {
    '/employee/dropdownList': new Promise((resolve) => (arrive = resolve)),
    '/customer/get': ok({ id: 3, businessId: 12 }),
  })
  const chosen = choose(3)
  await flushPromises()
  arrive(ok([{ id: 12, name: '周敏' }]))
  await chosen
  expect(order.doc.form).toMatchObject({ salesman: 12, salesmanName: '周敏' })
})

test.each([
  { salesman: 5, salesmanName: '陈建华' },
  { salesman: '', salesmanName: undefined },
])('the salesman of a customer chosen by mistake does not stay: %j', async (before) => {
  const answers: Record<string, unknown> = {
    '/employee/dropdownList': ok([{ id: 12, name: '周敏' }]),
    '/customer/get': ok({ id: 3, businessId: 12 }),
  }
  const { order, choose } = await open(undefined, answers)
  Object.assign(order.doc.form, before)
  expect(await choose(3)).toMatchObject({ salesman: 12 })
  answers['/customer/get'] = ok({ id: 4, businessId: 0 })
  expect(await choose(4)).toMatchObject(before)
})

test('a copy shows what the customer owes by now', async () => {
  const stored = { id: 7, status: 3, customerId: 3, currencySign: '$', beforeDebt: 100 }
  const { order, details } = await open(
    { id: '7' },
    { '/zdb/saleOrder/detail': ok(stored), '/customer/getDebtAmount': ok(250) },
  )
  expect(details.beforeDebt).toBe('$100.00')
  order.doc.setShowNewOrder()
  await flushPromises()
  expect(details.beforeDebt).toBe('$250.00')
})

test.each([
  [1, '￥100.00'],
  [0, ''],
])('with the debt on orders set to %s, a stored order shows "%s"', async (shown, text) => {
  const { details } = await open(
    { id: '7' },
    {
      '/zdb/saleOrder/detail': ok({ id: 7, customerId: 3, beforeDebt: 100 }),
      '/companyConfig/getDetail': ok({ orderShowBeforeDebt: shown }),
    },
  )
  expect(details.beforeDebt).toBe(text)
})

const CURRENCIES = [
  { id: 1, name: '人民币', sign: '￥', exchangeRate: 1, isDefault: 1 },
  { id: 2, name: '美元', sign: '$', exchangeRate: 7 },
]
const YUAN = { currencyId: 1, currencySign: '￥', exchangeRate: 1 }
const DOLLAR = { currencyId: 2, currencyName: '美元', currencySign: '$' }

test('a customer picked before the picker knew their currency brings it all the same', async () => {
  const { choose } = await open(undefined, {
    '/productCurrency/list': ok(CURRENCIES),
    '/customer/get': ok({ id: 3, currencyId: 2 }),
  })
  expect(await choose(3)).toMatchObject(DOLLAR)
})

test.each(Object.entries({ textileOrder, zdOrder, xbOrder, bhOrder }))(
  "%s stays in its pre-order's currency, however late the currencies come",
  async (_, edition) => {
    let release!: () => void
    const late = new Promise<void>((resolve) => (release = resolve))
    fakeServer(async ({ path }) => {
      if (path !== '/productCurrency/list') return ok(path.endsWith('hasDeployModel') ? false : [])
      await late
      return ok(CURRENCIES)
    })
    const order = await inPage(() =>
      useSalesOrder(edition as unknown as SalesOrderEdition<OrderLine, string>),
    )
    const { form } = order.doc
    const link = async (id: number, currency: object) => {
      const items = [{ id: 1, unitPrice: 9 }]
      const linked = order.returnChooseOrder({ id, customerId: 3, items, ...currency })
      modals[0]?.settle('')
      await linked
      await flushPromises()
    }
    const choose = async (id: number) => {
      Object.assign(form, { customerId: id, customerName: `客户${id}` })
      await order.customer.selectCustomer({ id, name: `客户${id}`, currencyId: 1 })
      await flushPromises()
    }
    order.receipts.rows = [{ receiveAmount: 5 }]
    await link(9, DOLLAR)
    release()
    await flushPromises()
    expect(form).toMatchObject({ ...DOLLAR, exchangeRate: 7 })
    expect(order.receipts.rows).toEqual([{ receiveAmount: 5 }])
    expect(document.body.textContent, 'of the receipt').toContain('币种已随关联订单改变')

    await choose(3)
    expect(form).toMatchObject(DOLLAR)
    expect(modals).toEqual([])
    const chosen = choose(4)
    await flushPromises()
    expect(form, 'until the user has answered').toMatchObject(DOLLAR)
    modals[0]!.settle('')
    await chosen
    expect(form).toMatchObject(YUAN)
    await link(9, DOLLAR)
    expect(form).toMatchObject(DOLLAR)
    // A pre-order without one leaves the order its own.
    await link(8, {})
    expect(form).toMatchObject(YUAN)
  },
)

type Order = Awaited<ReturnType<typeof open>>['order']

test.each<[string, (order: Order) => unknown]>([
  ['a line', ({ lines }) => (lines.items = [{ unitPrice: 9 }])],
  ['a receipt', ({ receipts }) => (receipts.rows = [{ receiveAmount: '9' }])],
  ['the freight', ({ doc }) => (doc.form.supplierOtherOrder = { totalPrice: 9 })],
])('the currency that %s is in changes only with the consent of the user', async (_, enter) => {
  let arrive!: (currencies: unknown) => void
  const { order } = await open(undefined, {
    '/productCurrency/list': new Promise((resolve) => (arrive = resolve)),
  })
  const { form } = order.doc
  const choose = async (id: number, currencyId: number) => {
    form.customerId = id
    void order.customer.selectCustomer({ id, name: `客户${id}`, currencyId })
    await flushPromises()
  }
  await choose(3, 2)
  arrive(ok(CURRENCIES))
  await flushPromises()
  expect(form, 'without figures').toMatchObject({ ...DOLLAR, exchangeRate: 7 })

  enter(order)
  await choose(4, 2)
  expect(modals, 'the same currency').toEqual([])
  await choose(5, 1)
  expect(modals).toMatchObject([{ confirmText: '改为人民币', cancelText: '保留美元' }])
  modals[0]!.settle()
  await choose(5, 1)
  expect(modals, 'the same customer').toEqual([])
  expect(form).toMatchObject(DOLLAR)

  await choose(6, 1)
  modals[0]!.settle('')
  await flushPromises()
  expect(form).toMatchObject(YUAN)
})
