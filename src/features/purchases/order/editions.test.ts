/*
 * Runs the page logic of the four editions against a fake server and checks the payments, the
 * rounding, the actions offered and the bodies sent. `open` starts from a record or a new order
 * and collects each posted body in `saves`. `run` triggers an action by its text, and `save` also
 * confirms the question that follows. Rights are mocked as granted, so an action is never absent
 * for want of a right.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { PurchaseOrder } from '@/api/types/purchase'
import { preOrderPicker } from '@/common/contracts/preOrders'
import { fakeServer, ok } from '@/common/testing'
import type { BoughtLine } from '@/documents/buying/form'
import { inPage, mountPage } from '@/documents/testing'
import { modals } from '@/platform/dialogs/state'
import { bhOrder } from './bh/edition'
import type { PurchaseOrderEdition } from './edition'
import { textileOrder } from './textile/edition'
import { useTextileOrder } from './textile/useTextileOrder'
import { useOrderActions } from './useOrderActions'
import { usePurchaseOrder } from './usePurchaseOrder'
import { xbOrder } from './xb/edition'
import { zdOrder } from './zd/edition'

vi.mock('@/common/rights', () => ({ rightsOf: () => () => true, getFunction: () => true }))

const editions: Record<string, PurchaseOrderEdition<BoughtLine>> = {
  textile: textileOrder,
  zd: zdOrder,
  xb: xbOrder,
  bh: bhOrder,
}

/**
 * The ids and codes overlap on purpose of the lookups: 4 is the code of one entry and the id of
 * another.
 */
const PAY_TYPES = [
  { id: 2, code: 2, name: '现金', isCash: 1, typeId: 20 },
  { id: 3, code: 4, name: '微信', isCash: 1, typeId: 30 },
  { id: 4, code: 7, name: '承兑' },
]

const line = { id: 'l', productId: 1, unitId: 2, takeCount: 10, unitPrice: 10, totalPrice: 100 }

/** Without a record, a new order. */
async function open(
  name: string,
  record?: PurchaseOrder,
  config: CompanyConfig = {},
  flow = false,
  accounts: unknown = ok([]),
) {
  const saves: PurchaseOrder[] = []
  fakeServer(({ path, data }) => {
    if (path.endsWith('/insertOrUpdate')) saves.push(data as PurchaseOrder)
    // A save is answered here as well, after the line above has recorded it. The record is spread
    // at each request, so a test that changes its record later changes the next answer.
    if (path.includes('/purchaseOrder/')) return ok({ id: 5, status: 2, items: [line], ...record })
    if (path === '/dict/payType') return ok(PAY_TYPES)
    if (path === '/payType/detail') return ok({ settleAccountId: 9, settleAccountName: '现金账户' })
    if (path === '/companyConfig/getDetail') return ok(config)
    if (path === '/accountItem/list') return accounts
    // What no branch knows gets an empty list, except for the question whether an approval flow
    // exists, which `flow` answers.
    return ok(path.endsWith('hasDeployModel') ? flow : [])
  })
  const { order, actions } = await inPage(
    () => {
      const page = usePurchaseOrder(editions[name]!)
      return { order: page, actions: useOrderActions(page) }
    },
    record && { id: '5' },
  )
  // Does nothing when the action is not offered, so a test has to look at the effect.
  const run = (text: string) => actions.value.find((action) => action.text === text)?.run()

  // The action only raises a question. The body is posted after the confirmation, and the flush
  // lets that request finish before the last body is read.
  async function save() {
    await run('保存')
    await order.doc.question.confirmModal()
    await flushPromises()
    return saves.at(-1)!
  }
  return { order, run, save, saves, texts: () => actions.value.map(({ text }) => text).join(' ') }
}

test.each([
  ['textile', true],
  ['zd', false],
  ['xb', false],
  ['bh', true],
])('%s: payments, and whether cash settles the rest and a key is sent', async (name, settles) => {
  const payables = [{ payAmount: 50, discount: 5, payTime: 'then' }, { payAmount: 0 }]
  const { save } = await open(name, { payType: 2, discount: 10, otherCost: 5, payables })
  const body = await save()
  // 100 less the discount of 10 plus 5 of other costs is 95. The payment of 50 and its discount of
  // 5 settle 55, and where cash settles the rest a payment of 40 is added.
  expect(body).toMatchObject({ takeTotal: 10, payablePrice: 95, payPrice: settles ? 95 : 55 })
  // The match also compares lengths, so the payment of 0 must have been dropped.
  expect(body.payables).toMatchObject([
    { payAmount: 50, receiveAmount: 50, payTime: 'then', receiveTime: 'then' },
    ...(settles ? [{ payAmount: 40, settleId: 9 }] : []),
  ])
  expect('requestId' in body).toBe(settles)
})

test('no cash and no freight is booked while its account is lost on the way', async () => {
  const freight = { supplierName: '德邦', totalPrice: 9 }
  // The second record has a pay type that is not cash, so there the freight alone makes the
  // accounts necessary.
  for (const record of [{ payType: 2 }, { payType: 7, supplierOtherOrder: freight }]) {
    const lost = await open('textile', record, {}, false, 'Bad gateway')
    // The text is no regular answer, so saving must fail before the question is shown.
    await expect(lost.run('保存')).rejects.toThrow()
    expect([lost.order.doc.question.show, lost.saves]).toEqual([false, []])

    // A refusal with a code is an answer, unlike the lost one, and the order is still saved.
    const refused = await open('textile', record, {}, false, { code: 1, message: '无权限' })
    expect(await refused.save()).toBeTruthy()
  }
})

test('what is typed before the accounts have come is saved by the submission', async () => {
  // Holds back the list of accounts until the remark has been typed. The promise runs its callback
  // at once, so `arrive` is set before it is used.
  let arrive!: (accounts: unknown) => void
  const accounts = new Promise((resolve) => (arrive = resolve))
  const { order, run, saves } = await open('bh', {}, {}, true, accounts)
  order.lines.items[0]!.remark = '加急'
  arrive(ok([]))
  await flushPromises()
  await run('提交审批')
  await order.doc.question.confirmModal()
  // Exactly one body is expected, and the accounts that arrived late must not have reset the
  // remark in it.
  expect(saves).toMatchObject([{ items: [{ remark: '加急' }] }])
})

test.each(Object.keys(editions))('%s: a void order is locked, its pay type named', async (name) => {
  const { order, texts } = await open(name, { status: 3, payType: 7 })
  expect(order.doc.readOnly).toBe(true)
  expect(texts()).not.toContain('保存')
  // The record's `payType` is held by the form as `receiveType`.
  expect(order.payTypes.nameOf(order.doc.form.receiveType)).toBe('承兑')
})

// The default 4 is the id of the entry with code 7. It is also the code of another entry, so a
// lookup by code would pick the wrong one.
test("the company's default pay type is found by its id and held by its code", async () => {
  const { order } = await open('textile', undefined, { receiveType: 4 })
  expect(order.doc.form.receiveType).toBe(7)
})

test.each([undefined, ''])(
  'an open order in approval state "%s" can be submitted',
  async (state) => {
    const { order, texts } = await open('zd', { approveStatus: state }, {}, true)
    expect(order.doc.title).toBe('采购单-待提交')
    expect(texts()).toContain('提交审批')
  },
)

// Textile rounds the sum: 100.004 + 0.004 = 100.008 gives 100.01. bh rounds the goods to 100
// first, and 100.004 then gives 100.
test.each([
  ['textile', 100.01],
  ['bh', 100],
])('%s: where the amount due is rounded', async (name, due) => {
  const items = [{ ...line, totalPrice: 100.004 }]
  const { order } = await open(name, { items, otherCost: 0.004 })
  expect(order.totals.due).toBe(due)
})

// A copy is not saved yet, and `submitRule` in the bh table asks for `saved`. Textile offers the
// action on the unsaved copy.
test.each([
  ['textile', true],
  ['bh', false],
])('%s: an unsaved copy is submitted only by saving it', async (name, offered) => {
  const { run, texts } = await open(name, { status: 3, approveStatus: 1 }, {}, true)
  await run('复制新增')
  expect(texts().includes('提交审批')).toBe(offered)
})

// In the second case the stock entry rules out "转入库" and the refund price "退货", while "临时修改"
// appears. In the third the sale purchase rules out "转入库" only.
test.each<[PurchaseOrder, string]>([
  [{}, '修改 打印/分享 删除 作废 退货 转入库 变更历史'],
  [{ hasInStock: 1, refundPrice: 12.5 }, '修改 打印/分享 删除 作废 临时修改 变更历史'],
  [{ isSalePurchase: 1 }, '修改 打印/分享 删除 作废 退货 变更历史'],
])('textile: the actions of a saved order with %o', async (record, expected) => {
  expect((await open('textile', { status: 1, ...record })).texts()).toBe(expected)
})

test.each(['textile', 'bh'])(
  '%s: goods that the approval has put into stock are not offered to it again',
  async (name) => {
    const record: PurchaseOrder = { approveStatus: 2 }
    const { order, texts } = await open(name, record, {}, true)
    // `open` answers with this same object, so the change plays the approval on the server. The
    // page learns of the stock entry only by loading the order again; a mere change of its own
    // status would leave "转入库" on offer.
    Object.assign(record, { status: 1, approveStatus: 1, hasInStock: 1 })
    await order.approval.approvalOperation({ code: 0, data: 1 })
    await flushPromises()
    expect(texts()).toContain('退货')
    expect(texts()).not.toContain('转入库')
  },
)

// The empty roll is left out, and the line's dye lot "A" replaces the roll's own "old".
test('textile: every filled roll is sent with the dye lot and batch of its line', async () => {
  const cloth = [{ count: 4, vat: 'old' }, { count: '' }, { count: 6 }]
  const { save } = await open('textile', { items: [{ ...line, vat: 'A', batch: 'B', cloth }] })
  expect((await save()).items?.[0]?.cloth).toEqual([
    { count: 4, vat: 'A', batch: 'B' },
    { count: 6, vat: 'A', batch: 'B' },
  ])
})

test('textile: goods typed by number and name are sent with both', async () => {
  // Without a product id, number and name are all that identifies the goods.
  const typed = { productId: '', productNumber: 'N1', productName: '新布' }
  const { save } = await open(
    'textile',
    { items: [{ ...line, ...typed }] },
    { productNameAndNumberSplit: 1 },
  )
  expect((await save()).items).toMatchObject([{ productNumber: 'N1', productName: '新布' }])
})

test('textile: a linked pre-purchase brings its supplier and lines, and leaves the payments', async () => {
  const stored = { id: 5, status: 2, items: [line, line], payables: [{ payAmount: 50 }] }
  fakeServer(({ path }) => ok(path === '/purchaseOrder/detail' ? stored : []))
  // `mountPage` hands out the page and not what the setup made, so the order is caught in a
  // variable.
  let order!: ReturnType<typeof useTextileOrder>['order']
  function setup() {
    order = useTextileOrder().order
    return () => null
  }
  const { page } = await mountPage({ setup }, { id: '5' })
  // The order offers this function to the picker of pre-orders. The test calls it in the picker's
  // place.
  const { returnChooseOrder } = page.offers.get(preOrderPicker) as {
    returnChooseOrder(preOrder: object): void
  }
  returnChooseOrder({ id: 8, number: 'DH8', supplierId: 3, items: [{ id: 'p', productId: 9 }] })
  // The two stored lines must stay until the question is answered.
  expect(order.lines.items, 'until the user agrees').toHaveLength(2)
  modals[0]?.settle('')
  await flushPromises()
  expect(order.doc.form).toMatchObject({
    sourceType: 32,
    sourceId: 8,
    sourceNo: 'DH8',
    supplierId: 3,
  })
  // The pre-order's line replaces both lines and does not bring its id "p" along.
  expect(order.lines.items).toEqual([{ productId: 9, clothType: 1, cloth: [] }])
  expect(order.totals.settled).toBe(50)
})

test("xb: a stored order keeps its leading axis, and is sent with the page's mode", async () => {
  // Two cells of one colour that differ in spec and count.
  const items = [5, 7].map((takeCount) => ({
    ...line,
    colorId: 'red',
    specId: `size${takeCount}`,
    unitPrice: 1.125,
    takeCount,
  }))
  const { order, save } = await open('xb', { specColorModel: 1, items }, { specColorModel: 0 })
  // The record's mode 1 lets colours lead although the company's is 0, so both cells share one
  // line: 5 + 7 = 12.
  expect(order.lines.items).toMatchObject([{ colorId: 'red', totalCount: 12 }])
  const body = await save()
  expect(body).toMatchObject({ specColorModel: 0, styleType: 3 })
  // The line is split into its cells again. The first costs 5 × 1.125 = 5.625, sent without
  // rounding to two decimals.
  expect(body.items?.[0]).toEqual({
    productId: 1,
    colorId: 'red',
    specId: 'size5',
    unitId: 2,
    unitPrice: 1.125,
    takeCount: 5,
    totalCount: '',
    totalPrice: 5.625,
    cloth: { unitId: 2, num: 5 },
  })
})

test("xb: a typed unit and the supplier's number go with each cell", async () => {
  const { order, save } = await open('xb', { specColorModel: 0 }, { specColorModel: 0 })
  const typed = { unitName: '提', supplierProductNumber: 'G7' }
  // Typed on the line of the grid, but expected on the cell that is sent, whose 10 is the stored
  // `takeCount`.
  Object.assign(order.lines.items[0]!, { unitId: '', ...typed })
  expect((await save()).items).toMatchObject([{ ...typed, cloth: { num: 10 } }])
})

test('bh: batch input folds the stored rows and sends them as they came', async () => {
  const cloth = [{ count: 5 }, { count: 5 }, { count: 3 }]
  const { order, save } = await open('bh', { isBatchInput: 1, items: [{ ...line, cloth }] })
  // The two rows of 5 are one here, yet the body below has all three rows in their order.
  expect(order.lines.items[0]?.cloth).toHaveLength(2)
  expect(await save()).toMatchObject({ isBatchInput: '1', styleType: 4, items: [{ cloth }] })
})

test.each([
  ['textile', false],
  ['zd', false],
  ['xb', false],
  ['bh', true],
])('%s: left in approval by a flow that is gone, saving is offered: %s', async (name, offered) => {
  // `flow` is left at false, so the order is in approval while no flow exists. Of the four
  // editions only bh then offers to save.
  const { texts } = await open(name, { approveStatus: 2 })
  expect(texts().includes('保存')).toBe(offered)
})
