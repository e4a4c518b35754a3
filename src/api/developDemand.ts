import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { DevelopDemand } from './types/demand'

// prettier-ignore
export const developDemand = {
  insertOrUpdate: post<DevelopDemand, DevelopDemand>('/developDemand/insertOrUpdate', '', 'off'),
  delete: post<ById>('/developDemand/del', '', 'off'),
  get: get<ById, DevelopDemand>('/developDemand/detail', '', 'off'),
  list: post<ListQuery, PageResult<DevelopDemand>>('/developDemand/list'),
  update: post<DevelopDemand>('/developDemand/update', '', 'off'),
  revoke: post<ById>('/developDemand/revoke', '', 'off'),
}
