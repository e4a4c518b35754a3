import { $api } from '@/api'
import type { Warehouse } from '@/api/types/warehouse'
import { allEnabled } from '@/common/queries'
import { rowsOf } from '@/common/request'
import { sameValue, type Id } from '@/common/values'
import { defineReference } from './references'

/** The enabled warehouses, each with its `subList`. */
export const loadWarehouseTree = () => rowsOf($api.warehouse.getWarehouseList.post(allEnabled()))

export const useWarehouseTree = defineReference(loadWarehouseTree)

/** The warehouses from the top down to this one; none when the tree lacks it. */
export function warehousePath(tree: readonly Warehouse[], id: Id | null | undefined): Warehouse[] {
  for (const warehouse of tree) {
    if (sameValue(warehouse.id, id)) return [warehouse]
    const below = warehousePath(warehouse.subList ?? [], id)
    if (below.length > 0) return [warehouse, ...below]
  }
  return []
}
