import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { Category } from './types/catalogue'
import type { ById } from './types/common'

// prettier-ignore
export const proCategory = {
  add: post<Partial<Category>, Id>('add', '/category/add', '', 'off'),
  del: post<ById & ListQuery>('change', '/category/del', '', 'off'),
  update: post<Partial<Category>>('change', '/category/update', '', 'off'),
  list: post<ListQuery, PageResult<Category>>('read', '/category/list', '', 'off'),
  fullList: post<ListQuery, PageResult<Category>>('read', '/category/fullList', '', 'off'),
  detail: get<ById, Category>('/category/get', '', 'off'),
}
