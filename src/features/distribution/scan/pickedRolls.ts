/** The scanned rolls of a line: how each is converted, announced and sent. */
import type { PickingLine } from '@/api/saleDistribution'
import type { UnitConversion } from '@/api/types/catalogue'
import type { ClothRoll } from '@/api/types/document'
import type { ScannedRoll } from '@/api/types/warehouse'
import { dec, round, sumBy, toNumber } from '@/common/decimal'
import { joined } from '@/common/texts'
import { isOn, pick, type Numeric } from '@/common/values'
import { hasStockId } from '@/documents/lines/rolls/roll'

/** Its `count` is the whole roll in the roll's own unit. */
export interface PickedRoll extends ClothRoll {
  /** The whole roll in the line's unit. */
  switchCount?: Numeric
  /** What is taken of it, in the line's unit. */
  outSwitchCount: Numeric
  /** Ticked for a merge. */
  checked?: boolean
}

const PLACES = 4
const SENT_FIELDS = ['coefficient', 'vat', 'unitName', 'batch', 'stockId', 'stockCountId'] as const

const inLineUnit = (count: Numeric, coefficient: Numeric) =>
  round(dec(count).div(toNumber(coefficient) || 1), PLACES)

/** Roll units per line unit, not rounded. */
function coefficientOf({ coefficient, isDivision }: UnitConversion) {
  const factor = toNumber(coefficient) || 1
  return isOn(isDivision) ? toNumber(dec(1).div(factor)) : factor
}

export function rowOfScan(roll: ScannedRoll, conversions: readonly UnitConversion[]): PickedRoll {
  const entry = conversions.find(({ toUnitName }) => toUnitName === roll.unitName)
  const coefficient = entry ? coefficientOf(entry) : 1
  const switchCount = entry ? inLineUnit(roll.num, coefficient) : roll.num
  return {
    ...pick(roll, ['stockId', 'stockCountId', 'vat', 'batch', 'colorDiff', 'unitName']),
    count: roll.num,
    coefficient,
    switchCount,
    outSwitchCount: switchCount,
    checked: false,
  }
}

/** A roll that was typed by hand has nothing but its length. */
export const rowOfPicked = (roll: ClothRoll): PickedRoll => ({
  ...pick(roll, [...SENT_FIELDS, 'outCount']),
  outSwitchCount: hasStockId(roll) ? inLineUnit(roll.outCount, roll.coefficient) : roll.count,
})

export const takenTotal = (rows: readonly PickedRoll[]) =>
  round(
    sumBy(rows, (row) => row.outSwitchCount),
    PLACES,
  )

/** The speech service would spell the point and the units' letters. */
export function spokenSize(line: PickingLine, roll: ScannedRoll) {
  const size = roll.packSize || roll.num
  const text = line.packSize
    ? joined(line.packSize, line.unitName)
    : size
      ? joined(size, roll.unitName)
      : ''
  return text.replaceAll('.', '点').replace(/mi?/gi, '米').replace(/y/gi, '码')
}

/**
 * A line that was ordered roll by roll is booked at the ordered lengths, whatever leaves stock.
 * Nothing when the number of rolls is not the one ordered.
 */
export function pickOf(rows: readonly PickedRoll[], ordered: readonly ClothRoll[]) {
  if (ordered.length > 0 && ordered.length !== rows.length) return undefined
  const cloth = rows.map((row, position): ClothRoll => {
    const isSplit = !dec(row.outSwitchCount).eq(dec(row.switchCount))
    // Converted there and back, a whole roll would leave a crumb in stock, or take more than there is.
    const outCount = isSplit ? dec(row.outSwitchCount).times(dec(row.coefficient)) : row.count
    return {
      ...pick(row, SENT_FIELDS),
      count: ordered.length > 0 ? ordered[position]?.count : toNumber(row.outSwitchCount),
      outCount: round(outCount, PLACES),
      isSplit,
    }
  })
  return {
    cloth,
    // A scanned pick is totalled to two places, whatever the company counts in.
    totalCount: round(
      sumBy(cloth, (roll) => roll.count),
      2,
    ),
    totalPieces: cloth.length,
  }
}
