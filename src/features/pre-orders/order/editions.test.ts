/*
 * Runs the xb and bh pre-order pages against a fake server and checks what a user would see and
 * send: the actions offered, and the body of the last pre-order request. `open` mounts a page on a
 * record laid over common defaults. It hands back `ask`, which runs an action by its text, and
 * `run`, which also confirms the question. Actions are looked up afresh on each call, so they
 * reflect what earlier steps did to the page.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { useBhActions } from './bh/actions'
import { bhPreOrder } from './bh/edition'
import type { PreOrderForm } from './edition'
import { usePreOrder } from './usePreOrder'
import { useXbPreOrder } from './xb/useXbPreOrder'

// With every right granted, differences in the offered actions come from the record and the
// settings.
vi.mock('@/common/rights', () => ({ getFunction: () => true, rightsOf: () => () => true }))

const pages = {
  xb: useXbPreOrder,
  bh() {
    const order = usePreOrder(bhPreOrder)
    return { order, actions: useBhActions(order) }
  },
}

/**
 * As plain floats 10.3 − 4.1 gives 6.200000000000001, so the 6.2 expected further down depends on
 * decimal subtraction. The second line has no count on order at all.
 */
const items = [
  {
    id: 7,
    productId: 1,
    specId: 1,
    colorId: 1,
    totalCount: 10.3,
    alreadyPurchasePreorderCount: 4.1,
  },
  { id: 8, productId: 1, specId: 1, colorId: 2, totalCount: 2 },
]
const batches = { isMultipleToSale: 1, isMultipleSaleToPurchase: 1, specColorModel: -1 }
const partly = { convertSaleOrderStatus: 2, convertPurchasePreorderStatus: 2 }
const both = { ...partly, saleOrderIds: [1], purchasePreorderIds: [2] }

async function open(edition: keyof typeof pages, record: PreOrderForm, config = {}, flow = false) {
  // The same record answers each pre-order request, writes included; `flow` is the answer to
  // whether an approval flow is deployed.
  const requests = fakeServer(({ path }) => {
    if (path.includes('/salePreOrder')) return ok({ id: 5, status: 1, items, ...record })
    if (path.endsWith('hasDeployModel')) return ok(flow)
    return ok(/companyConfig/i.test(path) ? config : [])
  })
  const { order, actions } = await inPage(() => pages[edition](), { id: '5' })

  async function ask(text: string) {
    await actions.value.find((action) => action.text === text)!.run()
  }
  async function run(text: string) {
    await ask(text)
    await order.doc.question.confirmModal()
    await flushPromises()
    return requests.findLast(({ path }) => path.startsWith('/salePreOrder'))?.data
  }
  // Actions that share a menu are listed once, under the menu's name, while `ask` still finds them
  // by their own text.
  const offered = () => [...new Set(actions.value.map(({ text, menu }) => menu ?? text))].join(' ')
  return { doc: order.doc, ask, run, offered }
}

afterEach(() => vi.restoreAllMocks())

// prettier-ignore
test.each<[keyof typeof pages, PreOrderForm, object, string]>([
  ['xb', { status: 2 }, {}, '删除 保存 打印/分享'],
  ['xb', both, batches, '删除 修改 转单 完成转单 查看转单 打印/分享'],
  ['xb', both, { ...batches, specColorModel: 0 }, '删除 修改 转单 查看转单 打印/分享'],
  ['xb', { ...partly, convertSaleOrderStatus: 3, isToOrder: 1, saleOrderIds: [1] }, batches,
    '转采购订货 完成转采购订货 查看销售单 打印/分享'],
  ['bh', both, batches, '修改 打印/分享 作废 转销售 转采购订货 完成转销售单 查看销售单 变更历史'],
  ['bh', { ...partly, purchasePreorderIds: [2], isMultipleSaleToPurchase: 1 }, {},
    '修改 打印/分享 删除 作废 转销售 完成转采购订货 查看采购订货 变更历史'],
  ['bh', { status: 3, saleOrderIds: [1] }, {}, '删除 复制新增 变更历史'],
])('%s: %j offers its actions', async (edition, record, config, expected) => {
  expect((await open(edition, record, config)).offered()).toBe(expected)
})

test.each([false, true])('a void pre-order cannot be saved (flow: %s)', async (flow) => {
  const { doc, offered } = await open('xb', { status: 3 }, {}, flow)
  expect([doc.readOnly, doc.title, offered()]).toEqual([true, '订货单', '删除 打印/分享'])
})

test('a rejected pre-order can still be submitted after a save that was not confirmed', async () => {
  const { ask, run, offered } = await open('xb', { status: 2, approveStatus: 3 }, {}, true)
  // Asked but left unconfirmed, so the form must still be as it was read.
  await ask('保存')
  expect(offered()).toContain('提交审批')
  const body = await run('保存')
  expect(body).toMatchObject({ status: 2, approveStatus: 3, styleType: 3 })
  expect(body).not.toHaveProperty('requestId')
})

test('a grid is converted in one step, cell by cell', async () => {
  // Both switches are on, but the grid that comes from `specColorModel` 0 does not allow batches.
  // The two colours go out as separate cells: 10.3 − 4.1 = 6.2, and 2 with nothing to subtract.
  const { run } = await open('xb', {}, { ...batches, specColorModel: 0 })
  expect(await run('转采购订货单')).toEqual({
    purchaseItems: [
      { itemId: 7, orderId: 5, purchaseCount: 6.2 },
      { itemId: 8, orderId: 5, purchaseCount: 2 },
    ],
  })
})
