/*
 * Checks the arithmetic of a zd line: its amounts with processing, and the stock quantities booked
 * in the main and second unit. The amount cases call `pairAmounts` directly. The booking cases go
 * through `after`, which replays user steps on one line and returns it, so the order of the steps
 * decides the result. The last tests cover units brought by a product and what `completed` fills
 * in when a line is finished.
 */
import { expect, test } from 'vitest'
import { ref } from 'vue'
import type { UnitQuantity } from '@/api/types/document'
import type { Product } from '@/api/types/product'
import { pairAmounts } from './amounts'
import { blankPair, completed, withUnits, type PairLine } from './pair'
import { useUnitPair } from './useUnitPair'

const processed = { unitPrice: 10, unitWeight: 0.7, processUnitPrice: 1.5 }

// Goods are rounded before the factor: 1 × 1.005 gives 1.01, and three times that 3.03, where a
// single rounding would give 3.02. Weight goes up to whole units: 3 × 0.7 = 2.1 is charged as 3,
// so 4.50 joins goods of 30. Exactly 7 must stay 7, though 100 × 0.07 in floating point lies just
// above it.
test.each([
  [{ totalCount: 10, unitPrice: 2, auxiliaryCount: 3 }, { totalPrice: '60.00' }],
  [{ totalCount: 10, unitPrice: 2, auxiliaryCount: 0 }, { totalPrice: '20.00' }],
  [{ totalCount: 1, unitPrice: 1.005, auxiliaryCount: 3 }, { totalPrice: '3.03' }],
  [
    { ...processed, totalCount: 3 },
    { unitWeightCount: 3, processPrice: '4.50', totalPrice: '34.50' },
  ],
  [{ ...processed, totalCount: 100, unitWeight: 0.07 }, { unitWeightCount: 7 }],
  [
    { ...processed, totalCount: 0 },
    { unitWeightCount: '0', processPrice: '0' },
  ],
])('%j comes to %j', (line, amounts) => {
  expect(pairAmounts(line, 2)).toMatchObject(amounts)
})

const ribbon = { stockUnitId: 1, stockUnitName: '米', otherUnitName: '卷' } as Product
const inMetres = { ...blankPair(), unitId: 1, unitName: '米', otherUnitName: '卷' }
const toMetres = { coefficient: 0.9144, digit: 2 }

type Step = string | number | { unit: string; typed?: boolean } | Product | typeof toMetres

/** Takes a quantity, a unit, a product or a conversion after the other, and gives the pair then. */
function after(steps: Step[], opened: PairLine = {}) {
  const line = ref<PairLine>({ cloth: blankPair(), ...opened })
  const pair = useUnitPair(line)
  for (const step of steps) {
    // Primitives go first, since `in` throws on a string or number.
    if (typeof step !== 'object') pair.changeTotalCount(step)
    else if ('coefficient' in step) pair.saveUnitConversion(step)
    else if ('unit' in step) {
      const { unit, typed = false } = step
      // A typed unit has no id; any id will do for a chosen one.
      Object.assign(line.value, { unitId: typed ? '' : 9, unitName: unit })
      pair.followUnit({ typed })
    } else {
      Object.assign(line.value, { unitId: step.stockUnitId, unitName: step.stockUnitName })
      pair.takeProduct(step)
    }
  }
  return line.value
}

/**
 * 2000 over 20 makes 100 to the roll, so 5 rolls book 500.
 */
const rolls = {
  unitName: '卷',
  totalCount: 20,
  cloth: { ...inMetres, num: 2000, otherUnitNum: 20 },
}
const metres = {
  unitName: '米',
  totalCount: 1250,
  cloth: { ...inMetres, num: 1250, otherUnitNum: 13 },
}
const yards = { unitName: '码', cloth: inMetres }

// Clearing the field with '' before the next figure must not lose the ratio: 500 yards still book
// 500 × 0.9144 = 457.2.
test.each<[string, PairLine, Step[], UnitQuantity]>([
  ['a quantity in the main unit', {}, [ribbon, 12], { num: 12, otherUnitNum: '' }],
  ['a converted quantity', {}, [ribbon, 12, toMetres], { num: 10.97 }],
  [
    'a quantity in the second unit',
    {},
    [ribbon, 300, { unit: '卷' }, 3],
    { num: 300, otherUnitNum: 3 },
  ],
  ['a quantity in neither', {}, [ribbon, 300, { unit: '捆' }, 5], { num: 300, otherUnitNum: '' }],
  ['rolls beside corrected metres', metres, [1255], { num: 1255, otherUnitNum: 13 }],
  ['5 of 20 rolls', rolls, ['', 5], { num: 500, otherUnitNum: 5 }],
  ['metres in place of 20 rolls', rolls, [{ unit: '米' }, 5], { num: 5, otherUnitNum: 20 }],
  ['100 yards corrected to 500', yards, [100, toMetres, '', 500], { num: 457.2, otherUnitNum: '' }],
  [
    'the units of other goods',
    rolls,
    [{ ...ribbon, stockUnitName: '个' }],
    { unitName: '个', num: 2000 },
  ],
  [
    'a unit for goods without any',
    {},
    [{ unit: '箱', typed: true }],
    { unitId: '', unitName: '箱' },
  ],
  [
    'a unit typed anew',
    {},
    [
      { unit: '箱', typed: true },
      { unit: '盒', typed: true },
    ],
    { unitName: '盒' },
  ],
  [
    'a unit chosen beside another',
    {},
    [{ unit: '箱', typed: true }, { unit: '米' }],
    { unitName: '箱' },
  ],
])('books %s', (_name, opened, steps, booked) => {
  expect(after(steps, opened).cloth).toMatchObject(booked)
})

test('typed goods that are chosen later keep their yards, and are booked in metres', () => {
  // The quantity converts only because it stands in the line's own unit before the product's units
  // replace it.
  const line = { unitName: '码', totalCount: 100, cloth: { unitName: '码', num: 100 } }
  expect(withUnits(line, ribbon)).toMatchObject({ unitName: '米', num: 91.44 })
})

// Finishing fills blanks only: 100 yards would give 91.44, but a typed 92 stays.
test.each<[string, PairLine, UnitQuantity]>([
  ['typed before its units were known', after([12, ribbon]), { num: 12 }],
  ['in yards, of goods in metres', after([100], yards), { num: 91.44, otherUnitNum: '' }],
  [
    'beside which another was typed',
    { ...yards, totalCount: 100, cloth: { ...inMetres, num: 92 } },
    { num: 92 },
  ],
  ['that is empty', after([ribbon]), { num: '' }],
])('a finished line books a quantity %s', (_name, line, booked) => {
  expect(completed(line)).toMatchObject(booked)
})
