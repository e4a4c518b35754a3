/*
 * Checks the last of the summary figures, what is still open, including overdelivery and a rest
 * that rounds to zero.
 */
import { expect, test } from 'vitest'
import { summaryFigures } from './cards'

test.each([
  [10, 3, '7/4匹'],
  [10.3, 10.1, '0.20/4匹'],
  [10, 12, '0/0匹'],
  [10.001, 10, '0.00/0匹'],
])('ordered %s and finished %s leave %s', (totalCount, rollUpCount, open) => {
  const figures = summaryFigures({ totalCount, rollUpCount, totalPieces: 5, rollUpPieces: 1 })
  expect(figures.at(-1)?.value).toBe(open)
})
