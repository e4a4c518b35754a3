/*
 * Works through the figures of a receipt line with numbers that can be followed by hand, then the
 * splitting of a freight over lines. `toEqual` on a step's result also proves which figures it
 * leaves alone, since the inputs return only what they worked out.
 */
import { expect, test } from 'vitest'
import { freightShares, issueInputs, orderInputs, receiptInputs } from './figures'

const issue = { totalCount: 100, unitPrice: 5, paperTubeWeight: '0.3', boxWeight: '0.2' }
const places = { count: 2, amount: 2 }
const prices = { unitPrice: '2', haulage: '10', freight: '20', boxUnitPrice: '1.5' }
/**
 * The first entry stands for two pieces: 30 × 2 + 35 = 95 received and 29 × 2 + 32 = 90 booked.
 * The last has no count, so its 7 is ignored.
 */
const cloth = [
  { count: '30', enterCount: '29', orderPieces: 2 },
  { count: '35', enterCount: '32' },
  { count: '', enterCount: '7' },
]

// 95 came back in 3 pieces, 93.5 of it cloth, and 90 is booked. The material cost 500.
test.each([
  [1, 100, 214.5, 8.16],
  [2, 95, 204.5, 8.05],
  [3, 93.5, 201.5, 8.02],
])(
  'pricing type %i charges the fee on %d',
  (pricingType, embryoCount, sumTotalPrice, jingUnitPrice) => {
    // For type 1 the 100 is simply kept. The fee of 200, haulage 10 and packing 4.5 make 214.5;
    // with the material's 500 and the freight of 20 that is 734.5, over 90 booked 8.16.
    const line = { ...prices, cloth, embryoCount: 100 }
    expect({ ...line, ...receiptInputs.rolls(line, { issue, pricingType, places }) }).toMatchObject(
      {
        totalCount: 95,
        totalPieces: 3,
        totalEnterCount: 90,
        totalPrice: 190,
        boxTotalPrice: 4.5,
        jingWeight: 93.5,
        loss: 6.5,
        lossCost: 45.5,
        totalAddLoss: 80,
        totalAddOverflow: 10.5,
        embryoCount,
        sumTotalPrice,
        jingUnitPrice,
      },
    )
  },
)

/**
 * The stored figures do not agree with each other: net cloth is 88, where 95 less 10 × 0.5 would
 * give 90. A figure worked out without need would therefore show.
 */
const stored = {
  ...prices,
  totalCount: 95,
  totalPieces: 10,
  totalEnterCount: 80,
  embryoCount: 100,
  embryoCountValue: 99,
  jingWeight: 88,
  lossCost: 84,
}

test('each input works out only its own figures', () => {
  const sources = { issue, pricingType: 2, places }
  // Under pricing type 2 the greige quantity is not what the fee is charged on, so nothing
  // changes.
  expect(receiptInputs.embryoCountValue(stored, sources)).toEqual({})
  expect(receiptInputs.jingWeight(stored, sources)).toEqual({
    lossCost: 84,
    totalAddLoss: 129,
    loss: 12,
    jingUnitPrice: 9.31,
  })
  // 95 × 1.005 = 95.475 and 5 × 6.005 = 30.025 lie halfway between two cents and must round up.
  expect(receiptInputs.unitPrice({ ...stored, unitPrice: '1.005' }, sources)).toEqual({
    totalPrice: 95.48,
    lossCost: 72.06,
    totalAddLoss: 117.06,
    totalAddOverflow: 30.03,
    sumTotalPrice: 125.5,
    jingUnitPrice: 8.07,
  })
  expect(orderInputs.pricingType(stored, sources)).toEqual({
    embryoCount: 95,
    sumTotalPrice: 215,
    jingUnitPrice: 9.19,
  })
})

test('a change of the issue line leaves the freight in the net cost', () => {
  // The net cost is (180 + 500 + 25 + 20) / 80 = 9.06; without the freight of 20 it would be 8.81.
  expect(issueInputs.weights(stored, { issue, pricingType: 3 })).toEqual({
    jingWeight: 90,
    embryoCount: 90,
    sumTotalPrice: 205,
    loss: 10,
    lossCost: 70,
    totalAddLoss: 115,
    totalAddOverflow: 35,
    jingUnitPrice: 9.06,
  })
})

test('nothing issued or received gives no rate and no cost', () => {
  expect(receiptInputs.rolls(prices, { issue: {}, places })).toMatchObject({
    loss: 0,
    jingUnitPrice: 0,
  })
})

// The last line takes what rounding leaves, hence 33.34. A single line gets the total untouched,
// unrounded and still as text, and a freight of zero leaves blanks.
test.each([
  ['100', [5, 5, 5], [33.33, 33.33, 33.34]],
  ['0.03', [1, 5], [0.01, 0.02]],
  ['12.345', [0], ['12.345']],
  ['0', [5, 5], ['', '']],
  ['100', ['', 0], [0, 100]],
])('a freight of %s over %j', (total, counts, shares) => {
  expect(
    freightShares(
      total,
      counts.map((totalCount) => ({ totalCount })),
    ),
  ).toEqual(shares)
})
