/*
 * Lists, reads and maintains staff records: the lists answer short rows, and `get` answers the
 * full detail that `add` and `update` accept in part. Entries without an overlay argument default
 * to 'none', so passing `loading` as true has no effect on them; only `get` honours it. `add` goes
 * through `sendOnce`, since each call creates another record.
 */
import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ById, Code, Flag, MasterRecord } from './types/common'

export interface Employee extends MasterRecord {
  telephone?: string
  head?: string
  /** The sub-account's user id; absent or "0" without one. */
  userId?: Id
  /**
   * A single string in a list row; the detail has `storeNames`, a list, beside it.
   */
  storeName?: string
  warehouseName?: string
  roleName?: string
  /** In percent. */
  commissionRatio?: number | string
}

/** `status` is the person's, `state` the sub-account's: 1 enabled, 3 disabled. */
export interface EmployeeDetail extends Employee {
  attachId?: Id
  storeIds?: Id[]
  warehouseIds?: Id[]
  roleIds?: Id[]
  templateIds?: Id[]
  /**
   * These entries carry a name and no id, so use `storeIds` when references are needed.
   */
  storeNames?: { name: string }[]
  warehouseNames?: { name: string }[]
  roleNames?: { name: string }[]
  templateList?: { name: string }[]
  entryDate?: string
  birthday?: string
  isDataPermission?: Flag
  isWebLoginAuth?: Flag
  isAppLoginAuth?: Flag
  admin?: Flag
  state?: Code
  username?: string
  password?: string
  idCard?: string
  linkman?: string
  linkmanTelephone?: string
  address?: string
  remark?: string
}

// prettier-ignore
export const employee = {
  list2: post<ListQuery, PageResult<Employee>>('read', '/employee/dropdownList'),
  list: post<ListQuery, PageResult<Employee>>('read', '/employee/list'),
  get: get<ById, EmployeeDetail>('/employee/get', '', 'off'),
  add: post<Partial<EmployeeDetail>, Id>('add', '/employee/add'),
  update: post<Partial<EmployeeDetail>>('change', '/employee/update'),
  delete: post<ById, string>('change', '/employee/del'),
}
