/*
 * Pins down the write-off rules as pure functions on small lists: how a total is spread, how typed
 * and held amounts are limited, and when a save is refused.
 */
import { expect, it } from 'vitest'
import { availableTotal, clamp, merge, spread, writeOffFault } from './rules'

const linesOf = (amounts: number[]) => amounts.map((unpaidAmount, id) => ({ id, unpaidAmount }))

// In the row with 20 over -100 and 40, the credit exceeds the debt by 60, more than the 20 paid.
// Only 40 - 20 = 20 of it is used, and the shares -20 and 40 add up to 20 again.
it.each([
  [0, [100, -30], [0, 0]],
  [50, [100, -30], [80, -30]],
  [50, [-30, 100], [-30, 80]],
  [150.5, [100, 100, 100], [100, 50.5, 0]],
  [-50, [-30, -40, 20], [-30, -20, 0]],
  [0.3, [0.1, 0.2, 5], [0.1, 0.2, 0]],
  [500, [100], [100]],
  [20, [-30], [0]],
  [20, [-100, 40], [-20, 40]],
  [50, [-30, 20], [-30, 20]],
])('spreads %d over %j', (total, open, expected) => {
  const lines = spread(linesOf(open), total, 'unpaidAmount')
  expect(lines.map((line) => line.wipedAmount)).toEqual(expected)
})

it('leaves the lines alone that keep their share, so that a key draws few of them', () => {
  const lines = spread(linesOf([100, 100, 100]), 120, 'unpaidAmount')
  const next = spread(lines, 125, 'unpaidAmount')
  // Compares by identity: the shares go from 100, 20, 0 to 100, 25, 0, so only the middle line may
  // be a new object.
  expect(next.map((line, index) => line === lines[index])).toEqual([true, false, true])
})

it.each([
  ['120', 100, '100'],
  ['-5', 100, '0'],
  ['0.', 100, '0.'],
  ['-', -30, '-'],
  ['-45', -30, '-30'],
  ['5', -30, '0'],
])('keeps the typed %s within an open amount of %d', (typed, open, expected) => {
  expect(clamp(typed, open)).toBe(expected)
})

it('merges by id, in the order of the answer, no more than is still open', () => {
  // Id 9 has no open line and drops out; 100 and -100 exceed what is open and are cut to 40 and
  // -60.
  const held = [
    { id: '1', wipedAmount: 40 },
    { id: '9', wipedAmount: 5 },
    { id: '2', wipedAmount: 100 },
    { id: '3', wipedAmount: -100 },
  ]
  const lines = merge(linesOf([70, 80, 40, -60]), held, 'unpaidAmount')
  expect(lines.map((line) => Number(line.wipedAmount))).toEqual([0, 40, 40, -60])
})

it('checks the size of what is written off against what is available', () => {
  const available = availableTotal({
    depositUsed: '',
    amount: '-50',
    discount: 0.1,
    taxAmount: '0.1',
  })
  expect(writeOffFault(available, -60)).toBe('已销账金额大于可供销账总额无法保存')
  expect(writeOffFault(available, -50)).toBe(false)
})
