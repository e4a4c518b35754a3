import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { Currency } from './types/finance'

export type SystemCurrency = Pick<Currency, 'id' | 'name' | 'sign' | 'alias'>

// prettier-ignore
export const currency = {
  add: post<Partial<Currency>>('/productCurrency/add', '', 'off'),
  update: post<Partial<Currency>>('/productCurrency/update', '', 'off'),
  del: post<ById>('/productCurrency/del', '', 'off'),
  list: post<ListQuery, PageResult<Currency>>('/productCurrency/list', '', 'off'),
  detail: get<ById, Currency>('/productCurrency/detail', '', 'off'),
  sysList: post<void, SystemCurrency[]>('/productCurrency/typeList', '', 'off'),
}
