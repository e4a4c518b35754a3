/*
 * Typed calls for non-core income documents, which are saved and read whole, lines included. The
 * list returns pages of `NoncoreRow` instead, and deleting needs only the id.
 */
import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { StatusChange } from './types/document'
import type { IncomeLine, NoncoreDocument, NoncoreRow } from './types/money-document'

/**
 * Differs from the expense document only in its line type.
 */
type Income = NoncoreDocument<IncomeLine>

// prettier-ignore
export const otherIncome = {
  insertOrUpdate: post<Income, Income>('save', '/noncoreIncome/insertOrUpdate', '', 'off'),
  detail: get<ById & Income, Income>('/noncoreIncome/detail', '', 'off'),
  list: post<ListQuery, PageResult<NoncoreRow>>('read', '/noncoreIncome/itemList'),
  delete: post<ById>('change', '/noncoreIncome/del', '', 'off'),
  changeStatus: post<StatusChange>('change', '/noncoreIncome/operation', '', 'off'),
}
