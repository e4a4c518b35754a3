/*
 * Covers the way of a report between its stored record, the page and the body of a save, including
 * how rolls fold, how totals round and which months the cut count spans.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { cutWindow } from '../cutCount'
import { kinds } from '../kinds'
import { formOf, getOrderItem, lineOf, newReport, reportTotals } from './report'
import { clothText, foldReportRolls } from './rolls'

/** "10@A" is a roll of 10 from the stock roll A. */
const rollsOf = (text: string) =>
  text.split(' ').map((roll) => {
    // Without "@" the stock id is undefined, so the roll counts as typed. The 9 pieces must not
    // survive folding.
    const [count, stockCountId] = roll.split('@')
    return { count: Number(count), stockCountId, orderPieces: 9 }
  })

// In the second case both 20s are compared with the first typed row, 10, and so stay apart. In the
// third, the later 10@1 still finds its row across the others.
test.each([
  ['10 10 20 10', '10×3 20×1', '10、10、10、20'],
  ['10 20 20', '10×1 20×1 20×1', '10、20、20'],
  ['10@1 10@2 10 10@1 5@1', '10×2 10×1 10×1 5×1', '10、10、10、10、5'],
])('rolls %s fold to %s', (rolls, rows, text) => {
  const folded = foldReportRolls(rollsOf(rolls))
  expect(folded.map((row) => `${row.count}×${row.orderPieces}`).join(' ')).toBe(rows)
  expect(clothText(folded)).toBe(text)
})

// The colour has no id and goes by name; the roll of 0 is dropped.
test('a loss line goes back with an entry per roll, by ids or names, without a warehouse', () => {
  const stored = { productId: '7', productName: '府绸', colorName: '新色', warehouseId: '3' }
  const line = lineOf(kinds.loss, { ...stored, clothObj: rollsOf('10@1 10@1 0') })
  const roll = { count: 10, stockCountId: '1', orderPieces: 2 }
  expect(getOrderItem(kinds.loss, line)).toEqual({
    productId: '7',
    colorName: '新色',
    clothObj: [roll, roll],
  })
})

test.each([
  [2, 1],
  [3, 2],
  [11, 3],
  [12, 2],
])('industry %i writes style %i', (industry, styleType) => {
  expect(newReport(kinds.overflow, industry)).toMatchObject({ styleType, warehouseId: '0' })
})

test('a record without type names leaves the one shown, and never gives the industry', () => {
  const form = { typeName: '盘盈', industry: 1 }
  expect(formOf(kinds.overflow, { overflowTypeNames: [], industry: 9 }, form)).toMatchObject(form)
  expect(formOf(kinds.loss, { lossTypeNames: ['破损', '运输'] }, form).typeName).toBe('运输')
})

// 1.005 must give 1.01, which plain binary arithmetic would miss.
test('decimals that are not set make whole totals', () => {
  const lines = [{ totalCount: 17.5, totalPrice: 1.005 }]
  expect(reportTotals(lines, {})).toEqual({ totalCount: 18, totalPrice: 1 })
  expect(reportTotals(lines, { orderPriceAccuracy: 2 }).totalPrice).toBe(1.01)
})

// `Date` counts months from 0, so 9 is October and 2 is March.
test('cuts are counted over six calendar months, between local midnights', () => {
  expect(cutWindow(dayjs('2025-03-15 13:20'))).toEqual({
    startTime: new Date(2024, 9, 1).toJSON(),
    endTime: new Date(2025, 2, 31).toJSON(),
  })
})
