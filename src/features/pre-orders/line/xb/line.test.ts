/*
 * Runs the xb line editor in a page against a fake server, whose product detail has a list price
 * of 199. The tests cover how that price reaches the line or the grid's leads, and what of a grid
 * survives a change of product.
 */
import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import type { Query } from '@/platform/navigation'
import { useXbLine } from './useXbLine'

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

const openLine = (specColorModelShow: string, query?: Query) => {
  fakeServer(({ path }) => ok(path.endsWith('/product/detail') ? { retailPrice: 199 } : {}))
  return inPage(useXbLine, { specColorModelShow, ...query })
}

test.each([
  ['a grid', '0'],
  ['one SKU', '-1'],
])('a product brings its list price: %s', async (_, mode) => {
  const { booking, grid, identity } = await openLine('false', { specColorModel: mode })
  // The grid and the single SKU keep their price in different places, so the test picks the one in
  // use.
  const priced = grid.isOn ? grid : booking.editor.line.value
  priced.unitPrice = '200'
  await identity.selectProduct({ id: 2, name: '双肩包' })
  expect(priced.unitPrice).toBe(199)
})

test('colours picked before the product has answered have its list price, too', async () => {
  const { grid, identity } = await openLine('true')
  // Not awaited yet: the colours have to be picked while the product is still on its way, and get
  // their price when it arrives.
  const chosen = identity.selectProduct({ id: 1, name: '拉杆箱' })
  grid.pickerRules.onColors([
    { id: 1, name: '黑色' },
    { id: 2, name: '雾蓝' },
  ])
  await chosen
  expect(grid.leads.map(({ unitPrice }) => unitPrice)).toEqual([199, 199])
})

test('a grid filled for a typed product stays when that is chosen from the catalogue', async () => {
  const { grid, identity } = await openLine('true')
  // Typing first gives the grid a product without a catalogue id; choosing the same name
  // afterwards must not empty it.
  identity.typeProduct('双肩包')
  grid.pickerRules.onColors([{ id: 1, name: '黑色' }])
  await identity.selectProduct({ id: 2, name: '双肩包' })
  expect(grid.leads).toMatchObject([{ name: '黑色' }])
})

test('a colour added to a stored line has the price of that line', async () => {
  const first = { colorId: 1, colorName: '黑色' }
  // The stored line was agreed at 180, and the added colour starts from that rather than from the
  // list price of 199.
  const p = JSON.stringify({ productId: 1, ...first, unitPrice: 180, cloth: [] })
  const { grid } = await openLine('true', { p, index: '0' })
  grid.pickerRules.onColors([first, { colorId: 2, colorName: '雾蓝' }])
  expect(grid.leads.map(({ unitPrice }) => unitPrice)).toEqual([180, 180])
})
