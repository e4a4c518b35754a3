/*
 * Drives the textile pre-order page through a fake server, covering the offered actions, the
 * temporary edit, conversion, copying and the choice of currency. `open` starts from a confirmed
 * record with nothing converted, and each test overrides just the fields it is about. `run`
 * performs an action, confirms and waits for pending promises, then returns the body of the last
 * pre-order request. Later checks in a test therefore see the state that earlier runs left behind.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import type { Customer } from '@/api/types/partner'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import type { PreOrderForm } from '../edition'
import { useTextilePreOrder } from './useTextilePreOrder'

vi.mock('@/common/rights', () => ({ getFunction: () => true, rightsOf: () => () => true }))

/**
 * Both amounts are awkward as floats: 10.3 − 4.1 gives 6.200000000000001, and `(1.005).toFixed(2)`
 * gives 1.00. The tests expect 6.2 and 1.01.
 */
const line = { id: 7, totalCount: 10.3, alreadyPurchasePreorderCount: 4.1, totalPrice: 1.005 }
/**
 * Status 1 stands for nothing converted, 2 for partly and 3 for fully.
 */
const saved = {
  id: 5,
  status: 1,
  items: [line],
  convertSaleOrderStatus: 1,
  convertPurchasePreorderStatus: 1,
  convertOutProcedureStatus: 1,
}
const batches = { isMultipleToSale: 1, isMultipleSaleToPurchase: 1 }

async function open(record: PreOrderForm | undefined, config = {}, showStatus = {}) {
  // The first matching path wins, and what no branch knows gets an empty list.
  const requests = fakeServer(({ path, data }) => {
    if (path.startsWith('/salePreOrder')) return ok({ ...saved, ...record })
    if (path.endsWith('hasDeployModel')) return ok(false)
    if (/showStatus/i.test(path)) return ok(showStatus)
    // Customer 3 has currency 2, which is in the list below; other customers have 9, which is not.
    if (path === '/customer/get') return ok({ currencyId: Number(data.id) === 3 ? 2 : 9 })
    if (/currency/i.test(path)) {
      return ok([
        { id: 1, name: '美元', sign: '$' },
        { id: 2, name: '欧元', sign: '€', isDefault: 1 },
      ])
    }
    return ok(/companyConfig/i.test(path) ? config : [])
  })
  // Without a record the page gets no id and starts as a new pre-order.
  const page = await inPage(useTextilePreOrder, record ? { id: '5' } : {})
  const { doc } = page.order

  async function run(text: string) {
    await page.actions.value.find((action) => action.text === text)!.run()
    // Also called after actions that ask nothing, such as 临时修改.
    await doc.question.confirmModal()
    await flushPromises()
    // Undefined when no pre-order request was made, which the last test relies on.
    return requests.findLast(({ path }) => path.startsWith('/salePreOrder'))?.data
  }
  const offered = () => page.actions.value.map(({ text }) => text).join(' ')
  return { ...page, doc, run, offered }
}

afterEach(() => vi.restoreAllMocks())

// prettier-ignore
test.each<[PreOrderForm, object, string]>([
  [{ status: 2 }, {}, '保存 打印/分享 删除 作废 变更历史'],
  [{}, {}, '修改 打印/分享 删除 作废 转销售 转采购订货 变更历史'],
  [{ status: 3, saleOrderIds: [1] }, {}, '打印/分享 复制新增 变更历史'],
  [{ saleOrderIds: [1], purchasePreorderIds: [2], convertSaleOrderStatus: 3 }, {},
    '打印/分享 作废 临时修改 查看销售单 查看采购订货 变更历史'],
  [{ saleOrderIds: [1], convertSaleOrderStatus: 2 }, batches,
    '修改 打印/分享 作废 临时修改 转销售 查看销售单 转采购订货 完成转销售单 变更历史'],
  [{ convertSaleOrderStatus: 3, convertPurchasePreorderStatus: 3, convertOutProcedurePurchasePreorderStatus: 3 }, batches,
    '修改 打印/分享 删除 作废 临时修改 撤销完成转销售单 撤销完成转采购订货 变更历史'],
])('%j offers its actions', async (record, config, expected) => {
  expect((await open(record, config)).offered()).toBe(expected)
})

test('a temporary edit hides all but a few actions, and ends with its save', async () => {
  // Status 2 makes the temporary edit available, since it is offered once a conversion has begun.
  const { run, offered, doc } = await open({ convertSaleOrderStatus: 2 })
  await run('临时修改')
  expect(offered()).toBe('保存 打印/分享 作废 变更历史')
  expect(await run('保存')).toMatchObject({ totalCount: 10.3, totalPrice: 1.01 })
  // The save has ended the edit, so the confirmed pre-order is locked again.
  expect(doc.readOnly).toBe(true)
})

test('one step sends what remains of every line, exactly', async () => {
  // More is on order than the line now has: 2 − 3 = −1 is raised to 0, and the line is still sent.
  // The third line has its count as text and nothing on order, so '3' becomes 3.
  const spent = { id: 8, totalCount: 2, alreadyPurchasePreorderCount: 3 }
  const { run } = await open({ items: [line, spent, { id: 9, totalCount: '3' }] })
  expect(await run('转采购订货')).toEqual({
    purchaseItems: [
      { itemId: 7, orderId: 5, purchaseCount: 6.2 },
      { itemId: 8, orderId: 5, purchaseCount: 0 },
      { itemId: 9, orderId: 5, purchaseCount: 3 },
    ],
  })
})

test('clearing the on-order quantity takes its own action away', async () => {
  const { run, offered } = await open({ items: [{ ...line, saleQuantity: 3 }] })
  // The fake server keeps answering with a `saleQuantity` of 3, so the action disappears because
  // the page blanks the quantity itself.
  expect(await run('清除库存在订量')).toEqual({ id: 5 })
  expect(offered()).not.toContain('清除库存在订量')
})

test('a copy has no ids and nothing converted', async () => {
  const { run } = await open({ status: 3, number: 'DH1', saleOrderIds: [1], isToOrder: 1 })
  await run('复制新增')
  const body = await run('保存')
  // Cleared statuses go out as empty strings, whereas `isToOrder` is set to undefined and must be
  // missing from the body.
  expect(body).toMatchObject({ id: '', number: '', saleOrderIds: [], convertSaleOrderStatus: '' })
  // The line has lost its id 7 and its 4.1 on order. Its own price stays 1.005, because rounding
  // applies to the document's total.
  expect(body?.items).toEqual([{ totalCount: 10.3, totalPrice: 1.005 }])
  expect(body).not.toHaveProperty('isToOrder')
})

test('a new pre-order takes the first currency, then the customer’s', async () => {
  const { doc, takeCurrencyOf, run } = await open(undefined, {}, { moreCurrency: true })
  // The dollar comes first in the list and is taken, although the euro is marked as default.
  expect(doc.form.currencySign).toBe('$')
  const choose = async (id: number) => {
    doc.form.customerId = id
    await takeCurrencyOf({ id } as Customer)
    return doc.form
  }
  expect(await choose(3)).toMatchObject({ currencyId: 2, currencySign: '€' })
  // Currency 9 is not in the list, so the euro of the previous customer is cleared and does not
  // linger.
  expect(await choose(4)).toMatchObject({ currencyId: '', currencyName: '', currencySign: '' })
  expect(await run('保存'), 'no lines, no request').toBeUndefined()
})
