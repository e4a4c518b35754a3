/** The server writes a moment as "YYYY-MM-DD HH:mm:ss", and a day as its first ten characters. */

export const dayOf = (moment?: string | null) => moment?.slice(0, 10) ?? ''

export const toMinute = (moment?: string | null) => moment?.slice(0, 16) ?? ''

export const startOfDay = (day: string) => `${day} 00:00:00`

export const endOfDay = (day: string) => `${day} 23:59:59`
