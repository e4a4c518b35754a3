import { divide, toNumber } from '@/common/decimal'
import { METRES_PER_YARD, YARDS_PER_METRE } from '@/common/util'
import { isOn, sameValue, type Numeric } from '@/common/values'
import { convertQuantity, type Conversion } from '@/components/quantity'
import { storage } from '@/platform/storage'
import { isMetreUnit, isYardUnit } from '../rolls/totals'
import { sideOf, type PairLine } from './pair'

function metreYardCoefficient(from?: string, to?: string) {
  if (isYardUnit(from) && isMetreUnit(to)) return METRES_PER_YARD
  return isMetreUnit(from) && isYardUnit(to) ? YARDS_PER_METRE : undefined
}

const OWN_COEFFICIENTS = 'ownCoefficients'
const ownCoefficients = () => storage.get<Numeric[]>(OWN_COEFFICIENTS) ?? []

/** No line stores its coefficient, and 3 rolls of 100 metres are to be 400 metres once they are 4. */
export function rememberCoefficient(coefficient: Numeric) {
  const others = ownCoefficients().filter((known) => !sameValue(known, coefficient))
  storage.set(OWN_COEFFICIENTS, [coefficient, ...others].slice(0, 20))
}

/**
 * What a stored line's main quantity was converted by. Metres and yards that fit each other tell it,
 * and so does a quantity that fits a coefficient of the user's own. Of others only a `hidden` one was
 * surely converted: nobody can have typed it.
 */
export function storedConversion(line: PairLine, hidden: boolean): Conversion | undefined {
  const { totalCount, unitName, cloth } = line
  if (!isOn(totalCount) || !isOn(cloth?.num) || sideOf(line) === 'num') return undefined
  const fitting = [metreYardCoefficient(unitName, cloth?.unitName), ...ownCoefficients()]
    .flatMap((coefficient) => [2, 1, 0].map((digit) => ({ coefficient, digit })))
    .find((conversion) => convertQuantity(totalCount, conversion) === toNumber(cloth?.num))
  return fitting ?? (hidden ? { coefficient: divide(cloth?.num, totalCount), digit: 2 } : undefined)
}
