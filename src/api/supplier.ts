import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { Supplier } from './types/partner'

// prettier-ignore
export const supplier = {
  add: post<Partial<Supplier>, Id>('add', '/supplier/add', '', 'off'),
  update: post<Partial<Supplier>>('change', '/supplier/update', '', 'off'),
  del: post<ById>('change', '/supplier/del', '', 'off'),
  recover: post<ById>('change', '/supplier/recover', '恢复已删除的数据', 'off'),
  remove: post<ById>('change', '/supplier/remove', '彻底删除', 'off'),
  list: post<ListQuery, PageResult<Supplier>>('read', '/supplier/list', '', 'off'),
  dropdownList: post<ListQuery, PageResult<Supplier>>('read', '/supplier/dropdownList', '', 'off'),
  recoverList: post<ListQuery, PageResult<Supplier>>('read', '/supplier/recoverList', '回收站列表', 'off'),
  detail: get<ById, Supplier>('/supplier/get', '', 'off'),
  usualList: get<void, Supplier[]>('/supplier/usualList', '', 'off'),
}
