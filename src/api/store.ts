/*
 * Defines the shop record and its calls. `add` and `update` accept a partial record, and `add`
 * answers with an id that `get` and `delete` can then take.
 */
import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ById, MasterRecord, Named } from './types/common'

/** A shop (门店). */
export interface Store extends MasterRecord {
  address?: string
  phone?: string
  warehouseIds?: Id[]
  /**
   * Holds `Named` objects, not plain strings, whereas `warehouseIds` holds bare ids.
   */
  warehouseNames?: Named[]
}

// prettier-ignore
export const store = {
  list: post<ListQuery, PageResult<Store>>('read', '/store/list'),
  groupStoreList: post<void, { id?: Id; name: string; stores: Named[] }[]>('read', '/store/groupStore'),
  get: get<ById, Store>('/store/get', '', 'off'),
  add: post<Partial<Store>, Id>('add', '/store/add'),
  update: post<Partial<Store>>('change', '/store/update'),
  delete: post<ById, string>('change', '/store/del'),
}
