/*
 * Checks `isPayable` row by row: status 1 with payable status 0 passes at node 1 but not at node
 * 2.
 */
import { expect, test } from 'vitest'
import { isPayable } from './isPayable'

test.each([
  [1, 3, 0, 1, true],
  [1, 3, 0, undefined, true],
  [1, 3, 0, 2, false],
  [1, 2, 1, 2, true],
  [1, 1, 1, 1, false],
  [2, 3, 1, 1, false],
])(
  'status %i, pay status %i, payable status %i at node %s: %s',
  (status, payStatus, payableStatus, payableNode, payable) => {
    expect(isPayable({ id: '1', status, payStatus, payableStatus }, { payableNode })).toBe(payable)
  },
)
