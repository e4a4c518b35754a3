/*
 * Reads and writes named custom parameters, scoped by company and group. A save with no id passes
 * through `sendOnce`, because repeating it would add a second record, while one with an id is sent
 * directly.
 */
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ById, Code, Named } from './types/common'

export interface CustomParam extends Named {
  companyId?: Id
  /**
   * Optional like the other fields here, so a reader must cope with its absence.
   */
  value?: string
  remark?: string
  /** 1 product, 2 pre-order, 3 sales, 4 pre-purchase, 5 purchase, 6 bh order, 13 customer. */
  groupType?: Code
}

// prettier-ignore
export const customParam = {
  insertOrUpdate: post<Partial<CustomParam>, string>('save', '/customParam/insertOrUpdate', '', 'off'),
  del: post<ById, string>('change', '/customParam/del', '', 'off'),
  list: get<{ companyId?: Id; groupType?: Code } | void, CustomParam[]>('/customParam/list', '', 'off'),
  detail: get<ById, CustomParam>('/customParam/detail', '', 'off'),
}
