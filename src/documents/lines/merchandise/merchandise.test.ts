/*
 * Checks the rules for prices, stock texts, detail rows, switches and labels, mostly on plain
 * values or a bare line without a page. Price requests get a single row from the fake server, and
 * the expected price tells whether that row or the line won. The switches are read back from
 * storage.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'
import type { MerchandiseItem } from '@/api/types/document'
import { session } from '@/common/session'
import { fakeServer, ok } from '@/common/testing'
import type { Numeric } from '@/common/values'
import { storage } from '@/platform/storage'
import { goodsOfBarcode, goodsOfLabel, isSameLot, parseLabel } from './codes'
import { inDetailMode } from './detailRows'
import { sellingPrice, useSkuPrice, type PriceCause } from './skuPrice'
import { toStockText } from './skuStock'
import { useDetailSwitches } from './useDetailSwitches'
import { useQuantity } from './useQuantity'

// Takes back the spy on the session's company, which would otherwise reach into later tests.
afterEach(() => vi.restoreAllMocks())

const prices = { skuId: 1, unitId: 2, wholesalePrice: 8, startCount: 10, retailPrice: 10 }

// Wholesale starts at 10 inclusive: 5 pays the retail 10, and 10 pays 8. A group price wins over
// both. A starting count of 0 means no wholesale, even at 12, and with nothing above 0 there is no
// price.
test.each([
  [{}, 5, 10],
  [{}, 10, 8],
  [{ groupPrice: 7 }, 5, 7],
  [{ startCount: 0 }, 12, 10],
  [{ retailPrice: 0 }, 5, undefined],
])('the selling price with %j at a quantity of %d is %s', (own, quantity, price) => {
  expect(sellingPrice({ ...prices, ...own }, quantity)).toBe(price)
})

/**
 * The same 9 with and without the flag: marked as not typed it gives way to another SKU's price,
 * while without a flag it is kept like a typed one.
 */
const looked = { unitPrice: 9, priceTyped: false }
const agreed = { unitPrice: 9 }
const gift = { unitPrice: '0', priceTyped: true }
const emptied = { unitPrice: '', priceTyped: true }

// The server's price is 10, so any other result means that the line kept its own. A typed '0' is a
// gift and survives all but a choice, whereas a stored 0 without the flag counts as empty.
test.each<[PriceCause, string, MerchandiseItem, Numeric]>([
  ['choice', 'an agreed price', agreed, 10],
  ['choice', 'a gift', gift, 10],
  ['sku', 'the price of another SKU', looked, 10],
  ['sku', 'an emptied price', emptied, 10],
  ['sku', 'an agreed price', agreed, 9],
  ['sku', 'a gift', gift, '0'],
  ['quantity', 'a stored 0', { unitPrice: 0 }, 10],
  ['quantity', 'an emptied price', emptied, 10],
  ['quantity', 'a looked-up price', looked, 9],
  ['quantity', 'a gift', gift, '0'],
])('a %s that meets %s', async (by, _, opened, price) => {
  fakeServer(() => ok([prices]))
  const line = ref<MerchandiseItem>({ skuId: 1, unitId: 2, ...opened })
  await useSkuPrice(line, { priceOf: (row) => row.retailPrice })(by)
  expect(line.value.unitPrice).toBe(price)
})

// Asked as a choice, which may replace any price, so what stops the answer here is that the line
// changed after the request read it.
test.each<[string, MerchandiseItem, Numeric]>([
  ['a price typed meanwhile', { unitPrice: '8' }, '8'],
  ['a price emptied meanwhile, to type another', { unitPrice: '' }, ''],
  ['other goods chosen meanwhile', { skuId: 9 }, 9],
])('a late answer leaves %s', async (_, entered, price) => {
  fakeServer(() => ok([prices]))
  const line = ref<MerchandiseItem>({ skuId: 1, unitId: 2, unitPrice: 9 })
  const answer = useSkuPrice(line, { priceOf: (row) => row.retailPrice })('choice')
  Object.assign(line.value, entered)
  await answer
  expect(line.value.unitPrice).toBe(price)
})

/**
 * 25 pieces in boxes of 12 make 2 boxes and 1 over. Half a piece over is told in the brackets
 * alone, and a negative stock only as its total. Two units without a stock unit give no text.
 */
const piece = { num: 25, unitName: '个', conversionValue: 1, stockUnit: true, pieces: 1 }
const box = { num: 2, unitName: '箱', conversionValue: 12, pieces: 2 }

test.each([
  [[piece, box], true, '2箱1个（25个）/3匹'],
  [[{ ...piece, num: 24.5 }, box], false, '2箱（24.5个）'],
  [[{ ...piece, num: -3 }, box], false, '（-3个）'],
  [[{ num: 7, unitName: '包' }], true, '7包/0匹'],
  [[box, box], false, ''],
])('stock %#', (list, withPieces, text) => {
  expect(toStockText({ list }, withPieces)).toBe(text)
})

// The blank row is dropped and the rest sum to 18. Three fives become one row of 3 pieces, which
// splits back into single rows, 4 in all.
test('rows merge, split and go without changing the quantity', () => {
  const cloth = [5, 5, 3, 5, ''].map((count) => ({ count }))
  const merged = inDetailMode({ num: '', cloth }, { switchCloth: true, isBatchInput: true })
  expect(merged.cloth).toEqual([
    { count: 5, orderPieces: 3 },
    { count: 3, orderPieces: 1 },
  ])
  expect(inDetailMode(merged, { switchCloth: true }).cloth).toHaveLength(4)
  // Without detail rows the sum has to move into the quantity before the rows go, or the 18 would
  // be lost.
  expect(inDetailMode({ num: '', cloth }, {})).toEqual({ num: 18, cloth: [] })
})

test.each([true, false])('"批量输入" comes back with "数量明细": %s', (remembersBatch) => {
  const keys = { switchCloth: 'rows', switchBhSellBatch: 'batch', remembersBatch }
  const { set } = useDetailSwitches({ form: {} }, { items: [] }, keys)
  set('switchBhSellBatch', true)
  set('switchCloth', false)
  expect([storage.get('rows'), storage.get('batch')]).toEqual([false, remembersBatch])
})

// Typing counts 3 + 1 = 4 pieces and skips the blank row. The scanned "5.0" equals "5" as a number
// and makes that row 4 pieces, so the quantity is 4 × 5 − 2 = 18, while the line's piece count
// stays 4.
test('typing counts the pieces, negative rows included; scanning does not', () => {
  const cloth = [{ count: '5', orderPieces: '3' }, { count: '-2' }, { count: '' }]
  const line = ref<MerchandiseItem>({ cloth })
  const quantity = useQuantity(line, { switchCloth: true, switchBhSellBatch: true })
  quantity.load()
  quantity.changeTotalCount()
  quantity.addCount('5.0')
  expect(quantity.fields(2)).toMatchObject({ num: 18, cloth: [{ orderPieces: 4 }, {}, {}] })
  Object.assign(line.value, quantity.noPieces())
  expect(line.value).toMatchObject({ totalPieces: 4, pieceNumber: 4 })
})

test('labels and barcodes', () => {
  expect(parseLabel('690|12')).toBeUndefined()
  expect(parseLabel('B|690')).toEqual({ barCode: '690', count: '', batch: '' })

  // A string against the label's number 7: the two have to match all the same.
  vi.spyOn(session, 'companyId', 'get').mockReturnValue('7')
  const names = { productName: '杯', unitName: '箱', stockUnitName: '个' }
  const ids = { id: 1, skuId: 1, productId: 2, unitId: 4, stockUnitId: 3 }
  const label = { ...names, ...ids, companyId: 7, count: '2', batch: 'P1' }
  expect(goodsOfBarcode(label)).toMatchObject({ skuId: 1, unitId: 3, unitName: '个' })
  expect(goodsOfBarcode({})).toBeUndefined()

  // The same label from company 8 loses its ids and is compared by names. It therefore never joins
  // a line that has a SKU, even with equal names.
  const own = goodsOfLabel(label)!
  const foreign = goodsOfLabel({ ...label, companyId: 8 })!
  expect(foreign).toMatchObject({ productName: '杯', productId: '', skuId: '', unitId: '' })
  const lines = [own, { ...own, batch: 'P2' }, { ...own, unitId: 3 }]
  expect(lines.map((line) => isSameLot(line, own))).toEqual([true, false, false])
  const others = [foreign, { ...foreign, productName: '碗' }, own]
  expect(others.map((line) => isSameLot(line, foreign))).toEqual([true, false, false])
})
