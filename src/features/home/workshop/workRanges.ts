import dayjs from 'dayjs'

export const WORK_RANGES = [
  { label: '本月', unit: 'month', back: 0 },
  { label: '上月', unit: 'month', back: 1 },
  { label: '今年', unit: 'year', back: 0 },
  { label: '去年', unit: 'year', back: 1 },
] as const

const TIME_FORMAT = 'YYYY-MM-DD HH:mm:ss'

function periodOf(range: number) {
  const { unit, back } = WORK_RANGES[range] ?? WORK_RANGES[0]
  return { unit, start: dayjs().startOf(unit).subtract(back, unit) }
}

export function getDateRangeObj(range: number) {
  const { unit, start } = periodOf(range)
  return { startTime: start.format(TIME_FORMAT), endTime: start.endOf(unit).format(TIME_FORMAT) }
}

/** What the work statistics page is opened with: a year, and for a month's range the month. */
export function statisticsQuery(range: number) {
  const { unit, start } = periodOf(range)
  return { year: start.format('YYYY'), month: unit === 'month' ? start.format('MM') : undefined }
}
