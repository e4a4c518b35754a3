/** The words in which the roll rules are told. */
import type { ClothRoll } from '@/api/types/document'
import { toNumber } from '@/common/decimal'
import { hasId, isBlank } from '@/common/values'

export const isFilled = (roll: ClothRoll) => toNumber(roll.count) > 0

/** A negative roll is neither filled nor empty. */
export const isEmpty = (roll: ClothRoll) => toNumber(roll.count) === 0

/** What a document sends. A negative roll lowers the quantity of its line. */
export const withoutEmpty = <Roll extends ClothRoll>(rolls: readonly Roll[] | null | undefined) =>
  (rolls ?? []).filter((roll) => !isEmpty(roll))

/** How many equal rolls an entry stands for. */
export const piecesOf = (roll: ClothRoll) => toNumber(roll.orderPieces) || 1

/** What goes into stock of a roll that is paid for by its `count`. */
export const enteredOf = (roll: ClothRoll) =>
  isBlank(roll.enterCount) ? roll.count : roll.enterCount

/** A sheet's `follow`: what goes into stock follows the typed quantity. */
export const enterWhatCounts = ({ count }: Partial<ClothRoll>) =>
  count === undefined ? undefined : { enterCount: count }

export const hasStockId = (roll: ClothRoll) => hasId(roll.stockCountId)

/** A roll from stock, or a batch entry with such rolls in it. */
export const holdsStock = (roll: ClothRoll) => hasStockId(roll) || Boolean(roll.idList?.length)

/** Two typed texts must be the same text; against a number, the value decides. */
export function sameCount(a: ClothRoll['count'], b: ClothRoll['count']) {
  if (typeof a === 'number' || typeof b === 'number') return toNumber(a) === toNumber(b)
  return (a ?? '') === (b ?? '')
}
