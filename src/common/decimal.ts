/** Exact arithmetic for amounts and quantities. Blank or unreadable values count as 0. */
import Big from 'big.js'
import type { Numeric } from './values'

export type Decimal = Numeric | Big

const NUMBER = /^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d{1,2})?$/i

/** Whether the value is a finite number or the text of one. */
export const isNumeric = (value: unknown) =>
  typeof value === 'string' ? NUMBER.test(value.trim()) : Number.isFinite(value)

/** For chains that must not pass through a binary number: `round(dec(a).times(b).div(c), 2)`. */
export function dec(value: Decimal): Big {
  if (value instanceof Big) return value
  return new Big(isNumeric(value) ? String(value).trim().replace(/^\+/, '') : 0)
}

/** The value as a plain number, never -0 or NaN. */
export const toNumber = (value: Decimal) => Number(dec(value).toString()) || 0

/** A 0 that is there. Nothing typed yet is none. */
export const isZero = (value: Numeric) => isNumeric(value) && toNumber(value) === 0

export const sumBy = <T>(rows: readonly T[], valueOf: (row: T) => Decimal) =>
  toNumber(rows.reduce((total, row) => total.plus(dec(valueOf(row))), new Big(0)))

export const add = (...values: Decimal[]) => sumBy(values, (value) => value)

export const subtract = (from: Decimal, ...values: Decimal[]) =>
  toNumber(values.reduce<Big>((rest, value) => rest.minus(dec(value)), dec(from)))

export const multiply = (...values: Decimal[]) =>
  toNumber(values.reduce<Big>((product, value) => product.times(dec(value)), new Big(1)))

/** Gives 0 for a divisor of 0. Where that is not the rule, test the divisor first. */
export const divide = (value: Decimal, by: Decimal) =>
  dec(by).eq(0) ? 0 : toNumber(dec(value).div(dec(by)))

/** Ties go away from zero. */
export const round = (value: Decimal, places: number) =>
  toNumber(dec(value).round(places, Big.roundHalfUp))

/** Rounds towards minus infinity. */
export const floor = (value: Decimal, places: number) =>
  toNumber(dec(value).round(places, dec(value).lt(0) ? Big.roundUp : Big.roundDown))

/** Rounds to a text with exactly that many places. */
export const toFixed = (value: Decimal, places: number) => dec(round(value, places)).toFixed(places)

/** "1,234.50". Decimals beyond `places` are kept (up to 6), so a unit price is never shown rounded. */
export function formatMoney(value: Decimal, places = 2) {
  const [whole = '0', decimals = ''] = dec(round(value, 6)).toFixed().split('.')
  const fraction = decimals.padEnd(places, '0')
  return whole.replace(/\B(?=(\d{3})+$)/g, ',') + (fraction && `.${fraction}`)
}
