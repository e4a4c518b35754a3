/*
 * Starts from a line that just meets its terms and changes one value at a time, to see which facts
 * of `termFacts` turn red.
 */
import { expect, test } from 'vitest'
import { termFacts, type TermsLine } from './terms'

/**
 * Equal values count as met, even when written differently, as "9.5" and "9.50".
 */
const atTheLimit = {
  orderDeadline: 10,
  days: '10',
  startNum: '100',
  totalCount: 100,
  minUnitPrice: '9.5',
  unitPrice: '9.50',
}

test.each<[TermsLine, string[]]>([
  [{}, []],
  [{ days: '9' }, ['客户交期：']],
  [{ totalCount: '99.9' }, ['订货量：']],
  [{ unitPrice: 9.49 }, ['单价：']],
  // As texts, "9.5" would be the greater.
  [{ unitPrice: '12' }, []],
])('a line with %j is red in %j', (change, labels) => {
  const red = termFacts({ ...atTheLimit, ...change })
    .flat()
    .filter(({ tone }) => tone === 'danger')
  expect(red.map(({ label }) => label)).toEqual(labels)
})
