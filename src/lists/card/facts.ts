import { formatMoney, toNumber } from '@/common/decimal'
import { jargon } from '@/common/jargon'
import { piecesText, signOf } from '@/common/texts'
import { isOn, sameValue, type Numeric } from '@/common/values'
import type { ListContext } from '../useListContext'
import type { Amount, Fact } from './types'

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

export const totalQuantity = (value: Numeric): Fact => ({ label: '总数量：', value })

export const withPieces = (count: Numeric, pieces: Numeric) =>
  `${count ?? 0} / ${piecesText(pieces)}`

const countsPieces = ({ config }: Pick<ListContext, 'config'>) =>
  sameValue(config.value.isBhTotalPieces, 1)

const openNote = (caption: string, open: Numeric, sign: string) =>
  isOn(open) && `(${caption}${sign}${formatMoney(open)})`

/** What a row's document brings in, and under it what is still owed to us. */
export const receivableAmount = (row: {
  receivablePrice?: Numeric
  unreceivePrice?: Numeric
  currencySign?: string
}): Amount => ({
  value: row.receivablePrice,
  sign: signOf(row),
  note: openNote('未收', row.unreceivePrice, signOf(row)),
})

/** What a row's document costs, and under it what we still owe. */
export const payableAmount = (row: { payablePrice?: Numeric; unpaidPrice?: Numeric }): Amount => ({
  value: row.payablePrice,
  sign: '¥',
  note: openNote('未付', row.unpaidPrice, '¥'),
})

/** Three amounts of this size do not fit side by side on a narrow phone. */
const WIDE_AMOUNT = 1_000_000

export const hasWideAmount = (figures: readonly { value: Numeric }[]) =>
  figures.some(({ value }) => Math.abs(toNumber(value)) >= WIDE_AMOUNT)

/** Where pieces are optional. A row says "匹" whatever the industry's word, and leaves out 0 pieces. */
export const rowQuantityText = (
  context: Pick<ListContext, 'config'>,
  count: Numeric,
  pieces: Numeric,
) => `${count ?? 0}${countsPieces(context) && isOn(pieces) ? `/${pieces}匹` : ''}`

export const totalQuantityText = (
  context: Pick<ListContext, 'config'>,
  count: Numeric,
  pieces: Numeric,
) => `${count ?? 0}${countsPieces(context) ? `/${piecesText(pieces)}` : ''}`
