import { afterEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'
import type { MerchandiseItem } from '@/api/types/document'
import { session } from '@/common/session'
import { fakeServer, ok } from '@/common/testing'
import { goodsOfBarcode, goodsOfLabel, isSameLot, parseLabel } from './codes'
import { inDetailMode } from './detailRows'
import { sellingPrice, useSkuPrice } from './skuPrice'
import { toStockText, useSkuBatch } from './skuStock'
import { useQuantity } from './useQuantity'

afterEach(() => vi.restoreAllMocks())

const prices = { skuId: 1, unitId: 2, wholesalePrice: 8, startCount: 10, retailPrice: 10 }

test.each([
  [{}, 5, 10],
  [{}, 10, 8],
  [{ groupPrice: 7 }, 5, 7],
  [{ startCount: 0 }, 12, 10],
  [{ retailPrice: 0 }, 5, undefined],
])('the selling price with %j at a quantity of %d is %s', (own, quantity, price) => {
  expect(sellingPrice({ ...prices, ...own }, quantity)).toBe(price)
})

test('a set price yields only to a forced ask, also one that a later ask overtakes', async () => {
  fakeServer(() => ok([prices]))
  const line = ref<MerchandiseItem>({ skuId: 1, unitId: 2, unitPrice: 10 })
  const getSkuPrice = useSkuPrice(line, { priceOf: (row) => sellingPrice(row, 12) })
  await getSkuPrice()
  expect(line.value.unitPrice).toBe(10)
  await Promise.all([getSkuPrice(true), getSkuPrice()])
  expect(line.value.unitPrice).toBe(8)

  const overtaken = getSkuPrice(true)
  line.value.unitPrice = '9'
  await overtaken
  expect(line.value.unitPrice, 'typed meanwhile').toBe('9')

  const refill = getSkuPrice()
  line.value.unitPrice = ''
  await refill
  expect(line.value.unitPrice, 'emptied meanwhile, to type another').toBe('')

  line.value.unitPrice = '0'
  await getSkuPrice(true)
  expect(line.value.unitPrice, 'a gift').toBe('0')

  const late = getSkuPrice(true)
  line.value = { skuId: 9, unitId: 2, unitPrice: '' }
  await late
  expect(line.value.unitPrice).toBe('')
})

test('the price of another SKU gives way to that of the one chosen last, a typed price stays', async () => {
  fakeServer(({ data }) => ok([{ retailPrice: Number(data.skuIds) * 10 }]))
  const line = ref<MerchandiseItem>({ unitId: 2, unitPrice: '' })
  const getSkuPrice = useSkuPrice(line, { priceOf: (row) => row.retailPrice })
  const choose = async (skuId: number) => {
    line.value.skuId = skuId
    await getSkuPrice()
    return line.value.unitPrice
  }
  expect([await choose(1), await choose(2)]).toEqual([10, 20])
  line.value.unitPrice = '18'
  expect(await choose(1)).toBe('18')
})

test('a box without a price of its own does not keep the one looked up for a piece', async () => {
  fakeServer(({ data }) => ok([{ retailPrice: `${data.unitIds}` === '1' ? 6 : 0 }]))
  const line = ref<MerchandiseItem>({ skuId: 1, unitId: 1, unitPrice: '' })
  const getSkuPrice = useSkuPrice(line, { priceOf: (row) => row.retailPrice })
  const choose = async (unitId: number) => {
    line.value.unitId = unitId
    await getSkuPrice(true)
    return line.value.unitPrice
  }
  expect([await choose(1), await choose(2), await choose(1)]).toEqual([6, '', 6])
  line.value.unitPrice = '70'
  expect([await choose(2), await choose(2)]).toEqual(['70', '70'])
})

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

test('the batch stays with scanned and typed goods, and goes when others are chosen', () => {
  const line = ref<MerchandiseItem>({ productId: 1, skuId: 1, batch: 'P01' })
  const dropBatch = useSkuBatch(line)
  const scan = (goods: MerchandiseItem) => Object.assign(line.value, goods).batch
  function change(goods: MerchandiseItem) {
    scan({ ...goods, skuId: '' })
    dropBatch()
    return line.value.batch
  }
  expect(scan({ productId: 2, skuId: 2 }), 'scanned').toBe('P01')
  expect(change({ productId: '' }), 'typed').toBe('P01')
  expect(change({ productId: 2 }), 'chosen after the field was emptied').toBe('')
  line.value.batch = 'P02'
  expect(change({ colorId: 3 }), 'typed before the goods had a SKU').toBe('P02')
  scan({ skuId: 3 })
  expect(change({ colorId: 4 }), 'another colour').toBe('')
})

test('rows merge, split and go without changing the quantity', () => {
  const cloth = [5, 5, 3, 5, ''].map((count) => ({ count }))
  const merged = inDetailMode({ num: '', cloth }, { switchCloth: true, isBatchInput: true })
  expect(merged.cloth).toEqual([
    { count: 5, orderPieces: 3 },
    { count: 3, orderPieces: 1 },
  ])
  expect(inDetailMode(merged, { switchCloth: true }).cloth).toHaveLength(4)
  expect(inDetailMode({ num: '', cloth }, {})).toEqual({ num: 18, cloth: [] })
})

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

  vi.spyOn(session, 'companyId', 'get').mockReturnValue('7')
  const names = { productName: '杯', unitName: '箱', stockUnitName: '个' }
  const ids = { id: 1, skuId: 1, productId: 2, unitId: 4, stockUnitId: 3 }
  const label = { ...names, ...ids, companyId: 7, count: '2', batch: 'P1' }
  expect(goodsOfBarcode(label)).toMatchObject({ skuId: 1, unitId: 3, unitName: '个' })
  expect(goodsOfBarcode({})).toBeUndefined()

  const own = goodsOfLabel(label)!
  const foreign = goodsOfLabel({ ...label, companyId: 8 })!
  expect(foreign).toMatchObject({ productName: '杯', productId: '', skuId: '', unitId: '' })
  const lines = [own, { ...own, batch: 'P2' }, { ...own, unitId: 3 }]
  expect(lines.map((line) => isSameLot(line, own))).toEqual([true, false, false])
  const others = [foreign, { ...foreign, productName: '碗' }, own]
  expect(others.map((line) => isSameLot(line, foreign))).toEqual([true, false, false])
})
