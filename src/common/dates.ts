/** The server writes a moment as "YYYY-MM-DD HH:mm:ss", and a day as its first ten characters. */

export const dayOf = (moment?: string | null) => moment?.slice(0, 10) ?? ''

export const toMinute = (moment?: string | null) => moment?.slice(0, 16) ?? ''

const MOMENTS = /(\d{4}-\d\d-\d\d \d\d:\d\d):\d\d/g

/** For display: any text, with the moments in it cut to the minute. */
export const withoutSeconds = <Value>(value: Value) =>
  typeof value === 'string' ? value.replace(MOMENTS, '$1') : value

export const startOfDay = (day: string) => `${day} 00:00:00`

export const endOfDay = (day: string) => `${day} 23:59:59`
