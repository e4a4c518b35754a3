/** A bought roll has two figures: `count` is paid for, and `enterCount` goes into stock. */
import type { ClothRoll } from '@/api/types/document'
import { sumBy, toNumber } from '@/common/decimal'
import { groupRolls } from '@/documents/lines/rolls/grouping'
import { enteredOf, isFilled, piecesOf } from '@/documents/lines/rolls/roll'

export const blankRoll = (): ClothRoll => ({
  vat: '',
  arrivalTime: '',
  count: '',
  enterCount: '',
  orderPieces: '',
})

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
