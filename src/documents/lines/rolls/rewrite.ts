/** The operations that rewrite all rolls of a line at once. */
import type { ClothRoll } from '@/api/types/document'
import { isNumeric, toNumber } from '@/common/decimal'
import { isBlank, type Numeric } from '@/common/values'
import { adjustQuantity, applyAdjustment, convertQuantity } from '@/components/quantity/rules'
import type { Adjustment, Conversion } from '@/components/quantity/rules'
import { enteredOf, holdsStock, isEmpty, isFilled, piecesOf, sameCount } from './roll'

/** "统+/-". A roll without a remark gets its count before the adjustment as one. */
export function adjustRoll<Roll extends ClothRoll>(
  roll: Roll,
  adjustment: Parameters<typeof adjustQuantity>[1],
) {
  if (!isFilled(roll)) return roll
  const initCount = isBlank(roll.initCount) ? roll.count : roll.initCount
  return { ...roll, initCount, count: adjustQuantity(roll.count, adjustment) }
}

/**
 * "单位转换", also of a roll below 0, which is taken off in the same unit. `initCount` is also the free-text
 * remark, so only a number there is converted.
 */
export function convertRoll<Roll extends ClothRoll>(roll: Roll, conversion: Conversion) {
  if (isEmpty(roll)) return roll
  const converted = { ...roll, count: convertQuantity(roll.count, conversion) }
  if (!isNumeric(roll.initCount)) return converted
  return { ...converted, initCount: convertQuantity(roll.initCount, conversion) }
}

/** "统+/-" always starts from the paid figure, whichever of the two it is to change. */
export function adjustEnteredRoll(roll: ClothRoll, adjustment: Adjustment): ClothRoll {
  if (!isFilled(roll)) return roll
  const result = applyAdjustment(roll.count, adjustment)
  return {
    ...roll,
    count: adjustment.poorType === 1 ? roll.count : result,
    enterCount: adjustment.poorType === 2 ? enteredOf(roll) : result,
  }
}

export function convertEnteredRoll(roll: ClothRoll, conversion: Conversion): ClothRoll {
  if (isEmpty(roll)) return roll
  const { count, enterCount } = roll
  return {
    ...roll,
    count: convertQuantity(count, conversion),
    enterCount: isBlank(enterCount) ? enterCount : convertQuantity(enterCount, conversion),
  }
}

export const numbersIn = (readings: readonly unknown[]) =>
  readings.filter(isNumeric).map((reading) => toNumber(reading as Numeric))

/** Whether a roll of this length, with nothing else known of it, can join the entry. */
const standsFor = (entry: ClothRoll, count: number) =>
  !holdsStock(entry) &&
  isBlank(entry.initCount) &&
  sameCount(entry.count, count) &&
  sameCount(entry.enterCount || count, count)

/** Adds the lengths read from a photo in the place of the empty rolls. */
export function addReadings<Roll extends ClothRoll>(
  rolls: readonly Roll[],
  lengths: readonly number[],
  { batchInput, blank }: { batchInput: boolean; blank: () => Roll },
) {
  const result = rolls.filter((roll) => !isEmpty(roll)).map((roll) => ({ ...roll }))
  for (const count of lengths) {
    const equal = batchInput && result.find((roll) => standsFor(roll, count))
    if (equal) equal.orderPieces = piecesOf(equal) + 1
    else result.push({ ...blank(), count, ...(batchInput && { orderPieces: 1 }) })
  }
  return result
}
