/*
 * Checks the totals of the editor for returned cloth: when the quantity and pieces come from the
 * rolls, when from the line itself, and what a change of unit does to them. Lines are opened
 * through the page query on a roll sheet, with the server faked.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import type { RatioConversion } from '@/components/quantity'
import { useRollSheet } from '@/documents/lines/rolls/useRollSheet'
import { inPage } from '@/documents/testing'
import { useReturnedRolls } from './useReturnedRolls'

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

/**
 * The sheet keeps negative rolls, which the case below 0 needs.
 */
const open = (line: object) =>
  inPage(() => useReturnedRolls(useRollSheet({ keepsNegative: true }), { sold: true }), {
    p: JSON.stringify(line),
  })

beforeEach(() => fakeServer(({ path }) => ok(path.endsWith('/productType') ? [] : {})))
afterEach(() => vi.restoreAllMocks())

// What counts is whether there are rolls, not whether their sum is above 0: without rolls the
// line's 80 stands, while a single roll of -2 replaces it.
test.each([
  ['none', [], 80],
  ['one above 0', [{ count: 50 }], 50],
  ['one below 0', [{ count: -2 }], -2],
])('the quantity of sold cloth is that of its rolls, with %s', async (_rolls, cloth, quantity) => {
  const { totals } = await open({ totalCount: 80, cloth })
  await flushPromises()
  expect(totals.value.totalCount).toBe(quantity)
})

// Both lines arrive with two rolls. A stored 0 means the goods were not counted in pieces and
// stays 0, whereas a stored 1 gives way to the number of rolls, 2.
test.each([
  [0, 0],
  [1, 2],
])('cut goods that came as %j pieces are %j with another roll', async (totalPieces, pieces) => {
  const { totals } = await open({ clothType: 2, totalPieces, cloth: [{ count: 3 }, { count: 2 }] })
  expect(totals.value.totalPieces).toBe(pieces)
})

// Here the same 0 must not stick, since no rolls came with it: the first typed roll makes one
// piece. The sheet is created outside so that the test can edit its rows.
test('cut goods that came without rolls count those that are typed', async () => {
  const sheet = useRollSheet()
  const p = JSON.stringify({ clothType: 2, totalPieces: 0, cloth: [] })
  const { totals } = await inPage(() => useReturnedRolls(sheet, { sold: true }), { p })
  await flushPromises()
  sheet.edit(sheet.rows.value[0]!, { count: '3' })
  expect(totals.value.totalPieces).toBe(1)
})

// 100 × 1.0936 = 109.36 in the new unit, while the metre count stays at the 100 that was entered.
test('a quantity without rolls is converted with its unit', async () => {
  const { editor, totals, takeUnit } = await open({ unitName: '米', totalCount: 100 })
  takeUnit({ unitId: 2, unitName: '码', coefficient: 1.0936, digit: 2 } as RatioConversion)
  expect(editor.line.value.unitName).toBe('码')
  expect(totals.value).toMatchObject({ totalCount: 109.36, totalMiCount: 100 })
})
