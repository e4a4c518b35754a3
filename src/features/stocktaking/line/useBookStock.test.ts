import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { ref, type Ref } from 'vue'
import type { CountLine } from '@/api/stockTaking'
import { fakeServer, ok } from '@/common/testing'
import type { LineEditor } from '@/documents/lines/useLineEditor'
import { inPage } from '@/documents/testing'
import { TransportError } from '@/platform/http'
import { useGoodsCount } from './bh/useGoodsCount'
import { useCountLine } from './textile/useCountLine'
import { useBookStock } from './useBookStock'

const putLines = vi.fn()
vi.mock('@/documents/lines/contract', () => ({
  useLineOwner: () => ({ items: { value: [] }, putLines }),
}))

function openOn(line: Ref<CountLine>, { take = vi.fn(), others = [] as CountLine[] } = {}) {
  const editor = { line, wasOpened: 'warehouseId' in line.value, otherLines: () => others }
  const no = () => false
  const rules = { take, isRecounted: no, onMoved() {}, lacksSku: no, repeated: '已有盘点单项' }
  return useBookStock(editor as unknown as LineEditor<CountLine>, {
    variant: 'url',
    by: ['productId'],
    ...rules,
  })
}

test('goods that are chosen before the warehouses have arrived get their books too', async () => {
  let arrive!: () => void
  const warehouses = new Promise<void>((resolve) => (arrive = resolve))
  fakeServer(async ({ path }) => {
    if (path.includes('/inventory/')) return ok({ data: [{ totalCount: 100 }] })
    await warehouses
    return ok({ data: [{ id: 4, name: '总仓' }] })
  })
  const line = ref<CountLine>({})
  const take = vi.fn()
  const books = openOn(line, { take })

  Object.assign(line.value, { productId: 1, colorId: 2 })
  await books.read()
  expect(take).not.toHaveBeenCalled()
  arrive()
  await flushPromises()
  expect(take).toHaveBeenCalledWith([{ totalCount: 100 }], true)
})

test.each([
  ['a dye vat', [{ list: [{ stockId: '1' }, { stockId: '' }] }], [2], false],
  ['all dye vats', [{ list: [{ stockId: 1 }] }, { list: [{ stockId: 2 }] }], [], true],
  ['the SKU', [{ skuId: '7', warehouseId: '4' }], [], true],
  ['the SKU elsewhere', [{ skuId: 7, warehouseId: 5 }], [1, 2], false],
])('%s that the sheet counts already is not counted again', async (_, others, left, isRefused) => {
  fakeServer(() => ok({ data: [{ stockId: 1 }, { stockId: 2 }] }))
  const line = ref<CountLine>({ productId: 1, colorId: 2, skuId: 7, warehouseId: 4 })
  const take = vi.fn()
  const books = openOn(line, { take, others })
  await books.read()
  expect(take).toHaveBeenCalledWith(
    left.map((stockId) => ({ stockId })),
    false,
  )
  expect(Boolean(books.repeatProblem())).toBe(isRefused)
  expect(books.unreadProblem()).toBeUndefined()

  // Of the next warehouse nothing is known, so the line cannot be held against its books.
  fakeServer(() => Promise.reject(new TransportError('request:fail')))
  await expect(books.read()).rejects.toThrow()
  expect(books.repeatProblem()).toBeUndefined()
  expect(books.unreadProblem()).toBe('账面数量没有读取到，请重新选择仓库')
  books.forget()
  expect(books.unreadProblem()).toBeUndefined()
})

const openCloth = () => inPage(useCountLine)

const openMerchandise = async () => {
  const { editor, goods } = await inPage(useGoodsCount)
  return { editor, identity: goods }
}

test.each([
  ['cloth', openCloth, '/getSku', { id: 7 }, 7],
  ['cloth in a new colour', openCloth, '/getSku', null, ''],
  // Their only SKU comes with the product.
  ['merchandise without colours', openMerchandise, '/bhProduct/detail', { skus: [{ id: 7 }] }, 7],
])('%s is not counted while its lookup is lost', async (_, open, path, answer, skuId) => {
  let isLost = true
  fakeServer((request) => {
    if (!request.path.endsWith(path)) return ok(request.path.endsWith('/getDetail') ? {} : [])
    if (isLost) throw new TransportError('request:fail')
    return ok(answer)
  })
  const { editor, identity } = await open()
  async function count() {
    await identity.selectProduct({ id: 1, name: '样品' }).catch(() => {})
    if (path === '/getSku') await identity.selectColor({ id: 2, name: '蓝' }).catch(() => {})
    editor.write({ unitName: '件', warehouseId: 4, realCount: '5' })
    return editor.handBack()
  }
  expect(await count()).toBe(false)
  isLost = false
  expect(await count()).toBe(true)
  expect(editor.line.value.skuId).toBe(skuId)
})

test('the books bring the purchase price of merchandise, and leave one that was typed', async () => {
  const rows = ok({ data: [{ totalCount: 100, purchasePrice: 18 }] })
  fakeServer(({ path }) => (path.includes('/inventory/') ? rows : ok([])))
  const { editor, chooseWarehouse } = await inPage(useGoodsCount)
  editor.write({ productId: 1, colorId: 2 })
  const priceAt = async (id: number) => {
    await chooseWarehouse({ id, name: '总仓' })
    await flushPromises()
    return editor.line.value.costPrice
  }
  expect(await priceAt(4)).toBe(18)
  editor.write({ costPrice: '17.5' })
  expect(await priceAt(5)).toBe('17.5')
})

test('a purchase price typed before the merchandise stays with it, but not with other goods', async () => {
  fakeServer(({ path }) => ok(path.endsWith('/detail') ? {} : []))
  const { editor, goods } = await inPage(useGoodsCount)
  editor.write({ costPrice: '17' })
  await goods.selectProduct({ id: 1, name: '杯' })
  expect(editor.line.value.costPrice).toBe('17')
  await goods.selectProduct({ id: 2, name: '碗' })
  expect(editor.line.value.costPrice).toBeUndefined()
})

test('the books of merchandise do not stand as the count of the goods chosen after it', async () => {
  const rows = ok({ data: [{ totalCount: 100 }] })
  fakeServer(({ path }) => (path.includes('/inventory/') ? rows : ok([])))
  const { editor, goods, countQuantity, chooseWarehouse } = await inPage(useGoodsCount)
  editor.write({ productId: 1, colorId: 2, colorName: '红' })
  await chooseWarehouse({ id: 4, name: '总仓' })
  await flushPromises()
  expect(editor.line.value.realCount).toBe(100)
  goods.typeColor('蓝')
  expect(editor.line.value).toMatchObject({ realCount: '', totalDiffNum: 0 })
  countQuantity('7')
  goods.typeColor('绿')
  expect(editor.line.value.realCount, 'counted by hand').toBe('7')
})
