/*
 * Checks the editions as plain functions, with no page or server. Most cases pass small records
 * through `linesOf` and `fieldsOf` and compare what would be sent, so they fix the shape of the
 * lines on the wire. The others cover the count after a line is edited and the header read from a
 * record.
 */
import { expect, test } from 'vitest'
import { headerOfRecord } from '../document/form'
import { bh } from './bh'
import { textile } from './textile'
import { xb } from './xb'
import { countAfterEditing, zd } from './zd'

const rolls = { unitName: '卷', totalCount: 3 }
const pair = { num: 150, unitName: '米', otherUnitNum: 3, otherUnitName: '卷' }

// A row holds a name, the line as opened, the line as left and the expected count. Rolls follow
// `otherUnitNum` from 3 to 4, but not the metres. Bundles match neither unit, so 5 stays; a count
// of 150 equals the opened `num` and goes with it to 140. '10.0' equals 10, so the old count 5
// remains.
test.each([
  ['a new line', {}, { totalCount: '', cloth: { num: '12.5' } }, '12.5'],
  ['an edited quantity', { cloth: { num: 10 } }, { totalCount: 5, cloth: { num: '8' } }, '8'],
  ['an emptied quantity', { cloth: { num: 10 } }, { totalCount: 5, cloth: { num: '' } }, ''],
  ['an untouched line', { cloth: { num: 10 } }, { totalCount: 5, cloth: { num: '10.0' } }, 5],
  [
    'a line in rolls, with other metres',
    { ...rolls, cloth: pair },
    { ...rolls, cloth: { ...pair, num: 140 } },
    3,
  ],
  [
    'a line in rolls, with other rolls',
    { ...rolls, cloth: pair },
    { ...rolls, cloth: { ...pair, otherUnitNum: 4 } },
    4,
  ],
  [
    'a line in bundles, with other metres',
    { unitName: '捆', totalCount: 5, cloth: pair },
    { unitName: '捆', totalCount: 5, cloth: { ...pair, num: 140 } },
    5,
  ],
  [
    'a line in bundles that took its metres for them, with other metres',
    { unitName: '捆', totalCount: 150, cloth: pair },
    { unitName: '捆', totalCount: 150, cloth: { ...pair, num: 140 } },
    140,
  ],
  [
    'a line that has changed to metres',
    { ...rolls, cloth: pair },
    { ...rolls, unitName: '米', cloth: pair },
    150,
  ],
  [
    'a line that has changed to rolls, which nobody counted',
    { unitName: '米', totalCount: 150, cloth: { ...pair, otherUnitNum: '' } },
    { unitName: '卷', totalCount: 150, cloth: { ...pair, otherUnitNum: '' } },
    '',
  ],
])('zd count of %s', (_name, opened, line, count) => {
  // The edited line goes first here, the reverse of the table's order.
  expect(countAfterEditing(line, opened)).toBe(count)
})

test('a zd stock out keeps a spec that has no SKU, and sends no price', () => {
  const line = { productId: 1, specId: '', specName: '特宽', unitPrice: 3, totalCount: 4 }
  expect(zd.out.fieldsOf([line], {}, {}).items).toEqual([
    { productId: 1, specId: '', specName: '特宽', skuId: '', count: 4 },
  ])
})

test.each([textile, zd, bh])(
  'a stock out of edition %# keeps the picture taken for a line and the unit typed on it',
  ({ out }) => {
    // This line passes both tests of `ownFields`, an `attachId` and no `unitId`; the next one
    // fails both and loses picture and unit name.
    const typed = { picture: 'roll.png', attachId: 9, unitId: '', unitName: '捆' }
    const listed = { picture: 'goods.png', unitId: 5, unitName: '个' }
    const [own, other] = out.fieldsOf([typed, listed], {}, {}).items!
    expect(own).toMatchObject(typed)
    expect(other).not.toHaveProperty('picture')
    expect(other).not.toHaveProperty('unitName')
  },
)

// `inWarehouseOf` gives the new name only to a line that already has one and whose id differs,
// here 7 against 8. The added line gets the id alone.
test.each([zd.entry, bh.entry])(
  'a stored line of entry %# names the warehouse that it moves to',
  ({ fieldsOf }) => {
    const place = { warehouseId: 8, warehouseName: '总仓' }
    const lines = [{ warehouseId: 7, warehouseName: '门市仓' }, { productId: 1 }]
    const [stored, added] = fieldsOf(lines, place, {}).items!
    expect(stored).toMatchObject(place)
    expect(added).not.toHaveProperty('warehouseName')
  },
)

test("the party's id is read back where the answer has it", () => {
  expect(headerOfRecord({ customerId: 7 }, {}).customerId).toBe(7)
  expect(headerOfRecord({}, { customerId: 8 }).customerId).toBe(8)
})

test('xb rows join by product, spec and warehouse, and follow a changed warehouse', () => {
  const row = { productId: 1, specId: 2, colorId: 3, warehouseId: 7, unitPrice: 0.1, type: 1 }
  const rows = [
    { ...row, count: 1 },
    { ...row, count: 4, colorId: 4 },
    { ...row, count: 2 },
    { ...row, count: 5, warehouseId: 8 },
  ]
  const lines = xb.out.linesOf(rows, { warehouseId: 7 })
  // In warehouse 7 both colours add up, 1 + 4 + 2 = 7; the 5 of warehouse 8 stay apart.
  expect(lines.map((line) => line.totalCount)).toEqual([7, 5])
  // Saving splits by colour again, with 1 + 2 = 3 for colour 3. The price must be exactly 0.3,
  // which plain floating point misses for 3 × 0.1. Rows from the document's old warehouse 7 follow
  // to 9, while the row of 8 stays.
  expect(xb.out.fieldsOf(lines, { warehouseId: 9 }, {}).items).toMatchObject([
    { colorId: 3, totalCount: 3, totalPrice: 0.3, warehouseId: 9, cloth: { num: 3 } },
    { colorId: 4, totalCount: 4, warehouseId: 9 },
    { colorId: 3, totalCount: 5, warehouseId: 8 },
  ])
  expect(xb.entry.fieldsOf(lines, {}, {}).items?.[0]).toMatchObject({
    totalPrice: '',
    clothType: 1,
  })
})

// Without a `colorId` the name is the key, so the two rows of '红' add up to 2.
test('xb rows of colours that the catalogue lacks are told apart by name', () => {
  const rows = ['红', '蓝', '红'].map((colorName) => ({ productId: 1, colorName, count: 1 }))
  const [line] = xb.entry.linesOf(rows, {})
  expect(line?.cloth).toMatchObject([
    { name: '红', totalCount: 2 },
    { name: '蓝', totalCount: 1 },
  ])
})

test.each([
  { unitPrice: 12 },
  { unitId: 6 },
  { unitId: undefined, unitName: '提' },
  { productName: '样品箱' },
])('an xb row that differs in %j is saved again as it came', (own) => {
  const row = { productId: '', productName: '样品包', specId: 2, unitId: 5, unitPrice: 10 }
  const rows = [row, { ...row, ...own }]
  const lines = xb.entry.linesOf(
    rows.map((one) => ({ ...one, colorId: 3, count: 1 })),
    {},
  )
  // `toMatchObject` also compares the length of arrays, so two rows joined into one would fail.
  expect(xb.entry.fieldsOf(lines, {}, {}).items).toMatchObject(rows)
})

test('bh rows are folded for batch input and go back one for each piece', () => {
  const cloth = [5, 5, 3, 5].map((count) => ({ count }))
  const items = [{ count: 18, pieces: 4, cloth, picture: 'a.png', unitId: 5, unitName: '个' }]
  const form = bh.out.toForm!({ isBatchInput: 1, items }, {})
  const lines = bh.out.linesOf(items, form)
  expect(lines[0]?.cloth).toEqual([
    { count: 5, orderPieces: 3 },
    { count: 3, orderPieces: 1 },
  ])
  // The pieces return grouped, 5, 5, 5, 3, not in the order they came. The picture has no
  // `attachId` and the unit has an id, so neither picture nor unit name is sent. `toEqual` passes
  // over the undefined `switchCloth`.
  expect(bh.out.fieldsOf(lines, form, {})).toEqual({
    isBatchInput: '1',
    totalPieces: 4,
    items: [
      {
        unitId: 5,
        skuId: '',
        count: 18,
        pieces: 4,
        cloth: [5, 5, 5, 3].map((count) => ({ count })),
      },
    ],
  })
})
