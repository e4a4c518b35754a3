import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { Supplier } from './types/partner'

// prettier-ignore
export const supplier = {
  add: post<Partial<Supplier>, Id>('/supplier/add', '', 'off'),
  update: post<Partial<Supplier>>('/supplier/update', '', 'off'),
  del: post<ById>('/supplier/del', '', 'off'),
  recover: post<ById>('/supplier/recover', '恢复已删除的数据', 'off'),
  remove: post<ById>('/supplier/remove', '彻底删除', 'off'),
  list: post<ListQuery, PageResult<Supplier>>('/supplier/list', '', 'off'),
  dropdownList: post<ListQuery, PageResult<Supplier>>('/supplier/dropdownList', '', 'off'),
  recoverList: post<ListQuery, PageResult<Supplier>>('/supplier/recoverList', '回收站列表', 'off'),
  detail: get<ById, Supplier>('/supplier/get', '', 'off'),
  usualList: get<void, Supplier[]>('/supplier/usualList', '', 'off'),
}
