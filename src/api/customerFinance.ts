import type { ListQuery } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'

// prettier-ignore
export const customerFinance = {
  insertOrUpdate: post<object>('save', '/customerFinance/insertOrUpdate', '', 'on'),
  detail: get<ById>('/customerFinance/detail', '', 'off'),
  del: post<ById>('change', '/customerFinance/del', '', 'on'),
  list: post<ListQuery>('read', '/customerFinance/list', '', 'off'),
}
