/*
 * Runs the bh line editor in a page with a fake server and checks what survives a change of the
 * line. Price, cost and batch each react to some changes and must ignore others. The changes go
 * through `goods` and `quantity`, as in the editor itself.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { useSaleLine } from './useSaleLine'

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

it('sells at the retail price of the first quantity until the unit is chosen again', async () => {
  const prices = { wholesalePrice: 28.8, startCount: 50, retailPrice: 32 }
  fakeServer(({ path }) => ok(path.endsWith('/getSkuPrice') ? [prices] : []))
  const opened = { productName: '保温杯', skuId: '6', unitId: 1, unitName: '个', unitPrice: 0 }
  const { editor, goods, quantity } = await inPage(useSaleLine, { p: JSON.stringify(opened) })
  // 10 lies below the `startCount` of 50 and takes the retail 32. 100 would earn the wholesale
  // price, yet a new quantity leaves a price that is already set.
  for (const num of ['10', '100']) {
    editor.line.value.num = num
    quantity.changeTotalCount()
    await flushPromises()
    expect(editor.line.value.unitPrice).toBe(32)
  }
  // The same unit again is enough to price the line anew, now at a quantity of 100.
  await goods.selectUnit({ id: 1, name: '个' })
  expect(editor.line.value.unitPrice).toBe(28.8)
})

it('a SKU and a unit bring their cost, a quantity leaves it', async () => {
  // Keyed by unit id, so the cost tells which unit was asked for.
  const rows = { 1: [{ costPrice: 18 }], 2: [{ costPrice: 216 }] }
  fakeServer(({ path, data }) => {
    if (path.endsWith('/getSku')) return ok({ id: '6', enterUnitPrice: 17 })
    if (path.endsWith('/getSkuPrice')) return ok(rows[(data.unitIds as [1 | 2])[0]])
    return ok([])
  })
  const { editor, goods, quantity } = await inPage(useSaleLine)
  const { line } = editor
  Object.assign(line.value, { productId: '7', colorId: '8', unitId: 1, unitName: '个' })
  line.value.costPrice = '15'

  // The flush lets requests finish that the change started without returning them.
  const costAfter = async (change: () => unknown) => {
    await change()
    await flushPromises()
    return line.value.costPrice
  }
  // The SKU's own 17 does not last: the price row's 18 is what remains.
  expect(await costAfter(() => goods.selectSpec({ id: '9' }))).toBe(18)
  expect(await costAfter(() => goods.selectUnit({ id: 2, name: '箱' }))).toBe(216)
  expect(await costAfter(() => goods.selectUnit({ id: 1, name: '个' }))).toBe(18)
  line.value.costPrice = '16'
  // Still the string as typed, so no answer has overwritten it.
  expect(await costAfter(quantity.changeTotalCount)).toBe('16')
})

it('a batch goes with its colour, and stays with goods that the catalogue lacks', async () => {
  fakeServer(() => ok([]))
  const { editor, goods } = await inPage(useSaleLine)
  editor.write({ productId: '7', productNumber: 'B1001', batch: 'P01' })
  // The line has a product id, so `forgetSku` drops the batch.
  goods.typeColor('墨绿')
  expect(editor.line.value.batch).toBe('')
  editor.write({ batch: 'P02' })
  goods.typeProduct('赠品杯')
  expect(editor.line.value.batch).toBe('P02')
})
