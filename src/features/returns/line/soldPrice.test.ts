/*
 * Checks how prices and costs on returned lines react to edits in the pair, grid and merchandise
 * editors. A fake server answers the requests, and lines are passed in as JSON in the page query,
 * as when a line is opened. What an editor hands back is caught by a mocked line owner, so one
 * test can open the result again.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import ReturnedPairFrame from '@/documents/returns/ReturnedPairFrame.vue'
import type { ReturnedPairModel } from '@/documents/returns/useReturnedPair'
import { inPage, mountPage } from '@/documents/testing'
import type { Query } from '@/platform/navigation'
import PairLine from './sale/PairLine.vue'
import { useSoldGoods } from './sale/useSoldGoods'
import { gridSides, useReturnedGrid } from './useReturnedGrid'

/**
 * `vi.mock` is lifted above the imports, so a spy that its factory uses must be hoisted too.
 */
const putLines = vi.hoisted(() => vi.fn())
vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({ putLines }) }))

/**
 * The pair editor is reached through its mounted page, since its model is read from the props of
 * the frame inside. The result has the same `line` and `type` as that of `openGrid`, so one test
 * can drive both.
 */
async function openPair(query: Query) {
  const { wrapper } = await mountPage(PairLine, query)
  const { model } = wrapper.findComponent(ReturnedPairFrame).props() as { model: ReturnedPairModel }
  return { line: model.editor.line, identity: model.identity, type: model.changeTotalCount }
}

async function openGrid(query: Query) {
  const { editor, identity, clothInput } = await inPage(
    () => useReturnedGrid(gridSides.sale),
    query,
  )
  return { line: editor.line, identity, type: clothInput }
}

// The price follows the step that the quantity has reached: 3 lies between the starts 1 and 5 and
// gives 10, while 7 is past 5 and gives 8.
test.each([
  ['zd', openPair],
  ['xb', openGrid],
])("%s: a quantity moves the list's price", async (_edition, open) => {
  fakeServer(({ path }) => ok(path.endsWith('/detail') ? {} : []))
  const bulkPrices = [
    { startNum: 1, unitPrice: 10 },
    { startNum: 5, unitPrice: 8 },
  ]
  const goods = { clothType: 1, sku: { id: 1, bulkPrices }, totalCount: '', unitPrice: 0 }
  const { line, type } = await open({ p: JSON.stringify(goods), specColorModel: '-1' })
  for (const [count, price] of [
    ['3', 10],
    ['7', 8],
  ] as const) {
    type(count)
    // The price may arrive after a request, so pending promises are settled before the line is
    // checked.
    await flushPromises()
    expect(line.value).toMatchObject({ totalCount: count, unitPrice: price })
  }
})

// A price left from the former product would be refunded for goods it was not meant for.
test('xb: another product empties the price', async () => {
  fakeServer(() => ok({}))
  const { grid, identity } = await inPage(() => useReturnedGrid(gridSides.sale))
  grid.unitPrice = '200'
  await identity.selectProduct({ id: 2, name: '双肩包' })
  expect(grid.unitPrice).toBe('')
})

test('bh: a quantity leaves the cost that was typed for the goods', async () => {
  // The three costs differ on purpose: 17 comes with the line, 15 is typed and 18 is the server's,
  // so the final check tells which one won.
  fakeServer(({ path }) => ok(path.endsWith('/getSkuPrice') ? [{ costPrice: 18 }] : []))
  const goods = { skuId: 1, unitId: 2, costPrice: 17 }
  const { editor, quantity } = await inPage(useSoldGoods, { p: JSON.stringify(goods) })
  editor.write({ num: '3', costPrice: '15' })
  quantity.changeTotalCount()
  await flushPromises()
  expect(editor.line.value.costPrice).toBe('15')
})

test('bh: a line opened again before the return is stored is refunded as its corrected spec', async () => {
  const prices: Record<string, number> = { 1: 32, 2: 45 }
  fakeServer(({ path, data }) => {
    // The SKU gets the id of the chosen spec, so spec '2' leads to SKU '2' and to the price 45.
    if (path.endsWith('/getSku')) return ok({ id: data.specId })
    // `skuIds` is a list; with one id in it, the template string is that id alone and works as the
    // key.
    return ok(path.endsWith('/getSkuPrice') ? [{ retailPrice: prices[`${data.skuIds}`] }] : [])
  })
  let line: object = { productId: 7, productName: '保温杯', colorId: 8, unitId: 1, unitName: '个' }
  // The first pass picks spec 1 and expects 32. Its handed-back line is opened in the second pass,
  // where spec 2 must bring 45 rather than keep the earlier price.
  for (const id of ['1', '2']) {
    const { editor, goods } = await inPage(useSoldGoods, { p: JSON.stringify(line) })
    await goods.selectSpec({ id })
    expect(editor.line.value.unitPrice).toBe(prices[id])
    editor.handBack()
    // The first line of the first argument in the latest `putLines` call.
    line = putLines.mock.lastCall![0][0]
  }
})
