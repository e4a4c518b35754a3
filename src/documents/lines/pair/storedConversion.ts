import { divide, toNumber } from '@/common/decimal'
import { METRES_PER_YARD } from '@/common/util'
import { isOn } from '@/common/values'
import { convertQuantity, type Conversion } from '@/components/quantity'
import { isMetreUnit, isYardUnit } from '../rolls/totals'
import { sideOf, type PairLine } from './pair'

function metreYardCoefficient(from?: string, to?: string) {
  if (isYardUnit(from) && isMetreUnit(to)) return METRES_PER_YARD
  return isMetreUnit(from) && isYardUnit(to) ? 1.0936 : undefined
}

/**
 * What a stored line's main quantity was converted by. Metres and yards that fit each other tell it.
 * Of other units only a `hidden` quantity was surely converted: nobody can have typed it.
 */
export function storedConversion(line: PairLine, hidden: boolean): Conversion | undefined {
  const { totalCount, unitName, cloth } = line
  if (!isOn(totalCount) || !isOn(cloth?.num) || sideOf(line) === 'num') return undefined
  const coefficient = metreYardCoefficient(unitName, cloth?.unitName)
  const fitting = [2, 1, 0]
    .map((digit) => ({ coefficient, digit }))
    .find((conversion) => convertQuantity(totalCount, conversion) === toNumber(cloth?.num))
  return fitting ?? (hidden ? { coefficient: divide(cloth?.num, totalCount), digit: 2 } : undefined)
}
