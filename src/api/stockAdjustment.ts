import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { AdjustmentReport } from './types/stock-adjustment'

// prettier-ignore
export const overflowReport = {
  insertOrUpdate: post<AdjustmentReport, AdjustmentReport>('save', '/overflowReport/insertOrUpdate', '', 'off'),
  list: post<ListQuery, PageResult<AdjustmentReport>>('read', '/overflowReport/list', '', 'off'),
  del: post<ById>('change', '/overflowReport/del', '', 'off'),
  revoke: post<ById>('change', '/overflowReport/revoke', '', 'off'),
  detail: get<ById, AdjustmentReport>('/overflowReport/detail', '', 'off'),
}

// prettier-ignore
export const productLoss = {
  insertOrUpdate: post<AdjustmentReport, AdjustmentReport>('save', '/lossReport/insertOrUpdate', '', 'off'),
  list: post<ListQuery, PageResult<AdjustmentReport>>('read', '/lossReport/list', '', 'off'),
  del: post<ById>('change', '/lossReport/del', '', 'off'),
  revoke: post<ById>('change', '/lossReport/revoke', '', 'off'),
  detail: get<ById, AdjustmentReport>('/lossReport/detail', '', 'off'),
}
