import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { StatusChange } from './types/document'
import type { Payment } from './types/money-document'

// prettier-ignore
export const payment = {
  list: post<ListQuery, PageResult<Payment & ById>>('read', '/finance/pay/list', '获取付款单记录'),
  get: get<ById, Payment>('/finance/pay/detail', '付款单详情'),
  save: post<Payment, Payment>('save', '/finance/pay', '付款单新增保存'),
  revoke: post<StatusChange>('change', '/finance/pay/revoke', '付款单撤销接口'),
  del: post<ById>('change', '/finance/pay/del', '付款单删除接口'),
}
