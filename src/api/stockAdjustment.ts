import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { AdjustmentReport } from './types/stock-adjustment'

// prettier-ignore
export const overflowReport = {
  insertOrUpdate: post<AdjustmentReport, AdjustmentReport>('/overflowReport/insertOrUpdate', '', 'off'),
  list: post<ListQuery, PageResult<AdjustmentReport>>('/overflowReport/list', '', 'off'),
  del: post<ById>('/overflowReport/del', '', 'off'),
  revoke: post<ById>('/overflowReport/revoke', '', 'off'),
  detail: get<ById, AdjustmentReport>('/overflowReport/detail', '', 'off'),
}

// prettier-ignore
export const productLoss = {
  insertOrUpdate: post<AdjustmentReport, AdjustmentReport>('/lossReport/insertOrUpdate', '', 'off'),
  list: post<ListQuery, PageResult<AdjustmentReport>>('/lossReport/list', '', 'off'),
  del: post<ById>('/lossReport/del', '', 'off'),
  revoke: post<ById>('/lossReport/revoke', '', 'off'),
  detail: get<ById, AdjustmentReport>('/lossReport/detail', '', 'off'),
}
