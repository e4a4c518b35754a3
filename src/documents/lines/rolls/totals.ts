/** What the rolls of a line add up to. */
import type { ClothRoll } from '@/api/types/document'
import { dec, round, toNumber, type Decimal } from '@/common/decimal'
import { isMa, METRES_PER_YARD } from '@/common/util'
import type { Numeric } from '@/common/values'
import { lineAmount } from '../pricing'
import { piecesOf } from './roll'

type Exact = ReturnType<typeof dec>

/** Exact sums, so that a single roll can be taken out and put back without adding up the rest. */
export interface RollTally {
  /** Count × pieces. Negative rolls lower it, for lines that keep them. */
  sum: Exact
  /** The same of the rolls above 0 alone, which are those that an editor hands back. */
  filled: Exact
  /** The pieces of the rolls above 0. */
  pieces: Exact
  /** The pieces of all rolls but the empty ones: each gets the allowance. */
  counted: Exact
  /** What leaves stock, in the line's unit. */
  out: Exact
}

const ZERO = dec(0)
const NOTHING: RollTally = { sum: ZERO, filled: ZERO, pieces: ZERO, counted: ZERO, out: ZERO }

export function tallyOf(roll: ClothRoll): RollTally {
  const count = dec(roll.count)
  const pieces = dec(piecesOf(roll))
  const out = dec(roll.outCount).gt(0) ? dec(roll.outCount) : count
  return {
    sum: count.times(pieces),
    filled: count.gt(0) ? count.times(pieces) : ZERO,
    pieces: count.gt(0) ? pieces : ZERO,
    counted: count.eq(0) ? ZERO : pieces,
    out: out.gt(0) ? out.times(pieces).div(toNumber(roll.coefficient) || 1) : ZERO,
  }
}

export function combineTallies(a: RollTally, operation: 'plus' | 'minus', b: RollTally): RollTally {
  return {
    sum: a.sum[operation](b.sum),
    filled: a.filled[operation](b.filled),
    pieces: a.pieces[operation](b.pieces),
    counted: a.counted[operation](b.counted),
    out: a.out[operation](b.out),
  }
}

export const tallyRolls = (rolls: readonly ClothRoll[] = []) =>
  rolls.reduce((total, roll) => combineTallies(total, 'plus', tallyOf(roll)), NOTHING)

/** `perRoll` is the line's `unifyAddCount`. */
export const allowanceOf = (tally: RollTally, perRoll: Numeric) => tally.counted.times(dec(perRoll))

export const sumWithAllowance = (tally: RollTally, perRoll: Numeric) =>
  tally.sum.plus(allowanceOf(tally, perRoll))

/** The names that totals convert. `isMi` of common/util is another list: it has "MI" and no "Mi". */
export const isMetreUnit = (unitName?: string | null) =>
  ['米', 'M', 'm', 'Mi', 'mi'].includes(unitName ?? '')

export const isYardUnit = isMa

export const isMetreOrYard = (unitName?: string | null) =>
  isMetreUnit(unitName) || isYardUnit(unitName)

/** Metres and yards go by several names. */
export const isSameUnit = (a?: string | null, b?: string | null) =>
  a === b || [isMetreUnit, isYardUnit].some((isUnit) => isUnit(a) && isUnit(b))

interface MetreYardRule {
  unitName?: string
  /** The document's `priceForAfterConver`: metres are priced as yards, and yards as metres. */
  priceConverted?: boolean
  places: number
}

/** For any other unit all three figures are the quantity. */
export function metreYardTotals(quantity: Decimal, rule: MetreYardRule) {
  const { unitName, priceConverted, places } = rule
  const own = round(quantity, places)
  const totalMaCount = isMetreUnit(unitName)
    ? round(dec(quantity).div(METRES_PER_YARD), places)
    : own
  const totalMiCount = isYardUnit(unitName)
    ? round(dec(quantity).times(METRES_PER_YARD), places)
    : own
  const converted = isMetreUnit(unitName) ? totalMaCount : totalMiCount
  return { totalMiCount, totalMaCount, totalCount: priceConverted ? converted : own }
}

/**
 * What the rolls from stock cost per line unit, in the document's currency. Nothing when no roll
 * has a price or nothing leaves stock: the line then keeps its cost price.
 */
export function averageCost(rolls: readonly ClothRoll[], exchangeRate?: Numeric) {
  let cost = ZERO
  let quantity = ZERO
  for (const roll of rolls.filter(({ unitPrice }) => toNumber(unitPrice) > 0)) {
    cost = cost.plus(dec(roll.outCount).times(dec(roll.unitPrice)))
    quantity = quantity.plus(dec(roll.outCount).div(toNumber(roll.coefficient) || 1))
  }
  if (quantity.eq(0)) return undefined
  return round(cost.div(quantity).div(toNumber(exchangeRate) || 1), 2)
}

/** Most editors hand back only the rolls above 0, so one below 0 must not lower their totals. */
export const filledTotals = ({ filled, pieces }: RollTally, places: number) => ({
  totalCount: round(filled, places),
  totalPieces: toNumber(pieces),
})

/** The same with the amount, for a line without allowance, discount or conversion. */
export function plainTotals(
  tally: RollTally,
  { unitPrice }: { unitPrice?: Numeric },
  places: { count: number; amount: number },
) {
  const totals = filledTotals(tally, places.count)
  return { ...totals, totalPrice: lineAmount({ ...totals, unitPrice }, places.amount) }
}
