/*
 * Checks the sums and the refusal of lines with plain data, without mounting a page.
 */
import { expect, test } from 'vitest'
import { unpickedItems } from './declaration/form'
import { lineProblem, totalCommission } from './line/rules'

test('what is left to pick is an exact difference, and a line without a rest still goes', () => {
  const lines = [
    { id: '1', totalCount: '10.3', alreadyDistributionCount: 4.1, totalPieces: 3 },
    { id: '2', totalCount: 5, alreadyDistributionCount: 5 },
  ]
  // Plain floating-point subtraction would give 6.200000000000001 for 10.3 less 4.1, and the
  // comparison would fail.
  expect(unpickedItems('9', lines)).toEqual([
    { itemId: '1', orderId: '9', count: 6.2, pieces: 3 },
    { itemId: '2', orderId: '9', count: 0, pieces: 0 },
  ])
})

test('commissions are added as they are; that of a single line goes as typed', () => {
  const lines = [2, 3, undefined, '5'].map((commissionPrice, id) => ({ id, commissionPrice }))
  // The id '1' matches the number 1, so 3 is replaced by 4 and the missing rate counts as nothing:
  // 2 + 4 + 0 + 5 = 11.
  expect(totalCommission(lines, '1', '4')).toBe(11)
  expect(totalCommission(lines.slice(1, 2), '1', '4')).toBe('4')
})

// Either quantity or pieces is enough.
test.each([
  ['', '', true],
  ['0', 0, true],
  ['5', '', false],
  ['', '2', false],
])('quantity %j with pieces %j is refused: %s', (totalCount, totalPieces, refused) => {
  const problem = lineProblem({ productName: '府绸', unitName: '米', totalCount, totalPieces })
  expect(problem?.startsWith('请输入数量或') ?? false).toBe(refused)
})
