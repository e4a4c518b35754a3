/*
 * Maps the performance and receipt reports to paged reads that share one query type and differ in
 * their rows.
 */
import type { ListQuery, PageResult } from '@/common/request'
import { post } from './entry'
import type { PerformanceRow, ReceiptStatRow } from './types/report'

export const stat = {
  statPerformanceList: post<ListQuery, PageResult<PerformanceRow>>(
    'read',
    '/stat/performance/list',
  ),
  statReceiveList: post<ListQuery, PageResult<ReceiptStatRow>>('read', '/stat/receive/list'),
}
