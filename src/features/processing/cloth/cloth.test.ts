/*
 * Exercises cloth processing orders: first the line editor, run through inPage against a fake
 * server, then the functions that build order bodies, check lines, merge and compare rolls, and
 * write labels. The editor cases depend on the two mocks below for their owner and opener, while
 * the later cases pass plain data and need neither.
 */
import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { fakeServer, ok } from '@/common/testing'
import { tallyRolls } from '@/documents/lines/rolls/totals'
import { inPage } from '@/documents/testing'
import { clothKinds } from './clothKinds'
import { datesProblem, formOf, linesProblem, newForm, orderBody } from './codec'
import { labelLines, labelText, setItemCh } from './labels'
import { compareRollUp, mergeByLength, mergeRolls, typedRows } from './rolls'
import { useClothLine } from './useClothLine'

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))
vi.mock(import('@/platform/navigation'), async (original) => ({
  ...(await original()),
  // Supplies the two switches of the entryModes contract, with batch input off and rolls shown.
  requireOpener: () => ({ isBatchInput: ref(false), showCloths: ref(true) }) as never,
}))

test('a roll that is being typed stays when its colour is found', async () => {
  fakeServer(() => ok([]))
  const { identity, sheet } = await inPage(() => useClothLine(clothKinds.general))
  const [row] = sheet.rows.value
  sheet.edit(row!, { count: '12' })
  await identity.selectColor({ id: '5', name: '藏青' })
  // toBe compares identity, so replacing the row by an equal copy would fail too.
  expect(sheet.rows.value[0]).toBe(row)
})

test('typed goods of a stored line keep all when they are chosen from the catalogue', async () => {
  // The catalogue states 米 as the stock unit while the stored line is in 码; the line must keep its
  // own unit, price and total.
  fakeServer(() => ok({ stockUnitName: '米' }))
  const typed = { productName: '府绸', productNumber: '府绸' }
  const entered = { colorName: '藏青', unitName: '码', unitPrice: 20, totalCount: 100 }
  const p = JSON.stringify({ ...typed, ...entered, cloth: [{ count: 100 }] })
  const { editor, identity } = await inPage(() => useClothLine(clothKinds.general), { p })
  await identity.selectProduct({ id: '7', name: '府绸', number: 'M1' })
  expect(editor.line.value).toMatchObject({ productId: '7', ...entered })
})

test('a stored line without rolls keeps its quantity, until another unit starts it afresh', async () => {
  fakeServer(() => ok([]))
  const query = { p: JSON.stringify({ unitName: '米', totalCount: 80, totalPieces: 2 }) }
  const { shownTotals, sheet, selectUnit } = await inPage(
    () => useClothLine(clothKinds.faceLayer),
    query,
  )
  // There are no rolls to add up, so the stored totals are shown.
  expect(shownTotals.value).toEqual({ count: 80, pieces: 2 })
  sheet.load([{ count: 95, stockCountId: 'a' }])
  // The stored line knows its unit by name only, so choosing 米 counts as the same unit and the
  // roll stays.
  await selectUnit({ id: 3, name: '米' })
  expect(sheet.filledRolls()).toHaveLength(1)
  // Another unit removes the roll, and the totals become 0 instead of returning to the stored 80
  // and 2.
  await selectUnit({ id: 4, name: '公斤' })
  expect(sheet.filledRolls()).toEqual([])
  expect(shownTotals.value).toEqual({ count: 0, pieces: 0 })
})

test('what the page hides goes back as it came, and the totals are exact', () => {
  const art = { id: '5', workshops: ['1', '2'], craftName: '压花', attachmentList: [{ id: 1 }] }
  const customParamsObj = [
    { id: 1, value: '180' },
    { id: 9, value: 'given up' },
  ]
  const form = formOf({ id: '3', customerName: '新客', artItems: [{ ...art, customParamsObj }] })
  const lines = [{ totalCount: 0.1, totalPieces: 1 }, { totalCount: '0.2' }, { totalCount: '' }]

  // Plain floating-point addition of 0.1 and 0.2 would not give exactly 0.3. Parameter "1" finds
  // the held id 1, "2" has no value and becomes empty, and the held id 9 is dropped because the
  // company's parameters lack it.
  expect(
    orderBody(form, lines, { params: [{ id: '1' }, { id: '2' }], hasOrderUnit: true }),
  ).toMatchObject({
    customerId: undefined,
    workshopId: '1',
    totalCount: 0.3,
    skuItems: [{ num: 'J0' }, { totalPieces: 0 }, { totalCount: 0 }],
    artItems: [
      {
        ...art,
        produceCount: 0.3,
        numList: ['J0', 'J1', 'J2'],
        customParamsObj: [{ value: '180' }, { value: '' }],
      },
    ],
  })
})

test('a delivery before the order is refused, the untouched one is not', () => {
  expect(datesProblem(newForm())).toBe(false)
  expect(datesProblem({ ...newForm(), deliveryTime: '2001-01-01 08:00' })).toBeTruthy()
})

// Without lines a layered order lacks both parts, and the face layer is named first.
test.each([
  [false, [], '请填写单项数据！'],
  [true, [], '请添加面层'],
  [true, [{ isMain: 0 }], '请添加面层'],
  [true, [{ isMain: 1 }], '请添加底材'],
  [true, [{ isMain: 1 }, { isMain: 0 }], false],
])('an order (layered: %s) with the lines %j: %s', (layered, lines, problem) => {
  expect(linesProblem(lines, layered)).toBe(problem)
})

test('only the batch switch merges parts of stock rolls with whole ones', () => {
  const rolls = [
    { count: '50' },
    { count: '50.0', stockCountId: 7, isSplit: 1 },
    { count: 50, stockCountId: 8 },
    { count: 50, vat: 'A' },
  ]
  // The two whole rolls without a vat merge into 2 pieces; the split one and that of vat A stay
  // apart.
  expect(mergeRolls(rolls).map((row) => row.orderPieces)).toEqual([2, 1, 1])
  const merged = mergeByLength(rolls)
  // Now the split roll joins them, which makes 3 pieces, but vat A still keeps its own row.
  expect(merged.map((row) => row.orderPieces)).toEqual([3, 1])
  // Two of the 3 merged pieces come from stock, so one typed piece remains and no ids. The row of
  // 9 keeps its 3 pieces, and the empty row is left out.
  expect(typedRows([...merged, { count: 9, orderPieces: 3 }, { count: '' }])).toMatchObject([
    { count: 50, orderPieces: 1, idList: [] },
    { vat: 'A' },
    { orderPieces: 3 },
  ])
})

// In the second case 25 × 4 makes the full 100, and the zero row adds no piece. In the third the
// surplus of 0.125 is shown as 0.13, with 1 piece out of 4.
test.each([
  [[], '少100米/少4匹'],
  [[{ count: 25, orderPieces: 4 }, { count: 0 }], '多0米/多0匹'],
  [[{ count: '100.125' }], '多0.13米/少3匹'],
])('rolled up %j', (rolls, text) => {
  const parts = compareRollUp(tallyRolls(rolls), {
    totalCount: 100,
    totalPieces: 4,
    unitName: '米',
  })
  expect(parts.map((part) => part.text).join('')).toBe(text)
})

test('each ticked roll gives a label, the face layer first', () => {
  const cloth = [{ count: 1 }, { count: 2 }]
  // The base material is given first, so this also checks the reordering.
  const [face, base] = labelLines([
    { productName: 'C', isMain: 0, cloth },
    { productName: 'A', isMain: 1, cloth },
  ])
  face!.cloth[1]!.checked = true
  // Ticks both rolls of the base material. With the one ticked face roll that makes three labels.
  setItemCh(base!)
  // A base label differs only by the extra row passed in; its 面布 still names face layer A.
  const label = (rows: string) => ` \n客户：华美\r\n交货日期：\r\n面布：A\r\n${rows}客户要求：\r\n`
  expect(labelText([face!, base!], { customerName: '华美' })).toBe(
    [label(''), label('底材：C\r\n'), label('底材：C\r\n')].join('\n'),
  )
})
