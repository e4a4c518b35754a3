/*
 * Pins down the tier price and the quantity floor at their limits.
 */
import { expect, test } from 'vitest'
import { quantityFloor, reachedTierPrice } from './rules'

test('tiers are sorted, and below all of them there is no price', () => {
  const bulkPrices = [
    { startNum: '100', unitPrice: 8 },
    { startNum: '20', unitPrice: 9 },
  ]
  // A tier starts at its own number: 19 reaches none, 20 gets 9 and 100 gets 8, although the tiers
  // are given in reverse.
  const prices = [19, 20, '100'].map((count) => reachedTierPrice({ bulkPrices }, count))
  expect(prices).toEqual([undefined, 9, 8])
})

test.each([
  [{ alreadySaleOrderCount: 0.1, alreadyOutProcedureCount: '0.2' }, 0.3],
  [{ alreadySaleOrderCount: 0, alreadyOutProcedureCount: 0, alreadyPurchasePreorderCount: 5 }, 0],
  [{ alreadySaleOrderCount: 4 }, 0],
])('the floor of %j is %d', (line, floor) => {
  expect(quantityFloor(line)).toBe(floor)
})
