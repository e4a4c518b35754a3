import { divide, toNumber } from '@/common/decimal'
import { METRES_PER_YARD, YARDS_PER_METRE } from '@/common/util'
import { hasId, isOn, sameValue } from '@/common/values'
import { convertQuantity, type Conversion } from '@/components/quantity'
import { storage } from '@/platform/storage'
import { isMetreUnit, isYardUnit } from '../rolls/totals'
import { sideOf, type PairLine } from './pair'

/** Yards of goods that are kept in metres, and the reverse, need no conversion to be entered. */
export function metreYardConversion({ unitName, cloth }: PairLine): Conversion | undefined {
  const stockUnit = cloth?.unitName
  if (isYardUnit(unitName) && isMetreUnit(stockUnit))
    return { coefficient: METRES_PER_YARD, digit: 2 }
  if (isMetreUnit(unitName) && isYardUnit(stockUnit))
    return { coefficient: YARDS_PER_METRE, digit: 2 }
  return undefined
}

/** A conversion that the user entered, and the goods and units that it is true of. */
interface KnownConversion extends Conversion {
  of: string
}

const KNOWN = 'unitConversions'
const knownConversions = () => storage.get<KnownConversion[]>(KNOWN) ?? []

const goodsAndUnits = ({ productId, productName, unitName, cloth }: PairLine) =>
  JSON.stringify([hasId(productId) ? `${productId}` : productName, unitName, cloth?.unitName])

/** No line stores its conversion, and 3 rolls of 100 metres are to be 400 metres once they are 4. */
export function rememberConversion(line: PairLine, { coefficient, digit }: Conversion) {
  const entered = { of: goodsAndUnits(line), coefficient, digit }
  const others = knownConversions().filter(
    (known) => known.of !== entered.of || !sameValue(known.coefficient, coefficient),
  )
  storage.set(KNOWN, [entered, ...others].slice(0, 100))
}

/**
 * What a stored line's main quantity was converted by. Metres and yards that fit each other tell it,
 * and so does a quantity that fits what the user once entered for these goods. Of others only a `hidden`
 * one was surely converted: nobody can have typed it.
 */
export function storedConversion(line: PairLine, hidden: boolean): Conversion | undefined {
  const { totalCount, cloth } = line
  if (!isOn(totalCount) || !isOn(cloth?.num) || sideOf(line) === 'num') return undefined
  const coefficient = metreYardConversion(line)?.coefficient
  const of = goodsAndUnits(line)
  const fitting = [
    ...[2, 1, 0].map((digit) => ({ coefficient, digit })),
    ...knownConversions().filter((known) => known.of === of),
  ].find((conversion) => convertQuantity(totalCount, conversion) === toNumber(cloth?.num))
  return fitting ?? (hidden ? { coefficient: divide(cloth?.num, totalCount), digit: 2 } : undefined)
}
