import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { Role } from './types/company'

// prettier-ignore
export const role = {
  add: post<Partial<Role>, Id>('add', '/role/add'),
  delete: post<ById>('change', '/role/del'),
  get: get<ListQuery & ById, Role>('/role/get', '获取职位详情', 'off'),
  list: post<ListQuery, PageResult<Role>>('read', '/role/list', '职位列表'),
  update: post<Partial<Role>>('change', '/role/update'),
}
