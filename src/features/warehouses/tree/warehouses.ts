import { $api } from '@/api'
import type { Named } from '@/api/types/common'
import type { Warehouse } from '@/api/types/warehouse'
import { rowsOf, type ListQuery } from '@/common/request'
import { session } from '@/common/session'
import { hasId, sameValue, type Id, type Numeric } from '@/common/values'
import { defineContract } from '@/platform/navigation'

export const warehouseTree = defineContract<{ updateList(): unknown }>('warehouseTree')

export const loadTree = (fields: ListQuery) =>
  rowsOf($api.warehouse.getWarehouseList.post({ companyId: session.companyId, ...fields }))

/** The tree without a warehouse and everything below it. */
export const withoutWarehouse = (tree: readonly Warehouse[], id: Id): Warehouse[] =>
  tree
    .filter((node) => !sameValue(node.id, id))
    .map((node) => (node.subList ? { ...node, subList: withoutWarehouse(node.subList, id) } : node))

/** The warehouses that a path of ids names, from the top down, as far as the tree has them. */
export function nodesAlong(tree: readonly Warehouse[], [id, ...rest]: readonly Id[]): Warehouse[] {
  const node = tree.find((candidate) => sameValue(candidate.id, id))
  return node ? [node, ...nodesAlong(node.subList ?? [], rest)] : []
}

/** Of a warehouse deeper than the third level only the topmost ancestor is shown. */
export function parentPath(pids?: string | null): Id[] {
  const ids = (pids ?? '').split(',').filter(hasId)
  return ids.length > 2 ? ids.slice(0, 1) : ids
}

export interface WarehouseForm {
  id?: Id
  name: string
  address?: string
  pid?: Id
  sort: Numeric
  status: string
  companyId: Id
  storeIds: Id[]
  storeName: string
}

export const storeFields = (stores: readonly Named[]) => ({
  storeIds: stores.map(({ id }) => id),
  storeName: stores.map(({ name }) => name).join('、'),
})

export const newWarehouse = (): WarehouseForm => ({
  name: '',
  address: '',
  pid: '',
  sort: '100',
  status: '1',
  companyId: session.companyId,
  ...storeFields([]),
})

export function readWarehouse({ id, name, address, pid, sort, status, stores }: Warehouse) {
  const own = { id, name, address, pid, sort, status: String(status ?? '') }
  return { ...newWarehouse(), ...own, ...storeFields(stores ?? []) }
}
