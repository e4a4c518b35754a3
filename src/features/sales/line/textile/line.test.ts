/*
 * Sends rolls through `tallyRolls` into `lineTotals` and checks the figures that each rule
 * changes. A case names just the rules and results it is about.
 */
import { expect, it } from 'vitest'
import { tallyRolls } from '@/documents/lines/rolls/totals'
import { lineTotals } from './line'

/**
 * The rules of a case are laid over these.
 */
const plain = {
  places: { count: 2, amount: 2 },
  priceConverted: false,
  countsPieces: true,
  costsOutflow: false,
}

// prettier-ignore
it.each([
  ['an allowance for every piece', { unifyAddCount: 0.2 }, [{ count: 10 }, { count: 12 }, { count: 11, orderPieces: 3 }, { count: '' }], {}, { totalCount: 56, unifyAddAmount: 1, totalPieces: 5 }],
  ['a negative roll', {}, [{ count: 10 }, { count: -2 }], {}, { totalCount: 8, totalPieces: 1 }],
  ['no pieces', {}, [{ count: 10 }], { countsPieces: false }, { totalPieces: 0 }],
  ['a discount', { unitPrice: 10, discount: 95 }, [{ count: 100 }], {}, { totalPrice: 950 }],
  ['a discount of 0', { unitPrice: 1.005, discount: '0' }, [{ count: 1 }], {}, { totalPrice: 1.01 }],
  ['yards priced, metres costed', { unitName: '米', unitPrice: 10, costPrice: 5 }, [{ count: 100 }], { priceConverted: true }, { totalPrice: 1093.6, profitPrice: 593.6 }],
  ['the outflow costed', { unitPrice: 10, costPrice: 5 }, [{ count: 48, outCount: 55, coefficient: 1.1 }], { costsOutflow: true }, { profitPrice: 230 }],
])('totals with %s', (_, line, rolls, rules, expected) => {
  // In the first case the rolls come to 10 + 12 + 3 × 11 = 55 on 5 pieces, and 5 × 0.2 adds 1.
  // With the outflow costed, 480 is earned and 55 / 1.1 = 50 is costed at 5, which leaves 230.
  expect(lineTotals(line, tallyRolls(rolls), { ...plain, ...rules })).toMatchObject(expected)
})
