import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { Color } from './types/catalogue'
import type { ById } from './types/common'

// prettier-ignore
export const color = {
  add: post<Partial<Color>, Id>('add', '/productColor/add', '', 'off'),
  update: post<Partial<Color>>('change', '/productColor/update', '', 'off'),
  del: post<ById>('change', '/productColor/del', '', 'off'),
  detail: get<ById, Color>('/productColor/detail', '', 'off'),
  list: post<ListQuery, PageResult<Color>>('read', '/productColor/list', '', 'off'),
}
