/*
 * Server calls for work reports: posts read the list and the statistics, and approve, withdraw
 * approval or update.
 */
import type { ListQuery } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { ReportBody, WagePage, WorkReportPage } from './types/work-report'

/**
 * `del` is built with `get`, so unlike the posts it takes no 'read' or 'change' argument, although
 * it changes data.
 */
export const workReport = {
  list: post<ListQuery, WorkReportPage>('read', '/xbc/xbsmWorkReport/list', '', 'off'),
  approve: post<{ ids: Id[] }>('change', '/xbc/xbsmWorkReport/approve', '', 'off'),
  cancelApprove: post<{ ids: Id[] }>('change', '/xbc/xbsmWorkReport/cancelApprove', '', 'off'),
  update: post<ReportBody>('change', '/xbc/xbsmWorkReport/update', '', 'off'),
  statistics: post<ListQuery, WagePage>('read', '/xbc/xbsmWorkReport/statistics', '', 'off'),
  del: get<ById>('/xbc/xbsmWorkReport/del', '', 'off'),
}
