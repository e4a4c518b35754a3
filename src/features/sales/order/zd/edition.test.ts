/*
 * Takes 3 booked units through `linesOfPreOrder`: 卷, the second unit, fills `otherUnitNum`, while
 * 米, the stock unit, and 箱, which matches neither, fill `num`.
 */
import { expect, test } from 'vitest'
import { zdOrder } from './edition'

test('the quantity of a linked pre-order leaves stock in its own unit', () => {
  const product = { stockUnitName: '米', otherUnitName: '卷', totalCount: 3 }
  const lines = ['卷', '米', '箱'].map((unitName) => ({ ...product, unitName }))
  expect(zdOrder.linesOfPreOrder(lines, {} as never).map(({ cloth }) => cloth)).toMatchObject([
    { unitName: '米', num: '0', otherUnitName: '卷', otherUnitNum: 3 },
    { unitName: '米', num: 3, otherUnitNum: '0' },
    { unitName: '箱', num: 3, otherUnitNum: '0' },
  ])
})
