import type { ListQuery } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { ReportBody, WagePage, WorkReportPage } from './types/work-report'

export const workReport = {
  list: post<ListQuery, WorkReportPage>('/xbc/xbsmWorkReport/list', '', 'off'),
  approve: post<{ ids: Id[] }>('/xbc/xbsmWorkReport/approve', '', 'off'),
  cancelApprove: post<{ ids: Id[] }>('/xbc/xbsmWorkReport/cancelApprove', '', 'off'),
  update: post<ReportBody>('/xbc/xbsmWorkReport/update', '', 'off'),
  statistics: post<ListQuery, WagePage>('/xbc/xbsmWorkReport/statistics', '', 'off'),
  del: get<ById>('/xbc/xbsmWorkReport/del', '', 'off'),
}
