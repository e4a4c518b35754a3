import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ById, MasterRecord } from './types/common'

export interface Employee extends MasterRecord {
  telephone?: string
}

// prettier-ignore
export const employee = {
  list2: post<ListQuery, PageResult<Employee>>('/employee/dropdownList'),
  list: post<ListQuery, PageResult<Employee>>('/employee/list'),
  get: get<ById, Employee>('/employee/get', '', 'off'),
  add: post<Partial<Employee>, Id>('/employee/add'),
  update: post<Partial<Employee>>('/employee/update'),
  delete: post<ById, string>('/employee/del'),
}
