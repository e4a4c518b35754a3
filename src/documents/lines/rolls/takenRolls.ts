import type { ClothRoll, OrderItem } from '@/api/types/document'
import { add, floor, multiply, round, toNumber } from '@/common/decimal'
import { isOn, sameValue, type Id } from '@/common/values'
import { unfoldRolls } from './grouping'
import { hasStockId, isEmpty } from './roll'

/** What a length in the line's unit takes of a roll, in the roll's own. */
export const outCountOf = ({ count, coefficient }: ClothRoll) =>
  round(multiply(count, toNumber(coefficient) || 1), 4)

/** What the lines take of one SKU's stock, summed per stock roll. */
export function takenRolls(lines: readonly OrderItem[], skuId: Id) {
  const taken = new Map<string, ClothRoll>()
  for (const line of lines.filter((other) => sameValue(other.skuId, skuId))) {
    const rolls = unfoldRolls(line.cloth ?? []).filter((roll) => hasStockId(roll) && !isEmpty(roll))
    for (const roll of rolls) {
      const earlier = taken.get(String(roll.stockCountId))
      if (earlier) {
        earlier.count = floor(add(earlier.count, roll.count), 4)
        earlier.outCount = floor(add(earlier.outCount, roll.outCount), 4)
      } else {
        taken.set(String(roll.stockCountId), { ...roll, warehouseId: line.warehouseId })
      }
    }
  }
  return [...taken.values()]
}

/**
 * For a sheet's `follow`, where the typed length is what leaves stock. `initCount` and `outCount` are
 * both in the roll's own unit. The `initCount` of a roll that was cut before is only that part, so no
 * length makes it whole again. The rolls of a batch entry are all of its length.
 */
export function useTakenLength() {
  const wasCut = new Map<string, boolean>()

  function taken(roll: ClothRoll) {
    const taking = `${roll.stockCountId}/${roll.initCount}`
    if (!wasCut.has(taking)) wasCut.set(taking, isOn(roll.isSplit))
    const outCount = outCountOf(roll)
    return { outCount, isSplit: wasCut.get(taking) || toNumber(roll.initCount) > outCount }
  }

  return ({ idList, ...roll }: ClothRoll) => ({
    ...taken(roll),
    ...(idList && { idList: idList.map((own) => ({ ...own, ...taken({ ...roll, ...own }) })) }),
  })
}
