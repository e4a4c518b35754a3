import { jargon } from '@/common/jargon'
import type { Numeric } from '@/common/values'

export interface Figure {
  label: string
  value: Numeric
  /** Takes a whole line. */
  wide?: boolean
  run?: () => unknown
}

/** Values written together; absent ones show nothing. */
export const joined = (...parts: Numeric[]) => parts.map((part) => part ?? '').join('')

/** "120米/3匹". */
export const withRolls = (num: Numeric, unitName: string | undefined, pieces: Numeric) =>
  joined(num, unitName, '/', pieces, jargon('xima-pi'))

export const toMinute = (time?: string) => time?.slice(0, 16) ?? ''
