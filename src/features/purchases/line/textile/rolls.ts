/** A bought roll has two figures: `count` is paid for, and `enterCount` goes into stock. */
import type { ClothRoll } from '@/api/types/document'
import { sumBy, toNumber } from '@/common/decimal'
import { isBlank } from '@/common/values'
import { applyAdjustment, convertQuantity } from '@/components/quantity/rules'
import type { Adjustment, Conversion } from '@/components/quantity/rules'
import { groupRolls } from '@/documents/lines/rolls/grouping'
import { isFilled, piecesOf } from '@/documents/lines/rolls/roll'

export const blankRoll = (): ClothRoll => ({
  vat: '',
  arrivalTime: '',
  count: '',
  enterCount: '',
  orderPieces: '',
})

const enteredOf = (roll: ClothRoll) => (isBlank(roll.enterCount) ? roll.count : roll.enterCount)

/** Batch input: only rolls that agree in both figures are one row. */
export function foldBoughtRolls(rolls: readonly ClothRoll[]) {
  const keyed = rolls.map((roll) => ({
    roll,
    count: toNumber(roll.count),
    entered: toNumber(enteredOf(roll)),
  }))
  return groupRolls(keyed, ['count', 'entered']).map((equal): ClothRoll => {
    const { roll } = equal[0]!
    return isFilled(roll)
      ? { ...roll, orderPieces: sumBy(equal, (one) => piecesOf(one.roll)) }
      : roll
  })
}

/** "统+/-" always starts from the paid figure, whichever of the two it is to change. */
export function adjustBoughtRoll(roll: ClothRoll, adjustment: Adjustment): ClothRoll {
  if (!isFilled(roll)) return roll
  const result = applyAdjustment(roll.count, adjustment)
  return {
    ...roll,
    count: adjustment.poorType === 1 ? roll.count : result,
    enterCount: adjustment.poorType === 2 ? enteredOf(roll) : result,
  }
}

export function convertBoughtRoll(roll: ClothRoll, conversion: Conversion): ClothRoll {
  if (!isFilled(roll)) return roll
  const { count, enterCount } = roll
  return {
    ...roll,
    count: convertQuantity(count, conversion),
    enterCount: isBlank(enterCount) ? enterCount : convertQuantity(enterCount, conversion),
  }
}
