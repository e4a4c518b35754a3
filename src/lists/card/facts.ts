import { jargon } from '@/common/jargon'
import { piecesText } from '@/common/texts'
import type { Numeric } from '@/common/values'
import type { Fact } from './types'

/** One of a list's totals: blank until they have arrived, then 0 when the server left it out. */
export const sumFact = <Sums extends object>(
  label: string,
  sums: Sums | undefined,
  field: keyof Sums,
  money?: Fact['money'],
): Fact => ({ label, value: sums && ((sums[field] as Numeric) ?? 0), money })

export const piecesFact = (pieces: Numeric): Fact => ({
  label: `${jargon('xima-pishu')}：`,
  value: piecesText(pieces),
})
