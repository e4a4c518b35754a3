/** The stock rolls as the three pages list them. */
import type { ClothRoll } from '@/api/types/document'
import type { StockRoll, StockRollGroup } from '@/api/types/warehouse'
import { add, floor, subtract, toNumber } from '@/common/decimal'
import { hasId, sameValue, type Id } from '@/common/values'
import { toLineUnit, type Conversion } from './conversion'

export interface ListedRoll extends StockRoll {
  /** What is available, in the roll's unit. */
  count: number
  /** The same in the line's unit. */
  switchCount: number
  lockCount: number
  warehouseName?: string
}

export interface ListedGroup extends StockRollGroup {
  rolls: ListedRoll[]
}

/** `takenElsewhere` is what the document's other lines take; it counts as reserved. */
export function listRoll(
  roll: StockRoll,
  conversion: Conversion,
  takenElsewhere?: ClothRoll,
): ListedRoll {
  const free = floor(subtract(roll.count, roll.lockCount), 4)
  if (!takenElsewhere) {
    const switchCount = toLineUnit(conversion, roll.unitName, free)
    return { ...roll, count: free, switchCount, lockCount: toNumber(roll.lockCount) }
  }
  const count = floor(subtract(free, takenElsewhere.outCount), 4)
  return {
    ...roll,
    count,
    switchCount: toLineUnit(conversion, roll.unitName, count, (value) => floor(value, 4)),
    lockCount: floor(add(roll.lockCount, takenElsewhere.outCount), 4),
  }
}

export function listGroups(
  groups: readonly StockRollGroup[],
  conversion: Conversion,
  takenElsewhere: readonly ClothRoll[] = [],
): ListedGroup[] {
  const elsewhere = new Map(takenElsewhere.map((roll) => [String(roll.stockCountId), roll]))
  return groups.map((group) => ({
    ...group,
    rolls: (group.stockCloths ?? []).map((roll) => ({
      ...listRoll(roll, conversion, elsewhere.get(String(roll.stockCountId))),
      warehouseName: group.warehouseName,
    })),
  }))
}

export const warehouseOf = (group: StockRollGroup) =>
  hasId(group.firstWarehouseId) ? group.firstWarehouseId : group.warehouseId

/** A choice holds rolls of one warehouse: that of its first roll. */
export const isOtherWarehouse = (first: { warehouseId?: Id } | undefined, warehouseId?: Id) =>
  hasId(first?.warehouseId) && !sameValue(first.warehouseId, warehouseId)

/** What the batch popup answers: every roll, none, or that many more. */
export type BatchChoice = 'all' | 'none' | number
