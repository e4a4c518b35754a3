import { expect, test } from 'vitest'
import { reachedTier } from './pricing'

test('tiers are sorted, and below all of them there is no price', () => {
  const bulkPrices = [
    { startNum: '100', unitPrice: 8 },
    { startNum: '20', unitPrice: 9 },
  ]
  const prices = [19, 20, '100'].map((count) => reachedTier({ bulkPrices }, count)?.unitPrice)
  expect(prices).toEqual([undefined, 9, 8])
})
