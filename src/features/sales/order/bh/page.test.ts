import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import type { ReceiptLine } from '@/api/types/document'
import type { BhSaleOrderItem, SaleOrder } from '@/api/types/sales'
import { printOpener } from '@/common/contracts/print'
import { fakeServer, ok } from '@/common/testing'
import { inPage, mountPage } from '@/documents/testing'
import { modals } from '@/platform/dialogs/state'
import { storage } from '@/platform/storage'
import { commonBody } from '../form'
import { useSalesOrder } from '../useSalesOrder'
import { bhOrder } from './edition'
import { lineOfRecognised } from './lines'
import { useOrderParams } from './useOrderParams'
import { useOrderSwitches } from './useOrderSwitches'

vi.mock('@/common/rights', () => ({ rightsOf: () => () => true, getFunction: () => true }))

async function open(record: SaleOrder<BhSaleOrderItem>) {
  fakeServer(({ path }) => {
    if (path === '/grocery/saleOrder/detail') return ok({ id: 5, status: 2, ...record })
    if (path === '/customParam/list')
      return ok([
        { id: 1, name: '车次' },
        { id: 2, name: '档口' },
      ])
    if (path === '/dict/payType') return ok([{ code: 2, isCash: 1 }])
    return ok(path.endsWith('hasDeployModel') ? false : [])
  })
  const page = await inPage(
    () => {
      const order = useSalesOrder(bhOrder)
      useOrderParams(order.doc)
      return { order, switches: useOrderSwitches(order) }
    },
    { id: '5' },
  )

  function body() {
    const { doc, lines, totals } = page.order
    const { form, configObj, may } = doc
    const sheet = {
      form,
      configObj,
      may,
      items: lines.items,
      totals,
      receives: [],
      accountItems: [],
    }
    return { ...commonBody(sheet), ...bhOrder.toBody(sheet) }
  }
  return { ...page, body }
}

afterEach(() => {
  vi.restoreAllMocks()
  localStorage.clear()
})

test('a stored order is sent again with its typed customer, driver and parameters', async () => {
  const { body } = await open({
    isTempCustomer: 1,
    customerId: 99,
    customerName: '散客',
    driverPhone: '13800000000',
    customParamsObj: [{ id: 2, value: 'A12' }],
  })
  expect(body()).toMatchObject({
    customerName: '散客',
    driverPhone: '13800000000',
    customParamsObj: [{ id: 1 }, { id: 2, name: '档口', value: 'A12' }],
  })
  expect(body()).not.toHaveProperty('customerId')
})

test.each([{ num: 100 }, { totalMiCount: 100 }])(
  'a converted line without rows is not converted twice (%j)',
  async (entered) => {
    const { order, switches } = await open({
      isBatchInput: 1,
      useMiaConver: 1,
      priceForAfterConver: 1,
      items: [{ unitName: '米', totalCount: 109.36, unitPrice: 2, ...entered }],
    })
    const [line] = order.lines.items
    switches.set('priceForAfterConver', true)
    expect(line).toMatchObject({ cloth: [{ count: 100 }], totalCount: 109.36, totalPrice: 218.72 })
    switches.set('switchTransBhformSwitch', false)
    expect(line).toMatchObject({ totalCount: 100, totalMaCount: 109.36 })
    expect(storage.get('priceForAfterConver')).toBe(false)
  },
)

test('a later line with rows turns them on for all, and a recompute counts the negative ones', async () => {
  const { order, switches, body } = await open({
    items: [
      { num: 4, totalCount: 4 },
      { num: 3, totalCount: 3, cloth: [{ count: 5 }, { count: -2 }] },
    ],
  })
  expect(body().items?.map(({ cloth }) => cloth)).toEqual([
    [{ count: 4 }],
    [{ count: 5 }, { count: -2 }],
  ])
  expect(storage.get('switchCloth')).toBeUndefined()
  switches.set('switchTransBhformSwitch', true)
  expect(order.totals.totalCount).toBe(7)
})

test('an order that has shrunk asks about the cash that settled it, not about a deposit', async () => {
  const settledBy = async (receives: ReceiptLine[]) => {
    const items = [{ totalPrice: 60 }, { totalPrice: 40 }]
    const { order } = await open({ receiveType: 2, items, receives })
    order.lines.items = order.lines.items.slice(1)
    const settled = order.settleCash()
    modals[0]?.settle('')
    expect(await settled).toEqual([])
    return order.receipts.rows.map(({ receiveAmount }) => receiveAmount)
  }
  const deposit = { accountCode: 9007, receiveAmount: 30 }
  expect(await settledBy([deposit, { receiveAmount: 70 }])).toEqual([30, 10])
  expect(await settledBy([{ ...deposit, receiveAmount: 100 }])).toEqual([100])
})

test.each([
  ['删除', '', [30, 0]],
  ['不删除', undefined, [30, 70]],
])('an order no longer paid in cash asks once about its cash: %s', async (_, answer, left) => {
  const receives = [{ accountCode: 9007, receiveAmount: 30 }, { receiveAmount: 70 }]
  const { order } = await open({ receiveType: 2, items: [{ totalPrice: 100 }], receives })
  order.doc.form.receiveType = 1
  const settled = order.settleCash()
  expect(modals[0]?.content).toContain('是否删除￥70.00的收款？')
  modals[0]?.settle(answer)
  expect(await settled).toEqual([])
  expect(await order.settleCash()).toEqual([])
  expect(order.receipts.rows.map(({ receiveAmount }) => receiveAmount)).toEqual(left)
})

test.each([
  [2, ['60.00的收款改为￥0.00', '300.00的收款改为￥190.00'], [50, 190, 0]],
  [1, ['是否删除￥60.00', '是否删除￥300.00'], [50, 0, 0]],
])('cash that was received in parts is asked about part by part', async (...row) => {
  const [receiveType, questions, left] = row
  const inCash = { settleId: '8' }
  const receives = [
    { settleId: '9', receiveAmount: 50 },
    { ...inCash, receiveAmount: 300 },
    { ...inCash, receiveAmount: 60 },
  ]
  const items = [{ totalPrice: 240 }, { totalPrice: 170 }]
  const { order } = await open({ receiveType: 2, items, receives })
  order.lines.items = order.lines.items.slice(0, 1)
  order.doc.form.receiveType = receiveType
  const settled = order.settleCash()
  for (const question of questions) {
    expect(modals.at(-1)?.content).toContain(question)
    modals.at(-1)?.settle('')
    await flushPromises()
  }
  expect(await settled).toEqual([])
  expect(order.receipts.rows.map(({ receiveAmount }) => receiveAmount)).toEqual(left)
})

test('the copy of a void order asks about its cash, too', async () => {
  const items = [{ totalPrice: 60 }, { totalPrice: 40 }]
  const { order } = await open({ receiveType: 2, items, receives: [{ receiveAmount: 100 }] })
  order.doc.setShowNewOrder()
  order.lines.items = order.lines.items.slice(1)
  const settled = order.settleCash()
  expect(modals[0]?.content).toContain('￥100.00的收款改为￥40.00')
  modals[0]?.settle('')
  expect(await settled).toEqual([])
})

test('a pre-order in yards turns the conversion on', async () => {
  const { order, body } = await open({})
  order.returnChooseOrder({ id: 9, items: [{ id: 3, unitName: '码', totalCount: 100 }] })
  await flushPromises()
  expect(body()).toMatchObject({
    sourceType: 5,
    useMiaConver: '1',
    totalMiCount: 91.44,
    items: [{ id: undefined, num: 100, totalCount: 100 }],
  })
})

test('a typed parameter stays when the answer of a save lacks it', async () => {
  const { order, body } = await open({})
  order.doc.form.customParamsObj![0]!.value = 'K88'
  order.doc.fill({ id: 5, status: 1 })
  expect(body().customParamsObj?.[0]).toMatchObject({ id: 1, value: 'K88' })
})

test('a void order cannot be saved', async () => {
  const { order } = await open({ status: 3 })
  const state = { ...order.doc, may: () => true }
  const shown = bhOrder.actions.filter((rule) => rule.when(state)).map(({ text }) => text)
  expect(shown).toEqual(['打印/分享', '删除', '复制新增', '变更历史'])
})

test('a recognised line is converted and priced', () => {
  const found = { productName: '绳', unitName: '码', count: 10, unitPrice: 2, costPrice: 1 }
  expect(
    lineOfRecognised(found, { priceForAfterConver: true, switchCloth: true }, {}),
  ).toMatchObject({
    productNumber: '绳',
    num: '',
    cloth: [{ count: 10 }],
    totalCount: 9.14,
    totalPrice: 18.28,
    profitPrice: 9.14,
  })
})

test('an open order that was printed keeps its edits', async () => {
  const record = { id: 5, status: 2, updateTime: '09:00', remark: '' }
  fakeServer(({ path }) => ok(path.endsWith('/detail') ? record : []))
  let doc!: ReturnType<typeof useSalesOrder>['doc']
  const setup = () => {
    doc = useSalesOrder(bhOrder).doc
    return () => null
  }
  const { page } = await mountPage({ setup }, { id: '5' })
  doc.form.remark = '未保存'
  record.updateTime = '09:05'
  const opener = page.offers.get(printOpener) as { refreshOrder(how: object): Promise<void> }
  await opener.refreshOrder({ hideLoading: true })
  expect(doc.form).toMatchObject({ updateTime: '09:05', remark: '未保存' })
})
