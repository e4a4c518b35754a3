/*
 * Checks what a bh purchase line costs once it has been handed to the order, opened again and
 * given another spec.
 */
import { expect, it, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { usePurchaseLine } from './usePurchaseLine'

const putLines = vi.hoisted(() => vi.fn())
vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({ putLines }) }))

it.each([
  ['costs what that spec does', '', 25],
  ['keeps a price that was typed', '17', '17'],
])('a line opened again before the order is stored %s', async (_, typed, price) => {
  fakeServer(({ path, data }) => {
    if (path.endsWith('/getSku')) return ok({ id: data.specId })
    if (!path.endsWith('/getSkuPrice')) return ok([])
    // Spec 350 costs 18 and any other one 25, so the price tells which spec it was looked up for.
    return ok([{ purchasePrice: String(data.skuIds) === '350' ? 18 : 25 }])
  })
  const open = (line: object) => inPage(usePurchaseLine, { p: JSON.stringify(line) })
  const cup = { productId: '7', productName: '保温杯', colorId: '8', unitId: '1', unitName: '个' }
  const { editor, goods } = await open(cup)
  await goods.selectSpec({ id: '350' })
  expect(editor.line.value.unitPrice).toBe(18)
  if (typed) editor.write({ unitPrice: typed, priceTyped: true })
  editor.handBack()

  // The mocked `putLines` receives the finished lines. The first of them is opened again as JSON,
  // so only what survives that can count.
  const [made] = putLines.mock.lastCall![0]
  const again = await open(made)
  await again.goods.selectSpec({ id: '500' })
  expect(again.editor.line.value.unitPrice).toBe(price)
})
