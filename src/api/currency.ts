/*
 * Defines the typed requests that add, change, delete and read currencies, built with the shared
 * `get` and `post`. `list` answers with a page, while `sysList` takes no argument and answers with
 * a plain array.
 */
import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { Currency } from './types/finance'

/**
 * Picked from `Currency`, so the field types follow that interface.
 */
export type SystemCurrency = Pick<Currency, 'id' | 'name' | 'sign' | 'alias'>

// prettier-ignore
export const currency = {
  add: post<Partial<Currency>>('add', '/productCurrency/add', '', 'off'),
  update: post<Partial<Currency>>('change', '/productCurrency/update', '', 'off'),
  del: post<ById>('change', '/productCurrency/del', '', 'off'),
  list: post<ListQuery, PageResult<Currency>>('read', '/productCurrency/list', '', 'off'),
  detail: get<ById, Currency>('/productCurrency/detail', '', 'off'),
  sysList: post<void, SystemCurrency[]>('read', '/productCurrency/typeList', '', 'off'),
}
