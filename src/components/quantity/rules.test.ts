/*
 * Checks the arithmetic and the input checks of conversions and adjustments, and what is
 * remembered of them.
 */
import { expect, it } from 'vitest'
import {
  accepted,
  adjustmentFault,
  adjustQuantity,
  conversionFault,
  lastDigit,
  ratioOf,
} from './rules'

it.each([
  ['', '', 1],
  ['3', '1', 0.333333],
  ['0', '2.5', 2.5],
])('reads %j = %j as %d', (old, now, ratio) => {
  expect(ratioOf(old, now)).toBe(ratio)
})

// Multiplying by 0 is sound, dividing by it is not; a lone point is no number.
it.each([
  ['4', '0', false],
  ['1', '', false],
  ['1', '.', false],
  ['2', '-1', false],
  ['3', '0', true],
  ['4', '0.5', true],
] as const)('operation %s with "%s" is sound: %s', (type, coefficient, sound) => {
  expect(adjustmentFault({ type, coefficient })).toBe(sound ? undefined : '请输入正确的统+/-值')
})

it('adjusts exactly, and only rolls with a quantity', () => {
  const adjustment = { type: '1', coefficient: '0.005', digit: 2 } as const
  // 1 + 0.005 is exactly 1.005 and rounds to 1.01; in binary floating point it would fall just
  // below and give 1.
  expect(['1', '', 0].map((roll) => adjustQuantity(roll, adjustment))).toEqual([1.01, '', 0])
})

it('remembers the decimals of an accepted conversion only, 0 included', () => {
  const empty = { coefficient: '', digit: 1 }
  expect([accepted(empty, conversionFault(empty)), lastDigit()]).toEqual([false, 2])
  // A stored 0 must be read back as 0, not replaced by the default 2.
  expect([accepted({ coefficient: 2, digit: 0 }, undefined), lastDigit()]).toEqual([true, 0])
})
