/*
 * Gives the shape of a labelled figure and the text that puts a quantity beside its number of
 * rolls.
 */
import { jargon } from '@/common/jargon'
import { joined } from '@/common/texts'
import type { Numeric } from '@/common/values'

export interface Figure {
  label: string
  value: Numeric
  /** Takes a whole line. */
  wide?: boolean
  run?: () => unknown
}

/** "120米/3匹". */
export const withRolls = (num: Numeric, unitName: string | undefined, pieces: Numeric) =>
  joined(num, unitName, '/', pieces, jargon('xima-pi'))
