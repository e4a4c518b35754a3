/*
 * Checks when a booked line keeps its price and when it takes another, as quantity, unit, colour
 * or product change. Each test opens an editor in a page on a fake server, whose answers decide
 * which prices the customer's history and the goods can offer, then changes the line through
 * `useBookingLine` and reads `unitPrice` back.
 */
import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { useLineEditor } from '../useLineEditor'
import type { BookedLine } from './rules'
import { useBookingEditor } from './useBookingEditor'
import { useBookingLine } from './useBookingLine'

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

test('an agreed price stays with another quantity, but not where the unit has changed too', async () => {
  fakeServer(({ path }) =>
    ok(path.endsWith('/skuHistoryPrice') ? { data: [{ unitPrice: 900 }] } : []),
  )
  // The page's `p` parameter carries these goods as JSON, so the editor opens with them and the
  // agreed 25 in place.
  const goods = { skuId: 1, stockUnitName: '米', unitId: 2, unitName: '米' }
  const { editor, booking } = await inPage(
    () => {
      const editor = useLineEditor<BookedLine>({ blank: () => ({}), finish: (line) => line })
      return { editor, booking: useBookingLine(editor, {}) }
    },
    { customerId: '7', p: JSON.stringify({ ...goods, unitPrice: 25 }) },
  )
  // The history would answer 900, but a new quantity alone must not replace the 25.
  await booking.changeCount('3')
  expect(editor.line.value.unitPrice).toBe(25)
  await booking.identity.selectUnit({ id: 3, name: '公斤' })
  // The 25 was agreed for 米. With the unit now 公斤 it no longer holds, and the 900 is taken.
  await booking.changeCount('4')
  expect(editor.line.value.unitPrice).toBe(900)
})

test('a metre costs what the list asks, and a roll nothing that is known', async () => {
  fakeServer(({ path }) => ok(path.endsWith('/skuHistoryPrice') ? { data: [] } : []))
  // The history is empty here, so only this list can give a price; its one step starts at 0 and
  // therefore covers the quantity of 5.
  const sku = { bulkPrices: [{ startNum: 0, unitPrice: 1.3 }] }
  const goods = { skuId: 1, sku, stockUnitName: '米', unitId: 2, unitName: '米', unitPrice: 1.3 }
  const { line, booking } = await inPage(
    () => {
      const editor = useLineEditor<BookedLine>({ blank: () => ({}), finish: (line) => line })
      return { line: editor.line, booking: useBookingLine(editor, { edition: 'zd' }) }
    },
    { customerId: '7', p: JSON.stringify(goods) },
  )
  // The list's 1.3 is for the stock unit, 米, so 卷 leaves the price empty. Going back to 米 must
  // bring the 1.3 back.
  for (const [unit, price] of [
    [{ id: 3, name: '卷' }, ''],
    [{ id: 2, name: '米' }, 1.3],
  ] as const) {
    await booking.identity.selectUnit(unit)
    await booking.changeCount('5')
    expect(line.value.unitPrice).toBe(price)
  }
})

test("the list's price, typed in place of the customer's last one, stays with another quantity", async () => {
  const sku = { id: 1, bulkPrices: [{ startNum: 0, unitPrice: 30 }] }
  fakeServer(({ path }) => {
    if (path.endsWith('/getSku')) return ok(sku)
    return ok(path.endsWith('/skuHistoryPrice') ? { data: [{ unitPrice: 18 }] } : {})
  })
  const { line, booking } = await inPage(
    () => {
      const editor = useLineEditor<BookedLine>({ blank: () => ({}), finish: (line) => line })
      return { line: editor.line, booking: useBookingLine(editor, {}) }
    },
    { customerId: '7', p: JSON.stringify({ productId: 1, unitId: 2, unitName: '米' }) },
  )
  // The colour leads to the SKU, whose list says 30, but the customer's last price of 18 comes
  // first.
  await booking.identity.selectColor({ id: 3, name: '藏青' })
  await booking.changeCount('5')
  expect(line.value.unitPrice).toBe(18)
  booking.history.cancel()
  // The typed price equals the list's, yet it must not give way to the 18 again. `toBe` also tells
  // the typed string from the list's number.
  line.value.unitPrice = '30'
  await booking.changeCount('50')
  expect(line.value.unitPrice).toBe('30')
})

test('a booked price outlasts the product, until a SKU suggests another', async () => {
  fakeServer(({ path }) => ok(path.endsWith('/detail') ? {} : []))
  const { line, identity } = await inPage(() => {
    const { editor } = useBookingEditor<BookedLine>({ newFields: () => ({}) })
    return { line: editor.line, ...useBookingLine(editor, {}) }
  })
  // Typed before any goods are chosen. The product's detail is empty and no SKU follows, so
  // nothing suggests a price in its place.
  line.value.unitPrice = '90'
  await identity.selectProduct({ id: 1, name: '织带' })
  expect(line.value.unitPrice).toBe('90')
})
