/** Short ways to write the figures of a report's cards and totals. */
import type { SoldLine } from '@/api/types/report'
import { toNumber } from '@/common/decimal'
import { jargon } from '@/common/jargon'
import { session } from '@/common/session'
import { joined, joinWith, piecesText } from '@/common/texts'
import { isBlank, type Numeric } from '@/common/values'
import type { Fact, Figure, Optional } from '@/lists'

/** A fact across the card, or one at the left and one in the column of figures at the right. */
export type Line = Optional<Fact | [left: Optional<Fact>, right: Optional<Fact>]>

export const fact = (label: string, value: Numeric): Fact => ({ label, value })

/** An amount that the server left out shows its sign alone. */
export const money = (label: string, value: Numeric, sign = '￥'): Fact =>
  isBlank(value) ? { label, value: sign } : { label, value, money: sign }

export const inRed = (shown: Fact): Fact => ({ ...shown, tone: 'danger' })

/** A total is blank until the totals have arrived, then 0 when the server left it out. */
export function totalsOf<Sums extends object>(sums: Sums | undefined) {
  const count = (label: string, field: keyof Sums): Figure => ({
    label,
    value: sums && ((sums[field] as Numeric) ?? 0),
  })
  return {
    count,
    amount: (label: string, field: keyof Sums): Figure => ({ ...count(label, field), money: '￥' }),
    percent: (label: string, field: keyof Sums): Figure => ({
      label,
      value: sums && `${sums[field] || 0}%`,
    }),
  }
}

export const pieceWord = () => jargon('xima-pi')

export const pieceTotalLabel = () => `总${pieceWord()}数`

/** Only the textile trade counts in pieces; the others tell their goods by spec. */
export const countsPieces = () => session.edition === 'default'

/** "120米", or "120米-2匹". A minus takes the place of the dash: "-50米 -1匹". */
export function soldQuantity({ totalCount, unitName, totalPieces }: SoldLine, withPieces: boolean) {
  const separator = toNumber(totalPieces) < 0 ? ' ' : '-'
  return fact(
    '数量 ',
    joinWith(separator, joined(totalCount, unitName), withPieces && piecesText(totalPieces)),
  )
}
