/*
 * Exercises the textile line editor through the model it returns, against a fake server and with
 * the line passed as the page's query. `open` mounts the editor in a page, lets its loading
 * finish, and adds `take`, which plays the part of the stock roll picker handing back its choice.
 * The tests then choose goods, colours or rolls and read the cost, price or stock off the line.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { inject } from 'vue'
import { stockRollPicker } from '@/common/contracts/stockRolls'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import type { Contract } from '@/platform/navigation'
import { pageKey } from '@/platform/navigation/page'
import { useSaleLine } from './useSaleLine'

type Offered<Of> = Of extends Contract<infer Offer> ? Offer : never

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

const inStock = [{ num: 1268, unitName: '米' }]

async function open(line: object) {
  fakeServer(({ path, data }) => {
    // Only colour 4 has a SKU here; the empty object is the answer for a colour without one.
    if (path.endsWith('/getSku')) return ok(data.colorId === '4' ? { id: 5, costPrice: 20 } : {})
    if (path.endsWith('/getStocksBySkuIds')) return ok(inStock)
    return ok(/\/(detail|get)/.test(path) ? {} : [])
  })
  const setup = () => ({ ...useSaleLine({ onSkuFound() {} }), page: inject(pageKey) })
  const { page, ...model } = await inPage(setup, { p: JSON.stringify(line) })
  await flushPromises()
  // The editor registers its picker offer on the page, so the test reads it there and calls it as
  // the picker page would.
  const picker = page?.offers.get(stockRollPicker) as Offered<typeof stockRollPicker>
  return { ...model, line: model.editor.line, take: picker.saveInventoryConversion }
}

const satin = { productId: 1, productNumber: '醋酸缎面', colorId: 2, skuId: 3, costPrice: 26 }

test.each([
  ['other goods', satin, { id: 7, name: '高捻雪纺' }, { costPrice: '', discount: '' }],
  ['the same goods', satin, { id: 1, name: '醋酸缎面' }, { costPrice: 26, discount: 90 }],
])('cost and discount of a line when %s are chosen', async (_goods, goods, product, terms) => {
  const { line, identity } = await open({ discount: 90, ...goods })
  await identity.selectProduct(product)
  expect(line.value).toMatchObject(terms)
})

test("a colour's SKU brings its cost, also over a typed one, and one without a SKU has none", async () => {
  const { line, identity } = await open(satin)
  for (const [id, cost] of [
    [4, 20],
    [9, ''],
  ] as const) {
    // Typed anew in each round, so that both the 20 and the empty cost have to replace a value.
    line.value.costPrice = '26.5'
    await identity.selectColor({ id, name: `色${id}` })
    expect(line.value.costPrice).toBe(cost)
  }
})

test('goods typed in the place of those of the catalogue do not cost the same', async () => {
  const { line, identity } = await open(satin)
  await identity.typeProduct('新款麻布')
  expect(line.value).toMatchObject({ productNumber: '新款麻布', costPrice: '' })
})

test('with rolls from stock the price follows the tiers', async () => {
  const bulkPrices = [
    { startNum: 0, unitPrice: 30 },
    { startNum: 100, unitPrice: 28 },
  ]
  const { line, take } = await open({ ...satin, clothType: 1, sku: { id: 3, bulkPrices } })
  take([100, 100].map((count, id) => ({ count, stockCountId: id + 1 })))
  await flushPromises()
  expect(line.value.unitPrice).toBe(28)
  // The second choice has to replace the first: 200 and 50 together would stay in the tier from
  // 100 at 28, while 50 alone falls back to 30.
  take([{ count: 50, stockCountId: 3 }])
  await flushPromises()
  expect(line.value.unitPrice).toBe(30)
})

test.each([
  ['without its stock, as from a pre-order, asks for it', undefined, inStock],
  ['with its stock keeps it', [], []],
])('a line that comes %s', async (_line, stockList, shown) => {
  // `JSON.stringify` drops an undefined `stockList`, so the first case opens without the field,
  // while the empty list of the second survives.
  const { line } = await open({ ...satin, stockList })
  expect(line.value.stockList).toEqual(shown)
})
