import dayjs from 'dayjs'
import { isNumeric } from './decimal'

const TIME_FORMS = { 1: 'YYYY-MM-DD HH:mm:ss', 2: 'YYYY-MM-DD HH:mm', 3: 'YYYY-MM-DD' }
const DAY_MS = 86_400_000

type Moment = number | string | Date | null | undefined | false

/** Mode 2 is a document date, 3 a day, 1 a full moment. An empty moment is now, an unreadable one "". */
export function formatTime(moment?: Moment, mode: keyof typeof TIME_FORMS = 1) {
  const time = dayjs(moment || undefined)
  return time.isValid() ? time.format(TIME_FORMS[mode]) : ''
}

/** The days up to today (direction 1) or from today on. */
export function getDateRange(days: number, direction?: number): [string, string] {
  const day = (offset: number) => formatTime(Date.now() + offset * DAY_MS, 3)
  return direction === 1 ? [day(-days), day(0)] : [day(0), day(days)]
}

/** The size of a number. A positive value, and anything that is no number, comes back as it is. */
export function toPlus<T>(value: T): T | number {
  return isNumeric(value) && Number(value) <= 0 ? Math.abs(Number(value)) : value
}

export const METRES_PER_YARD = 0.9144
/** As the trade rounds it. */
export const YARDS_PER_METRE = 1.0936

export const isMi = (unitName?: string | null) =>
  ['mi', 'MI', '米', 'M', 'm'].includes(unitName ?? '')

export const isMa = (unitName?: string | null) => ['Y', 'y', '码', 'yard'].includes(unitName ?? '')
