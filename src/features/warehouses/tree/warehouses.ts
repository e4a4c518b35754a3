/*
 * Shapes warehouse data for a tree and a form. A stored record is laid over the blank form, so a
 * new and an existing warehouse yield the same fields. The chosen stores are held twice, as ids
 * and as one joined text, and storeFields builds both together so that they agree.
 */
import type { Named } from '@/api/types/common'
import type { Warehouse } from '@/api/types/warehouse'
import { session } from '@/common/session'
import { hasId, type Id, type Numeric } from '@/common/values'
import { defineContract } from '@/platform/navigation'

export const warehouseTree = defineContract<{ updateList(): unknown }>('warehouseTree')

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
  // The order of the spreads matters: own replaces the blank form's values, even with undefined
  // where the record lacks a field. companyId is not read from the record and stays the session's.
  return { ...newWarehouse(), ...own, ...storeFields(stores ?? []) }
}
