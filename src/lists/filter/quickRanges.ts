import dayjs, { type Dayjs } from 'dayjs'
import { endOfDay, startOfDay } from '@/common/dates'
import type { Period } from './types'

const DAY_IN_HOURS = 24

const whole = (day: Dayjs, unit: 'day' | 'month' | 'year'): [Dayjs, Dayjs] => [
  day.startOf(unit),
  day.endOf(unit),
]

/** "本月" runs to the end of the month; the week, the quarter and the year end today. */
const spans = {
  不限: () => undefined,
  近30天: (now) => [now.subtract(30 * DAY_IN_HOURS, 'hour'), now],
  上个月: (now) => whole(now.subtract(1, 'month'), 'month'),
  今日: (now) => whole(now, 'day'),
  昨日: (now) => whole(now.subtract(1, 'day'), 'day'),
  本周: (now) => [now.subtract((now.day() + 6) % 7, 'day'), now],
  本月: (now) => whole(now, 'month'),
  本季: (now) => [now.startOf('month').subtract(now.month() % 3, 'month'), now],
  今年: (now) => [now.startOf('year'), now],
  去年: (now) => whole(now.subtract(1, 'year'), 'year'),
} satisfies Record<string, (now: Dayjs) => [Dayjs, Dayjs] | undefined>

export type QuickRange = keyof typeof spans

export const quickRanges = Object.keys(spans) as QuickRange[]

/** The first and the last day of a range, as "YYYY-MM-DD". */
export function daysOf(range: QuickRange, now = new Date()): Period {
  const span = spans[range](dayjs(now))
  return span ? [span[0].format('YYYY-MM-DD'), span[1].format('YYYY-MM-DD')] : ['', '']
}

/** The first and the last second of a range. */
export function periodOf(range: QuickRange, now = new Date()): Period {
  const [start, end] = daysOf(range, now)
  return start ? [startOfDay(start), endOfDay(end)] : ['', '']
}

/** From the first of this month to today, the period that most reports open on. */
export const monthToDate = (now = new Date()): Period => [
  daysOf('本月', now)[0],
  daysOf('今日', now)[1],
]
