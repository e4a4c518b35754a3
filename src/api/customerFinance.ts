import type { ListQuery } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'

// prettier-ignore
export const customerFinance = {
  insertOrUpdate: post<object>('/customerFinance/insertOrUpdate', '', 'on'),
  detail: get<ById>('/customerFinance/detail', '', 'off'),
  del: post<ById>('/customerFinance/del', '', 'on'),
  list: post<ListQuery>('/customerFinance/list', '', 'off'),
}
