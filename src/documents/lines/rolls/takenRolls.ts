import type { ClothRoll, OrderItem } from '@/api/types/document'
import { add, floor } from '@/common/decimal'
import { sameValue, type Id } from '@/common/values'
import { unfoldRolls } from './grouping'
import { hasStockId, isEmpty } from './roll'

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
