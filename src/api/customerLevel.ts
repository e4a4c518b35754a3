import type { ListQuery, PageResult } from '@/common/request'
import { post } from './entry'
import type { MasterRecord } from './types/common'

// prettier-ignore
export const customerLevel = {
  list: post<ListQuery, PageResult<MasterRecord>>('/customerLevel/list', '', 'off'),
}
