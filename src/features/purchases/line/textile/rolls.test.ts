/*
 * Checks how the two figures of a bought roll stay together or apart when rolls are folded,
 * adjusted and converted, and that finding a colour leaves the row being typed in place.
 */
import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import type { Adjustment } from '@/components/quantity'
import { unfoldRolls } from '@/documents/lines/rolls/grouping'
import { addReadings } from '@/documents/lines/rolls/rewrite'
import { adjustEnteredRoll, convertEnteredRoll } from '@/documents/lines/rolls/rewrite'
import { inPage } from '@/documents/testing'
import { blankRoll, foldBoughtRolls } from './rolls'
import { usePurchaseLine } from './usePurchaseLine'

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

test('a roll that is being typed stays when its colour is found', async () => {
  fakeServer(() => ok([]))
  const { identity, sheet } = await inPage(usePurchaseLine)
  const [row] = sheet.rows.value
  sheet.edit(row!, { count: '12' })
  await identity.selectColor({ id: '5', name: '藏青' })
  // `toBe` compares identity, so an equal copy of the row would fail too.
  expect(sheet.rows.value[0]).toBe(row)
})

test('batch input joins only rolls that agree in both figures', () => {
  const folded = foldBoughtRolls([
    { id: 'a', count: '50', enterCount: 49 },
    { id: 'b', count: 50, enterCount: 51 },
    { id: 'c', count: '50.0', enterCount: '49' },
  ])
  // The texts and numbers of a and c both read as 50 and 49, which makes one row of two pieces.
  // Only `enterCount` keeps b apart.
  expect(folded.map(({ orderPieces }) => orderPieces)).toEqual([2, 1])
  expect(unfoldRolls(folded)).toEqual([
    { count: '50', enterCount: 49 },
    { count: '50', enterCount: 49 },
    { id: 'b', count: 50, enterCount: 51 },
  ])
  // The new reading of 50 agrees with neither row in both figures, so it becomes a third one.
  expect(addReadings(folded, [50], { batchInput: true, blank: blankRoll })).toHaveLength(3)
})

// Target 1 derives the stock-in figure from the count: 50 + 2 = 52, even where 49 was entered.
// Target 2 raises the count alone, and an empty stock-in figure is then filled with the former 50.
test.each([
  [1, '', { count: 50, enterCount: 52 }],
  [1, 49, { count: 50, enterCount: 52 }],
  [2, '', { count: 52, enterCount: 50 }],
  [2, 49, { count: 52, enterCount: 49 }],
  [3, 49, { count: 52, enterCount: 52 }],
])('adding 2 with target %s to a roll of 50 that enters as "%s"', (poorType, enterCount, roll) => {
  const adjustment = { type: '1', coefficient: 2, digit: 2, poorType } as Adjustment
  expect(adjustEnteredRoll({ count: 50, enterCount }, adjustment)).toEqual(roll)
})

test('a conversion takes the stock-in figure along only where there is one', () => {
  const convert = (enterCount: string) =>
    convertEnteredRoll({ count: 100, enterCount }, { coefficient: 0.9144, digit: 2 })
  // 100 × 0.9144 = 91.44, and below 50 × 0.9144 = 45.72. The empty figure must not turn into 0.
  expect(convert('')).toEqual({ count: 91.44, enterCount: '' })
  expect(convert('50')).toEqual({ count: 91.44, enterCount: 45.72 })
})
