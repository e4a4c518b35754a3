import type { ListQuery, PageResult } from '@/common/request'
import { post } from './entry'
import type { CustomerTag } from './types/partner'

// prettier-ignore
export const customerTag = {
  list: post<ListQuery, PageResult<CustomerTag>>('/customerTag/list', '', 'off'),
}
