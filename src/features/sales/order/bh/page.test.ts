/*
 * Opens the `bh` sales order against a fake server and checks what it would send back, what its
 * lines and totals become, and which actions it offers. `open` mounts the page with order 5 and
 * returns the order, its switches and a `body` function that builds the save body from the current
 * state. Most tests give a stored record, change a switch, line or field, and compare the result.
 * The recognised line is checked as a pure function, and the refresh test mounts a page of its own
 * because it needs the offered print opener.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import type { BhSaleOrderItem, SaleOrder } from '@/api/types/sales'
import { printOpener } from '@/common/contracts/print'
import { fakeServer, ok } from '@/common/testing'
import { inPage, mountPage } from '@/documents/testing'
import { storage } from '@/platform/storage'
import { commonBody } from '../form'
import { useSalesOrder } from '../useSalesOrder'
import { bhOrder } from './edition'
import { lineOfRecognised } from './lines'
import { useOrderParams } from './useOrderParams'
import { useOrderSwitches } from './useOrderSwitches'

// Vitest hoists this above the imports, so the page's modules already get the mock. Any right
// asked for is granted, which leaves an action's visibility to its own rule.
vi.mock('@/common/rights', () => ({ rightsOf: () => () => true, getFunction: () => true }))

async function open(record: SaleOrder<BhSaleOrderItem>) {
  fakeServer(({ path }) => {
    // The record is spread last, so a test can override the defaults, as the void order does with
    // `status: 3`.
    if (path === '/grocery/saleOrder/detail') return ok({ id: 5, status: 2, ...record })
    if (path === '/customParam/list')
      return ok([
        { id: 1, name: '车次' },
        { id: 2, name: '档口' },
      ])
    if (path === '/dict/payType') return ok([{ code: 2, isCash: 1 }])
    // An empty array is truthy, so the `hasDeployModel` question needs a real `false`; the
    // remaining paths get an empty list.
    return ok(path.endsWith('hasDeployModel') ? false : [])
  })
  const page = await inPage(
    () => {
      const order = useSalesOrder(bhOrder)
      // Registered during setup, so that its open and fill hooks are in place when the order
      // loads.
      useOrderParams(order.doc)
      return { order, switches: useOrderSwitches(order) }
    },
    { id: '5' },
  )

  // Rebuilt on each call, so it shows the state after the latest change. The edition's fields are
  // spread last and win over the common ones.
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
  // Switches are remembered in storage, and a value left by one test would become the next one's
  // starting setting.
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
  // The list of parameters decides the rows: id 1 appears though the order lacks it, and id 2
  // takes its name from the list and its value from the order.
  expect(body()).toMatchObject({
    customerName: '散客',
    driverPhone: '13800000000',
    customParamsObj: [{ id: 1 }, { id: 2, name: '档口', value: 'A12' }],
  })
  // The stored id 99 must not come back, since a typed customer is sent by name alone.
  expect(body()).not.toHaveProperty('customerId')
})

// The entered 100 metres may stand in `num` or in `totalMiCount`; both must be found as the
// quantity before conversion.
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
    // The switch is on already, but setting it works the line out again. 100 m give 109.36 yards,
    // and 109.36 × 2 = 218.72; starting from the stored 109.36 would give about 119.6.
    switches.set('priceForAfterConver', true)
    expect(line).toMatchObject({ cloth: [{ count: 100 }], totalCount: 109.36, totalPrice: 218.72 })
    // Ending the conversion brings the count back to the entered 100 and ends pricing by the
    // converted unit too, which the stored setting confirms.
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
  // Rows shown because of a stored order must not become the phone's own setting.
  expect(storage.get('switchCloth')).toBeUndefined()
  switches.set('switchTransBhformSwitch', true)
  // The first line counts 4 and the second 5 - 2 = 3, which makes 7.
  expect(order.totals.totalCount).toBe(7)
})

test('a pre-order in yards turns the conversion on', async () => {
  const { order, body } = await open({})
  order.returnChooseOrder({ id: 9, items: [{ id: 3, unitName: '码', totalCount: 100 }] })
  // `returnChooseOrder` is not awaited, so its pending promises must settle before the body is
  // read.
  await flushPromises()
  // 100 yards × 0.9144 = 91.44 metres. The pre-order line's id 3 is not passed on, as the line is
  // new to this order.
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
  // This answer has no `customParamsObj`, so the merge falls back on its own rows, which the form
  // has been editing.
  order.doc.fill({ id: 5, status: 1 })
  expect(body().customParamsObj?.[0]).toMatchObject({ id: 1, value: 'K88' })
})

test('a void order cannot be saved', async () => {
  const { order } = await open({ status: 3 })
  // With all rights granted, a missing save action can only come from the rules' view of the
  // status.
  const state = { ...order.doc, may: () => true }
  const shown = bhOrder.actions.filter((rule) => rule.when(state)).map(({ text }) => text)
  expect(shown).toEqual(['打印/分享', '删除', '复制新增', '变更历史'])
})

test('a recognised line is converted and priced', () => {
  // 10 yards are 9.144 metres, rounded to 9.14. The amount is 9.14 × 2 = 18.28, and less the cost
  // of 9.14 × 1 the profit is 9.14.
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
  // The handler reads `record` at each request, so the refresh gets the later time. Its empty
  // remark must not replace the typed one.
  record.updateTime = '09:05'
  const opener = page.offers.get(printOpener) as { refreshOrder(how: object): Promise<void> }
  await opener.refreshOrder({ hideLoading: true })
  expect(doc.form).toMatchObject({ updateTime: '09:05', remark: '未保存' })
})
