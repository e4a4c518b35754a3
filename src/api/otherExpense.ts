/*
 * Typed calls for non-core expense documents, which are saved and read whole, lines included. The
 * list returns pages of `NoncoreRow` instead.
 */
import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { StatusChange } from './types/document'
import type { ExpenseLine, NoncoreDocument, NoncoreRow } from './types/money-document'

/**
 * Fixes the line type once, so saving and reading agree on it.
 */
type Expense = NoncoreDocument<ExpenseLine>

// prettier-ignore
export const otherExpense = {
  insertOrUpdate: post<Expense, Expense>('save', '/noncoreExpend/insertOrUpdate', '', 'off'),
  detail: get<ById & Expense, Expense>('/noncoreExpend/detail', '', 'off'),
  list: post<ListQuery, PageResult<NoncoreRow>>('read', '/noncoreExpend/itemList'),
  changeStatus: post<StatusChange>('change', '/noncoreExpend/operation', '', 'off'),
}
