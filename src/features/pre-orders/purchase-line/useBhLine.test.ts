/*
 * Runs the bh line editor against a fake server and checks which unit price wins: a newly selected
 * spec replaces the price found earlier, while a typed price survives the automatic choice of a
 * SKU.
 */
import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { typePrice } from '@/documents/lines/price/usePrice'
import { inPage } from '@/documents/testing'
import { useBhLine } from './useBhLine'

/**
 * `vi.mock` runs before the imports, so the mock its factory uses has to come from `vi.hoisted`.
 */
const putLines = vi.hoisted(() => vi.fn())
vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({ putLines }) }))

test('a line opened again before the order is stored costs what its corrected spec does', async () => {
  const prices: Record<string, number> = { 1: 18, 2: 25 }
  fakeServer(({ path, data }) => {
    if (path.endsWith('/getSku')) return ok({ id: data.specId })
    return ok([{ purchasePrice: prices[`${data.skuIds}`] }])
  })
  let line: object = {
    productId: '7',
    productName: '保温杯',
    colorId: '8',
    unitId: 1,
    unitName: '个',
  }
  // The first pass selects SKU 1 at 18 and hands the line back; the second reopens that line,
  // selects SKU 2 and must show 25.
  for (const id of ['1', '2']) {
    const { editor, goods } = await inPage(useBhLine, { p: JSON.stringify(line) })
    await goods.selectSpec({ id })
    expect(editor.line.value.unitPrice).toBe(prices[id])
    editor.handBack()
    line = putLines.mock.lastCall![0][0]
  }
})

test('a price typed before the goods are found outlasts the only SKU that they have', async () => {
  // The product has a single SKU, priced 18, so selecting the product also settles the SKU; the
  // typed 9 must stay.
  fakeServer(({ path }) =>
    ok(path.endsWith('/detail') ? { stockUnitId: 1, skus: [{ id: 1 }] } : [{ purchasePrice: 18 }]),
  )
  const { editor, goods } = await inPage(useBhLine)
  goods.typeProduct('抽纸')
  typePrice(editor.line.value, '9')
  await goods.selectProduct({ id: 9, name: '抽纸' })
  expect(editor.line.value).toMatchObject({ skuId: 1, unitPrice: '9' })
})
