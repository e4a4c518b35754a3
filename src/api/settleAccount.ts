import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { SettleAccount } from './types/finance'

// prettier-ignore
export const settleAccount = {
  add: post<Partial<SettleAccount>, Id>('add', '/settleAccount/add', '', 'off'),
  del: post<ById>('change', '/settleAccount/del', '', 'off'),
  detail: get<ById, SettleAccount>('/settleAccount/get', '', 'off'),
  list: post<ListQuery, PageResult<SettleAccount>>('read', '/settleAccount/list', '', 'off'),
  update: post<Partial<SettleAccount>>('change', '/settleAccount/update', '', 'off'),
}
