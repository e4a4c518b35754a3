/** Between the line's unit and the units that the rolls are stocked in. */
import type { UnitConversion } from '@/api/types/catalogue'
import { dec, round, toNumber, type Decimal } from '@/common/decimal'
import { isOn, type Numeric } from '@/common/values'
import { ratioOf } from '@/components/quantity/rules'

export interface Conversion {
  switchUnit: boolean
  /** As the server has them: `isDivision` 0 divides a roll's amount, 1 multiplies it. */
  switchList: UnitConversion[]
  /** The decimals of converted amounts. */
  digit: number
}

const orOne = (value: Numeric) => toNumber(value) || 1

/** Fills the two sides that the popup shows. */
export function readEntry(entry: UnitConversion): UnitConversion {
  const coefficient = orOne(entry.coefficient)
  return isOn(entry.isDivision)
    ? { ...entry, coefficient, isDivision: 1, odlNum: coefficient, newNum: '' }
    : { ...entry, coefficient, isDivision: 0, odlNum: '', newNum: coefficient }
}

/** Takes the coefficient from the two sides as typed. */
export function retypeEntry(entry: UnitConversion): UnitConversion {
  return { ...entry, coefficient: ratioOf(entry.odlNum, entry.newNum), isDivision: 0 }
}

export const entryFor = ({ switchUnit, switchList }: Conversion, unitName?: string) =>
  switchUnit ? switchList.find(({ toUnitName }) => toUnitName === unitName) : undefined

function scale(amount: Decimal, entry: UnitConversion, towards: 'line' | 'roll') {
  const multiplies = isOn(entry.isDivision) === (towards === 'line')
  return dec(amount)[multiplies ? 'times' : 'div'](orOne(entry.coefficient))
}

export function toLineUnit(
  conversion: Conversion,
  unitName: string | undefined,
  amount: Decimal,
  cut = (value: Decimal) => round(value, conversion.digit),
) {
  const entry = entryFor(conversion, unitName)
  return entry ? cut(scale(amount, entry, 'line')) : toNumber(amount)
}

export function toRollUnit(conversion: Conversion, unitName: string | undefined, amount: Decimal) {
  const entry = entryFor(conversion, unitName)
  return entry ? round(scale(amount, entry, 'roll'), conversion.digit) : toNumber(amount)
}

/** Roll units per line unit. */
export function coefficientOf(
  conversion: Conversion,
  roll: { unitName?: string; coefficient?: Numeric },
) {
  const entry = entryFor(conversion, roll.unitName)
  return round(entry ? scale(1, entry, 'roll') : orOne(roll.coefficient), 4)
}
