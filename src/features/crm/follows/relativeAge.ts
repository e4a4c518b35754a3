import dayjs from 'dayjs'

const MINUTE = 60
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

/** "5分钟前". Months and years are those of the calendar, so 31 December can be "2年前" after 400 days. */
export function relativeAge(time?: string | null, now = dayjs()) {
  const then = dayjs(time || null)
  if (!then.isValid()) return ''
  // The server's clock may be ahead of the phone's.
  const seconds = Math.max(0, Math.round(now.diff(then) / 1000))
  const years = now.year() - then.year()

  if (seconds < MINUTE) return `${seconds}秒前`
  if (seconds < HOUR) return `${Math.round(seconds / MINUTE)}分钟前`
  if (seconds < DAY) return `${Math.round(seconds / HOUR)}小时前`
  if (seconds < 31 * DAY) return `${Math.round(seconds / DAY)}天前`
  if (seconds < 366 * DAY) return `${12 * years + now.month() - then.month()}月前`
  return `${years}年前`
}
