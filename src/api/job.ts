import type { ListQuery, PageResult } from '@/common/request'
import { post } from './entry'
import type { ById, Named } from './types/common'

/** The company's trades (工种). */
export const job = {
  list: post<ListQuery, PageResult<Named>>('read', '/xbc/job/list'),
  addOrUpdate: post<Partial<Named>>('save', '/xbc/job/addOrUpdate'),
  delById: post<ById>('change', '/xbc/job/delById'),
}
