import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { useSaleLine } from './useSaleLine'

const putLines = vi.hoisted(() => vi.fn())
vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({ putLines }) }))

it.each([
  ['its list', [], 28.8],
  ['the price that was typed', ['3', '32'], '32'],
])('a line opened again before the order is stored keeps to %s', async (_price, typed, price) => {
  const prices = { wholesalePrice: 28.8, startCount: 50, retailPrice: 32 }
  fakeServer(({ path }) => ok(path.endsWith('/getSkuPrice') ? [prices] : []))
  async function sell(opened: object, num: string) {
    const { editor, quantity } = await inPage(useSaleLine, { p: JSON.stringify(opened) })
    editor.line.value.num = num
    quantity.changeTotalCount()
    await flushPromises()
    return editor
  }
  const goods = { productName: '保温杯', skuId: '6', unitId: 1, unitName: '个' }
  const editor = await sell(goods, '10')
  expect(editor.line.value.unitPrice).toBe(32)
  for (const unitPrice of typed) editor.write({ unitPrice })
  editor.handBack()
  const [made] = putLines.mock.lastCall![0]
  expect((await sell(made, '100')).line.value.unitPrice).toBe(price)
})

it('keeps a cost typed for the goods, but not for another unit of them', async () => {
  const rows = { 1: [{ costPrice: 18 }], 2: [{ costPrice: 216 }] }
  fakeServer(({ path, data }) => {
    if (path.endsWith('/getSku')) return ok({ id: '6', enterUnitPrice: 17 })
    if (path.endsWith('/getSkuPrice')) return ok(rows[(data.unitIds as [1 | 2])[0]])
    return ok([])
  })
  const { editor, goods, quantity } = await inPage(useSaleLine)
  const { line } = editor
  Object.assign(line.value, { productId: '7', colorId: '8', unitId: 1, unitName: '个' })
  const choice = goods.selectSpec({ id: '9' })
  line.value.costPrice = '15'
  await choice
  expect(line.value.costPrice).toBe('15')

  const costAfter = async (change: () => unknown) => {
    await change()
    await flushPromises()
    return line.value.costPrice
  }
  expect(await costAfter(() => goods.selectUnit({ id: 2, name: '箱' }))).toBe(216)
  expect(await costAfter(() => goods.selectUnit({ id: 1, name: '个' }))).toBe(18)
  line.value.costPrice = '16'
  expect(await costAfter(quantity.changeTotalCount)).toBe('16')
})
