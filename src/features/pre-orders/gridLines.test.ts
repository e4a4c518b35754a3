/*
 * Checks the round trip of an xb pre-order's lines: `gridLinesOf` groups stored lines into grid
 * lines, `editedCells` applies an edit, and `cellLinesOf` splits them into one line per cell
 * again. The tests follow ids, prices, pictures and converted counts through that path, since a
 * cell must come back under the id it was read from.
 */
import { expect, test } from 'vitest'
import { GridMode } from '@/documents/lines/grid/mode'
import { cellLinesOf, editedCells, gridLinesOf } from './gridLines'

const { specFirst, colorFirst, general } = GridMode

/**
 * `alreadyPurchasePreorderCount` equals the id, so a summed count reveals which stored lines went
 * into a grid line.
 */
const stored = (id: number, specId: string, colorId: string, more = {}) => ({
  id,
  productId: 'A',
  specId,
  colorId,
  unitId: 'U',
  skuId: id,
  totalCount: '3',
  unitPrice: 1.115,
  remark: `备注${id}`,
  alreadyPurchasePreorderCount: id,
  ...more,
})
const items = [stored(1, 'S', 'red'), stored(2, 'S', 'blue'), stored(3, 'T', 'red')]

test.each([
  [specFirst, [6, 3, 3], [3, 3, 4]],
  [colorFirst, [6, 3, 3], [4, 2, 4]],
  [general, [3, 3, 3, 3], [1, 2, 3, 4]],
])('in mode %i every cell is saved with its own id and price', (mode, counts, converted) => {
  const lines = gridLinesOf([...items, stored(4, 'S', 'red', { unitPrice: 2 })], mode)
  expect(lines.map(({ totalCount }) => Number(totalCount))).toEqual(counts)
  expect(lines.map((line) => line.alreadyPurchasePreorderCount)).toEqual(converted)
  // Grouping changes the order of the cells, so they are sorted by id before they are compared.
  const cells = cellLinesOf(lines, mode).toSorted((a, b) => Number(a.id) - Number(b.id))
  expect(cells).toMatchObject(
    [1.115, 1.115, 1.115, 2].map((unitPrice, index) => ({
      id: index + 1,
      remark: `备注${index + 1}`,
      unitPrice,
      cloth: { unitId: 'U', num: '3' },
    })),
  )
})

// 3 × 1.115 stays 3.345. The attachment id 9 differs from that of the first stored cell, which
// marks the card's picture as new, and it replaces 'old' on the second cell.
test('a cell goes without its SKU, with an unrounded amount and the card’s new picture', () => {
  const [line] = gridLinesOf([items[0]!, stored(2, 'S', 'blue', { picture: 'old' })], specFirst)
  const [, cell] = cellLinesOf([{ ...line, picture: 'new', attachId: 9 }], specFirst)
  expect(cell).toMatchObject({ totalPrice: 3.345, picture: 'new', attachId: 9 })
  expect(cell).not.toHaveProperty('skuId')
})

test('an edited line counts as converted what its cells are', () => {
  const [line] = gridLinesOf(items, specFirst)
  // Dropping cell 1 leaves the count of cell 2. A cell without a stored line adds nothing, hence
  // 0.
  const converted = [line!.cloth!.slice(1), [{ id: 'green', totalCount: 1 }]].map(
    (cloth) => editedCells({ ...line, cloth }, line!).alreadyPurchasePreorderCount,
  )
  expect(converted).toEqual([2, 0])
})

test('typed specs are not joined, and the second unit is not sent', () => {
  // Both specs have an empty id, so only their names can keep the two lines apart.
  const typed = ['20寸', '24寸'].map((specName, id) => stored(id, '', 'red', { specName }))
  const lines = gridLinesOf(typed, specFirst).map((line) => ({ ...line, secondUnit: { id: 1 } }))
  expect(lines).toHaveLength(2)
  for (const mode of [specFirst, general]) {
    expect(cellLinesOf(lines, mode)[0]).not.toHaveProperty('secondUnit')
  }
})

test('edits reach all cells, and neither a new cell nor a copied one borrows an id or a picture', () => {
  const pictured = items.map((item) => ({ ...item, picture: `${item.colorId}.png` }))
  const [line] = gridLinesOf(pictured, specFirst)
  const cloth = [...line!.cloth!, { id: 'green', totalCount: 1 }]
  const edited = editedCells({ ...line, cloth, unitPrice: 5, remark: '加急' }, line!)
  // The copy under spec T comes first, yet takes no ids: its spec differs from that of the stored
  // cells. The unchanged line after it can therefore still claim 1 and 2.
  const cells = cellLinesOf([{ ...edited, specId: 'T' }, edited], specFirst)

  const none = undefined
  expect(cells.map(({ id }) => id)).toEqual([none, none, none, 1, 2, none])
  // Holds because the fixture gives each stored line a count equal to its id; new cells have
  // neither.
  expect(cells.map((cell) => cell.alreadyPurchasePreorderCount)).toEqual(cells.map(({ id }) => id))
  expect(cells[4]).toMatchObject({ specId: 'S', colorId: 'blue', unitPrice: 5, remark: '加急' })
  const pictures = ['red.png', 'blue.png', '']
  expect(cells.map(({ picture }) => picture)).toEqual([...pictures, ...pictures])
})

test('what was not edited stays each cell’s own', () => {
  const params = ['金', '银'].map((value) => [{ name: '五金', value }])
  const [line] = gridLinesOf(
    params.map((customParamsObj, id) => stored(id + 1, 'S', `${id}`, { customParamsObj })),
    specFirst,
  )
  // A parameter without a value does not count as an edit, so the second cell keeps its own 银
  // rather than taking 金 from the line.
  const customParamsObj = [...params[0]!, { name: '吊牌', value: '' }]
  const [, cell] = cellLinesOf([editedCells({ ...line, customParamsObj }, line!)], specFirst)
  expect(cell).toMatchObject({ remark: '备注2', customParamsObj: params[1] })
})
