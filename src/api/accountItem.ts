import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { AccountItem } from './types/finance'

// prettier-ignore
export const accountItem = {
  add: post<Partial<AccountItem>>('add', '/accountItem/add'),
  delete: post<ById>('change', '/accountItem/del'),
  get: get<ById, AccountItem>('/accountItem/get', '', 'off'),
  list: post<ListQuery, PageResult<AccountItem>>('read', '/accountItem/list'),
  update: post<Partial<AccountItem>>('change', '/accountItem/update'),
}
