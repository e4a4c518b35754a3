import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { AccountItem } from './types/finance'

// prettier-ignore
export const accountItem = {
  add: post<Partial<AccountItem>>('/accountItem/add'),
  delete: post<ById>('/accountItem/del'),
  get: get<ById, AccountItem>('/accountItem/get', '', 'off'),
  list: post<ListQuery, PageResult<AccountItem>>('/accountItem/list'),
  update: post<Partial<AccountItem>>('/accountItem/update'),
}
