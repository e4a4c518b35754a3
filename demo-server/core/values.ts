/** Money, dates and the loose values of a request. */
import Big from 'big.js'
import dayjs from 'dayjs'
import type { Numeric } from '@/common/values'

export const isBlank = (value: unknown): value is '' | null | undefined =>
  value === '' || value === null || value === undefined

/** Ids and codes arrive as numbers or as text. */
export const same = (a: unknown, b: unknown) => !isBlank(a) && !isBlank(b) && `${a}` === `${b}`

/** The client says "none" with an absent id, "", 0 or "0". */
export const isId = (value: unknown) => !isBlank(value) && !same(value, 0)

export const decimal = (value: Numeric) => new Big(value || 0)

export const sum = <T>(rows: readonly T[], valueOf: (row: T) => Numeric) =>
  rows.reduce((total, row) => total.plus(decimal(valueOf(row))), new Big(0)).toNumber()

export const plus = (...values: Numeric[]) => sum(values, (value) => value)

export const minus = (from: Numeric, ...values: Numeric[]) =>
  decimal(from)
    .minus(plus(...values))
    .toNumber()

export const times = (a: Numeric, b: Numeric, decimals = 2) =>
  decimal(a).times(decimal(b)).round(decimals).toNumber()

export const TIME_FORMAT = 'YYYY-MM-DD HH:mm:ss'
export const now = () => dayjs().format(TIME_FORMAT)
export const today = () => dayjs().format('YYYY-MM-DD')

/** A seed's time: business hours of an earlier day, and never later than now. */
export function daysAgo(days: number, time = '09:30:00') {
  const moment = `${dayjs().subtract(days, 'day').format('YYYY-MM-DD')} ${time}`
  return days === 0 && moment > now() ? now() : moment
}

/** The element at `index`, starting over at the end. Seeds use it for variety without chance. */
export const cycle = <T>(choices: readonly T[], index: number) =>
  choices[index % choices.length] as T

export function groupBy<T>(rows: readonly T[], keyOf: (row: T) => unknown) {
  const groups = new Map<string, [T, ...T[]]>()
  for (const row of rows) {
    const key = String(keyOf(row))
    if (groups.has(key)) groups.get(key)?.push(row)
    else groups.set(key, [row])
  }
  return [...groups.values()]
}
