import type { ListQuery } from '@/common/request'
import { post } from './entry'
import type { FlowCategoryRow } from './types/report'

export const manageFlow = {
  /** Answers every row as a plain list, whatever page is asked for. */
  list: post<ListQuery, FlowCategoryRow[]>(
    'read',
    '/settleAccount/businessAccountFlowList',
    '',
    'off',
  ),
}
