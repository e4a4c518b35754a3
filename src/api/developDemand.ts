import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { DevelopDemand } from './types/demand'

// prettier-ignore
export const developDemand = {
  insertOrUpdate: post<DevelopDemand, DevelopDemand>('save', '/developDemand/insertOrUpdate', '', 'off'),
  delete: post<ById>('change', '/developDemand/del', '', 'off'),
  get: get<ById, DevelopDemand>('/developDemand/detail', '', 'off'),
  list: post<ListQuery, PageResult<DevelopDemand>>('read', '/developDemand/list'),
  update: post<DevelopDemand>('change', '/developDemand/update', '', 'off'),
  revoke: post<ById>('change', '/developDemand/revoke', '', 'off'),
}
