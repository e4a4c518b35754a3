/*
 * Runs the merchandise editor against a fake server to check when a reading of the books may
 * replace a count and when it may not. The later tests hold back the answer with the units, since
 * `takeBooks` waits for it between reading the rows and writing them.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { useGoodsCount } from './bh/useGoodsCount'

vi.mock('@/documents/lines/contract', () => ({
  useLineOwner: () => ({ items: { value: [] } }),
}))

test('the books of merchandise do not stand as the count of the goods chosen after it', async () => {
  const rows = ok({ data: [{ totalCount: 100 }] })
  fakeServer(({ path }) => (path.includes('/inventory/') ? rows : ok([])))
  const { editor, goods, countQuantity, chooseWarehouse } = await inPage(useGoodsCount)
  editor.write({ productId: 1, colorId: 2, colorName: '红' })
  await chooseWarehouse({ id: 4, name: '总仓' })
  // `chooseWarehouse` does not wait for the books it asks for, so the answer has to be flushed
  // through.
  await flushPromises()
  expect(editor.line.value.realCount).toBe(100)
  // The 100 came from the books and goes with the colour. The 7 typed below differs from them and
  // survives the next change.
  goods.typeColor('蓝')
  expect(editor.line.value).toMatchObject({ realCount: '', totalDiffNum: 0 })
  countQuantity('7')
  goods.typeColor('绿')
  expect(editor.line.value.realCount, 'counted by hand').toBe('7')
})

test('a count that is typed before the units of the goods have arrived stays', async () => {
  let answerUnits = (_: unknown) => {}
  const units = new Promise((resolve) => (answerUnits = resolve))
  const rows = ok({ data: [{ totalCount: 100 }] })
  fakeServer(({ path }) =>
    path.includes('/inventory/') ? rows : /unit/i.test(path) ? units : ok([]),
  )
  const { editor, goods, countQuantity } = await inPage(useGoodsCount)
  // Count and books agree at 50, so this is no recount; the 7 stays only because it is typed
  // during the wait.
  editor.write({ productId: 1, colorId: 2, warehouseId: 4, realCount: 50, totalCount: 50 })
  goods.selectUnit({ id: 3, name: '箱' })
  await flushPromises()
  countQuantity('7')
  answerUnits(ok([{ id: 3, name: '箱', conversionValue: 10 }]))
  await flushPromises()
  // 100 in stock units make 10 boxes of 10, and 7 counted boxes are 3 short.
  expect(editor.line.value).toMatchObject({ totalCount: 10, realCount: '7', totalDiffNum: -3 })
})

test('the books of a warehouse do not write over those of the one chosen after it', async () => {
  const answerUnits: ((units: unknown) => void)[] = []
  fakeServer(({ path, data }) => {
    // The books answer with the warehouse's own id as the quantity, so the figure tells whose
    // answer was written.
    if (path.includes('/inventory/')) return ok({ data: [{ totalCount: data.warehouseId }] })
    return /unit/i.test(path) ? new Promise((resolve) => answerUnits.push(resolve)) : ok([])
  })
  const { editor, countQuantity, chooseWarehouse } = await inPage(useGoodsCount)
  editor.write({ productId: 1, colorId: 2 })
  for (const id of [40, 50]) {
    await chooseWarehouse({ id, name: `${id}` })
    await flushPromises()
  }
  // The second warehouse is answered first. The late answer for 40 must then change neither the 50
  // nor the typed 7, whose difference is 7 - 50 = -43.
  answerUnits[1]!(ok([]))
  await flushPromises()
  countQuantity('7')
  answerUnits[0]!(ok([]))
  await flushPromises()
  expect(editor.line.value).toMatchObject({ totalCount: 50, realCount: '7', totalDiffNum: -43 })
})
