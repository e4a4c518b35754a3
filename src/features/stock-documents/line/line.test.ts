/*
 * Runs the textile and zd line editors in a test page, against a fake server and a mocked owner of
 * the lines. A stored line goes in as JSON under `p` of the page's query. The tests then edit
 * rolls or choose a colour or unit, and look at the totals, the rolls, the line, or what
 * `putLines` was handed.
 */
import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { textile } from '../editions/textile'
import { useTextileLine } from './useTextileLine'
import { useZdLine } from './useZdLine'

/**
 * `vi.mock` is moved above the imports, so the spy that its factory uses has to be created through
 * `vi.hoisted`.
 */
const { putLines } = vi.hoisted(() => ({ putLines: vi.fn() }))
vi.mock('@/documents/lines/contract', () => ({
  useLineOwner: () => ({ items: ref([]), putLines }),
}))

const rolls = [
  { count: 50, enterCount: 49 },
  { count: 40, enterCount: 40 },
]

const deducted = [{ count: 30 }, { count: -2 }]

// `typed` goes into the last row of the sheet and `sum` is the quantity after that. The second
// case shows that an entry counts a roll by its `enterCount`: 49 + 41 = 90, where `count` would
// give 91. In the third the deduction is part of the sum: 30 - 3 = 27.
test.each([
  ['without rolls', { totalCount: 100, totalPieces: 2, cloth: [] }, '30', 30],
  [
    'whose rolls were booked at another length',
    { totalCount: 89, totalPieces: 2, cloth: rolls },
    '41',
    90,
  ],
  ['with a deduction', { totalCount: 28, totalPieces: 1, cloth: deducted }, '-3', 27],
])(
  'a stored line %s goes back as it came, until its rolls change',
  async (_name, stored, typed, sum) => {
    fakeServer(({ path }) => ok(path.endsWith('/getDetail') ? { totalCountAccuracy: 2 } : []))
    const query = { p: JSON.stringify({ productName: '府绸', unitName: '米', ...stored }) }
    const { editor, sheet, totals } = await inPage(() => useTextileLine(textile.entry.line), query)
    editor.write({ unitPrice: '2' })
    const { totalCount, totalPieces, cloth } = stored
    expect(totals.value).toEqual({ totalCount, totalPieces, totalPrice: totalCount * 2 })
    editor.handBack()
    expect(putLines.mock.lastCall?.[0]).toMatchObject([{ totalCount, totalPieces, cloth }])
    sheet.edit(sheet.rows.value.at(-1)!, { count: typed })
    expect(totals.value.totalCount).toBe(sum)
  },
)

test('a stock-out lists its rolls at the ordered length', async () => {
  fakeServer(() => ok([]))
  const query = { p: JSON.stringify({ cloth: rolls }) }
  const { sheet } = await inPage(() => useTextileLine(textile.out.line), query)
  expect(sheet.filledRolls()).toEqual(rolls)
})

// The first choice of colour comes when the row has only its dye lot, the second when it has a
// length as well.
test('a dye lot and a roll that are being typed stay when their colour is found', async () => {
  fakeServer(() => ok([]))
  const { identity, sheet } = await inPage(() => useTextileLine(textile.entry.line))
  const [row] = sheet.rows.value
  sheet.editGroup([row!], { vat: 'K9' })
  await identity.selectColor({ id: '5', name: '藏青' })
  sheet.edit(row!, { count: '12' })
  await identity.selectColor({ id: '6', name: '米白' })
  expect(sheet.rows.value).toEqual([row])
  expect(sheet.filledRolls()).toMatchObject([{ vat: 'K9', count: '12' }])
})

// Only a pair without a unit takes over the unit chosen for the line; one booked in 米 stays in 米,
// and its 12 is not converted.
test.each([
  ['', '卷'],
  ['米', '米'],
])('goods booked in %j are booked in %s after their unit changed', async (unit, now) => {
  fakeServer(() => ok([]))
  const goods = { unitName: '米', cloth: { num: 12, unitName: unit } }
  const { editor, identity } = await inPage(() => useZdLine(), { p: JSON.stringify(goods) })
  await identity.selectUnit({ id: 3, name: '卷' })
  expect(editor.line.value.cloth).toMatchObject({ num: 12, unitName: now })
})

test('rolls can be counted without the second unit while the line is in rolls', async () => {
  fakeServer(() => ok({}))
  const cloth = { num: 120, unitName: '米', otherUnitName: '卷' }
  const query = { p: JSON.stringify({ productId: 7, unitName: '米', cloth }) }
  const { identity, showsSecond } = await inPage(useZdLine, query)
  expect(showsSecond.value).toBe(false)
  await identity.selectUnit({ id: 3, name: '卷' })
  expect(showsSecond.value).toBe(true)
})
