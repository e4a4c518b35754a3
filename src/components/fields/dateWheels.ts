import dayjs from 'dayjs'

const FIRST_YEAR = 1970
const YEARS_AHEAD = 30

const twoDigits = (value: number) => String(value).padStart(2, '0')

const wheel = (from: number, to: number, suffix = '') =>
  Array.from({ length: to - from + 1 }, (_, index) => ({
    value: from + index,
    text: twoDigits(from + index) + suffix,
  }))

/** Year, month, day, hour and minute of a date text; of now when it is empty or unreadable. */
export function partsOf(text?: string | null, firstYear = FIRST_YEAR) {
  const time = text && dayjs(text).isValid() ? dayjs(text) : dayjs()
  return [
    Math.max(time.year(), firstYear),
    time.month() + 1,
    time.date(),
    time.hour(),
    time.minute(),
  ]
}

/** A day that the month lacks becomes its last. */
export function momentOf([year = FIRST_YEAR, month = 1, day = 1, hour = 0, minute = 0]: number[]) {
  const lastDay = new Date(year, month, 0).getDate()
  return new Date(year, month - 1, Math.min(day, lastDay), hour, minute)
}

export const dateWheels = (moment: Date, firstYear = FIRST_YEAR) => [
  wheel(firstYear, Math.max(dayjs().year() + YEARS_AHEAD, moment.getFullYear()), '年'),
  wheel(1, 12, '月'),
  wheel(1, dayjs(moment).daysInMonth(), '日'),
  wheel(0, 23),
  wheel(0, 59),
]
