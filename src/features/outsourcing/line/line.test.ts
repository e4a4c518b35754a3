/*
 * Runs the issue line's editor inside a test page, with the goods passed as JSON in the query `p`,
 * and checks what choosing a colour does to the price. The faked server answers the SKU request
 * and gives an empty list to others.
 */
import { expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { kinds } from '../kinds'
import { useIssueLine } from './useIssueLine'

// The editor asks for the document that owns its line; an empty list of items stands in for it.
vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({ items: ref([]) }) }))

it('material at a price per roll keeps it when its colour is corrected', async () => {
  const bulkPrices = [{ startNum: 0, unitPrice: 12 }]
  fakeServer(({ path }) => ok(path.endsWith('/getSku') ? { id: '6', bulkPrices } : []))
  const productObj = { stockUnitName: '公斤', bigUnitId: 2, bigUnitName: '米' }
  const goods = { productId: '7', productObj, clothType: 1, unitName: '卷', unitPrice: 900 }
  const query = { p: JSON.stringify(goods) }
  const { editor, identity } = await inPage(() => useIssueLine(kinds.dyeing), query)
  await identity.selectColor({ id: '8' })
  expect(editor.line.value).toMatchObject({ skuId: '6', unitName: '卷', unitPrice: 900 })
})

it('material costs what its SKU costs, not what it sells at, until a cost is typed', async () => {
  // Keyed by colour id. The cost and the selling price differ, so 12.5 can only be the cost.
  const skus = { 8: { id: 6, costPrice: 12.5, cutUnitPrice: 27 }, 9: { id: 7, costPrice: 14 } }
  fakeServer(({ path, data }) =>
    ok(path.endsWith('/getSku') ? skus[data.colorId as keyof typeof skus] : []),
  )
  const query = { p: JSON.stringify({ productId: '7' }) }
  const { editor, identity, price } = await inPage(() => useIssueLine(kinds.dyeing), query)
  const costOf = async (color: number) => {
    await identity.selectColor({ id: color })
    return editor.line.value.unitPrice
  }
  // The second choice shows that a cost filled in from a SKU gives way to the next one's, unlike
  // the typed 5 below.
  expect([await costOf(9), await costOf(8)]).toEqual([14, 12.5])
  price.type('5')
  expect(await costOf(8)).toBe('5')
})
