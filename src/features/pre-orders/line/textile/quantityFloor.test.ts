/*
 * Checks the floor: 0.1 + 0.2 gives exactly 0.3, purchases add nothing, and a missing count gives
 * 0.
 */
import { expect, test } from 'vitest'
import { quantityFloor } from './quantityFloor'

test.each([
  [{ alreadySaleOrderCount: 0.1, alreadyOutProcedureCount: '0.2' }, 0.3],
  [{ alreadySaleOrderCount: 0, alreadyOutProcedureCount: 0, alreadyPurchasePreorderCount: 5 }, 0],
  [{ alreadySaleOrderCount: 4 }, 0],
])('the floor of %j is %d', (line, floor) => {
  expect(quantityFloor(line)).toBe(floor)
})
