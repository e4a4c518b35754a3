/*
 * Drives the pre-purchase page and its buttons in all four editions against a fake server. `open`
 * loads record 5 with the given fields and company settings, `run` presses a button by its text,
 * and `offered` lists the texts now in the bar. The cases cover which fields each edition saves,
 * which conversions it offers, and what a void, copied, deleted or reloaded order does. Saved
 * bodies are collected by the fake server, so the tests judge what was sent, not what the form
 * holds.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { inject } from 'vue'
import type { PrePurchase } from '@/api/types/pre-order'
import type { Edition } from '@/common/edition'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { pageKey } from '@/platform/navigation/page'
import { stack } from '@/platform/navigation/stack'
import { $store } from '@/store'
import { prePurchasePlaces } from '../editions'
import { usePrePurchaseActions } from './commands'
import { usePrePurchase } from './usePrePurchase'

// Every right is granted, so the buttons offered depend only on the record and the settings.
vi.mock('@/common/rights', () => ({ getFunction: () => true, rightsOf: () => () => true }))
// The delete test replaces `setTimeout`; it is restored even if that test fails halfway.
afterEach(() => vi.useRealTimers())

/**
 * The two items differ in colour but share product, spec, unit and price, so the xb page joins
 * them into one line.
 */
const cell = { productId: 1, specId: 1, unitId: 4, unitPrice: 1.5 }
const items = [
  { ...cell, id: 7, colorId: 1, totalCount: 3, totalPrice: 4.5, alreadyPurchaseOrderCount: 1.1 },
  { ...cell, id: 8, colorId: 2, totalCount: 2, totalPrice: 3, alreadyPurchaseOrderCount: 0.2 },
]

/**
 * `record` is spread over the default answer and can override its status or items. `flow` answers
 * whether an approval flow is set up.
 */
async function open(name: Edition, record: PrePurchase, config = {}, flow = false) {
  const bodies: unknown[] = []
  fakeServer(({ path, data }) => {
    // The JSON round trip freezes the body as it was sent and drops undefined keys, which lets
    // `in` tell the fields that really go out.
    if (path.endsWith('insertOrUpdate')) bodies.push(JSON.parse(JSON.stringify(data)))
    if (path.includes('/purchasePreOrder'))
      return ok({ id: 5, status: 1, supplierId: 2, items, ...record })
    if (path.endsWith('hasDeployModel')) return ok(flow)
    return ok(/companyConfig/i.test(path) ? config : [])
  })
  const { order, actions } = await inPage(
    () => {
      // `inject` works only during setup, so the page is put on the stack in here.
      stack.value = [inject(pageKey)!]
      const page = usePrePurchase(name)
      return { order: page, actions: usePrePurchaseActions(page, () => {}) }
    },
    { id: '5' },
  )

  async function run(text: string) {
    // An action that is not offered makes this throw, so each `run` also proves that its button is
    // there.
    await actions.value.find((action) => action.text === text)!.run()
    // Only some commands ask first, so the question is confirmed only if one is showing.
    if (order.doc.question.show) await order.doc.question.confirmModal()
    await flushPromises()
    return bodies.at(-1) as PrePurchase
  }
  return { order, run, offered: () => actions.value.map(({ text }) => text) }
}

// prettier-ignore
const OWN_FIELDS = [
  'styleType', 'number', 'requestId', 'discount', 'payType', 'payablePrice', 'isBatchInput',
  'isInStock', 'usePrereceiveAmount', 'attachUrl', 'specColorModel',
]

test.each<[Edition, string]>([
  [
    'default',
    'number requestId discount payType payablePrice isBatchInput isInStock usePrereceiveAmount',
  ],
  ['zd', 'styleType'],
  ['xb', 'styleType discount payType specColorModel'],
  ['bh', 'styleType number requestId attachUrl'],
])('%s reopens by a save of its own fields', async (name, fields) => {
  const body = await (await open(name, {})).run('修改')
  // The filter keeps the order of `OWN_FIELDS`, so the expected texts must follow that order too.
  expect(OWN_FIELDS.filter((field) => field in body).join(' ')).toBe(fields)
  // Status 1 is sent back as 2, and the total is 4.5 + 3 = 7.5.
  expect(body).toMatchObject({ id: 5, status: 2, totalPrice: 7.5, pays: [] })
})

const batches = { isMultipleToPurchase: 1 }
/**
 * State 2 is partly converted, with one purchase order already made.
 */
const begun = { convertPurchaseOrderStatus: 2, purchaseOrderIds: [9] }

// Without batches, order 9 ends the conversion for the default page, while zd looks only at the
// state and still offers it. In state 3 the undo appears because 1.1 of 3 is converted. For xb the
// batch switch alone is not enough: mode 0 offers no completion, mode -1 does.
test.each<[Edition, PrePurchase, object, string]>([
  ['default', {}, {}, '转采购单'],
  ['default', {}, { hasReceiptFlow: 1 }, ''],
  ['default', begun, {}, '查看采购单'],
  ['default', begun, batches, '转采购单 完成转采购单 查看采购单'],
  ['default', { ...begun, convertPurchaseOrderStatus: 3 }, batches, '撤销完成转采购 查看采购单'],
  ['bh', begun, { ...batches, hasReceiptFlow: 1 }, '转采购单 查看采购单'],
  ['zd', begun, {}, '转采购单 查看采购单'],
  ['xb', begun, { ...batches, specColorModel: 0 }, '转采购单 查看采购单'],
  ['xb', begun, { ...batches, specColorModel: -1 }, '转采购单 完成转采购单 查看采购单'],
])('%s at %j with %j offers "%s"', async (name, record, config, texts) => {
  const { offered } = await open(name, record, config)
  expect(
    offered()
      .filter((text) => text.includes('采购'))
      .join(' '),
  ).toBe(texts)
})

test('a grid line sums what was converted; its cells and the stored pay type go back', async () => {
  const noted = {
    supplierProductNumber: 'G7',
    productCustomParamsObj: [{ id: 1, value: '牛津布', checked: true }],
  }
  // Both items get the same notes, since grouping joins only cells whose shared fields agree.
  const record = { payType: 1, items: items.map((item) => ({ ...item, ...noted })) }
  const { order, run } = await open('xb', record, { specColorModel: 1 })
  expect(order.lines.items).toMatchObject([{ totalCount: 5, alreadyPurchaseOrderCount: 1.3 }])
  // The card rounds the long amount 25.195925 to 25.2.
  expect(order.lines.card({ totalPrice: 25.195925 }).money?.totalPrice).toBe(25.2)
  const body = await run('修改')
  // The company's mode 1 is not what is saved; with none on the record, 0 goes out.
  expect(body).toMatchObject({ payType: 1, specColorModel: 0 })
  // `toEqual` fails on any extra field, so this also shows that the cells go back without ids or
  // converted counts.
  expect(body.items).toEqual([
    { ...cell, ...noted, colorId: 1, totalCount: 3, totalPrice: 4.5, cloth: { unitId: 4, num: 3 } },
    { ...cell, ...noted, colorId: 2, totalCount: 2, totalPrice: 3, cloth: { unitId: 4, num: 2 } },
  ])
})

test.each(['zd', 'xb'] as const)('a void %s pre-purchase is locked', async (name) => {
  // Status 3 is void; printing is all that remains.
  const { order, offered } = await open(name, { status: 3 })
  expect([order.doc.readOnly, offered()]).toEqual([true, ['打印/分享']])
})

test('a bh copy has no store and no ids, and cannot be submitted before it is saved', async () => {
  const voided = {
    status: 3,
    approveStatus: 0,
    storeId: 3,
    storeName: '总店',
    pays: [{ id: 6, payAmount: 2 }],
  }
  // The approval flow is on, so submitting is held back only because the copy is unsaved.
  const { order, run, offered } = await open('bh', voided, {}, true)
  await run('复制新增')
  expect([order.doc.form.storeName, offered()]).toEqual(['', ['保存']])
  const body = await run('保存')
  expect([body.id, body.items?.[0]?.id]).toEqual([undefined, undefined])
  // The deposit is kept with its amount of 2 but loses its id, so it is stored as a new one.
  expect(body).toMatchObject({
    storeId: '',
    status: 2,
    payPrice: 2,
    pays: [{ id: '', payAmount: 2 }],
  })
})

test.each<Edition>(['default', 'zd', 'xb', 'bh'])('%s tells of a delete later', async (name) => {
  // The store is shared by the four cases, so the flag left by the previous one is reset.
  $store.setStatusList({ name: 'orderDelete', state: false })
  const { order, run } = await open(name, { status: 2 })
  // Leaving is stubbed, so the delete does not close the page under test.
  vi.spyOn(order.doc, 'leave').mockReturnValue()
  // Set only after the page has loaded, so that loading runs on real timers.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  await run('删除')
  // The delete is done by now, but the flag waits for the timer.
  expect($store.updateList.orderDelete).toBeFalsy()
  vi.advanceTimersByTime(1000)
  const listFlag = prePurchasePlaces[name].listFlag
  expect($store.updateList).toMatchObject({ orderDelete: true, [listFlag]: true })
})

test('a purchase order that goes while its source is edited costs nothing typed', async () => {
  const record: PrePurchase = { status: 2, purchaseOrderIds: [9] }
  const { order } = await open('default', record)
  order.lines.items = []
  // The fake server spreads this same object into each answer, so the next read comes without
  // purchase orders.
  delete record.purchaseOrderIds
  // Raising the flag makes the page read the record again: the ids must go, while the emptied
  // lines must not be filled from the server.
  $store.setStatusList({ name: 'purchaseDelete', state: true })
  await flushPromises()
  expect([order.lines.items, order.doc.form.purchaseOrderIds]).toEqual([[], undefined])
})
