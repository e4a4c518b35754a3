import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { ProductionTask, ReportBody } from './types/work-report'

/** Production tasks. The service changes a task's state by GET. */
// prettier-ignore
export const production = {
  list: post<ListQuery, PageResult<ProductionTask>>('read', '/xbc/xbsmProductionTask/list', '', 'off'),
  detail: get<ById, ProductionTask>('/xbc/xbsmProductionTask/detail', '', 'off'),
  batchReport: post<{ dtoList: ReportBody[]; companyId: Id }>('add', '/xbc/xbsmProductionTask/reportBatch', '', 'off'),
  report: post<ReportBody>('add', '/xbc/xbsmProductionTask/report', '', 'off'),
  dispatch: post<{ ids: Id[]; empIds: Id[] }>('change', '/xbc/xbsmProductionTask/dispatch', '', 'off'),
  pause: get<ById>('/xbc/xbsmProductionTask/pause', '', 'off'),
  finish: get<ById>('/xbc/xbsmProductionTask/finish', '', 'off'),
  continue: get<ById>('/xbc/xbsmProductionTask/continue', '', 'off'),
}
