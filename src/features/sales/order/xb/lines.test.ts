/*
 * Checks the conversion between grid lines on the page and single cells as they are stored, in
 * both directions. Most tests vary one fixture line with two colours, so a change to its counts or
 * price shifts the expected figures.
 */
import { expect, test } from 'vitest'
import { copyOf } from '@/common/values'
import { GridMode } from '@/documents/lines/grid/mode'
import { lineOfPreOrder, linesOfRecord, linesToSave, type XbLine } from './lines'

const shared = { productId: 1, productType: 1, unitId: 2, warehouseId: 3, remark: '' }
/**
 * Left out of the cells saved in a grid mode, but expected again in the general mode.
 */
const stored = { id: 9, skuId: 8, attachId: 7, clothType: 1, customParamsObj: [] }
const line: XbLine = {
  ...shared,
  ...stored,
  productName: '拉杆箱',
  specId: 'S1',
  specName: '20寸',
  unitPrice: 1.115,
  cloth: [
    { id: 'C1', name: '黑', totalCount: '3' },
    { id: 'C2', name: '灰', totalCount: 2 },
  ],
}

test('a cell is saved with its listed fields only, and its amount is not rounded', () => {
  const cell = (colorId: string, totalCount: string | number, totalPrice: number) => {
    const figures = { totalCount, totalPrice, unitPrice: 1.115 }
    return { ...shared, ...figures, specId: 'S1', colorId, cloth: { unitId: 2, num: totalCount } }
  }
  // 3 × 1.115 is 3.345 and 2 × 1.115 is 2.23; the typed count '3' stays a string.
  expect(copyOf(linesToSave([line], GridMode.specFirst))).toEqual([
    cell('C1', '3', 3.345),
    cell('C2', 2, 2.23),
  ])
})

test('a typed product goes by name, a typed unit only in the general mode', () => {
  const typed = { ...line, productId: '', unitId: '', unitName: '只', totalCount: 5 }
  const [cell] = copyOf(linesToSave([typed], GridMode.specFirst))
  expect(cell).toMatchObject({ productName: '拉杆箱' })
  // The keys themselves must be absent, not merely empty.
  expect(Object.keys(cell!).filter((key) => /productId|unit(Id|Name)/.test(key))).toEqual([])
  expect(linesToSave([typed], GridMode.general)).toMatchObject([
    { ...stored, unitName: '只', totalPieces: '', cloth: { num: 5 } },
  ])
})

// Each line counts 3 + 2 = 5, and the middle one has another price. Spec first joins the outer two
// into 10; colour first gives 3 + 3 = 6 and 2 + 2 = 4, then 3 and 2; general joins nothing.
test.each([
  [GridMode.specFirst, [10, 5]],
  [GridMode.colorFirst, [6, 4, 3, 2]],
  [GridMode.general, [3, 2, 3, 2, 3, 2]],
])('in mode %i cells of one lead and price come back as one line', (mode, counts) => {
  const cells = linesToSave([line, { ...line, unitPrice: 2 }, line], GridMode.specFirst)
  expect(linesOfRecord(cells, mode).map(({ totalCount }) => Number(totalCount))).toEqual(counts)
})

test('a pre-order line has the other axis as its only cell, and no id', () => {
  const ordered = { id: 4, specId: 'S1', specName: '20寸', colorId: 'C1', totalCount: 6 }
  const taken = lineOfPreOrder(ordered, GridMode.colorFirst)
  expect([taken.id, taken.cloth]).toEqual([undefined, [{ id: 'S1', name: '20寸', totalCount: 6 }]])
})
