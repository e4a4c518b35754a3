import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { PayType } from './types/finance'

// prettier-ignore
export const payType = {
  insertOrUpdate: post<Partial<PayType>>('/payType/insertOrUpdate'),
  PTList: post<ListQuery, PageResult<PayType>>('/payType/PTList'),
  detail: get<ById, PayType>('/payType/detail', '', 'off'),
  del: post<ById>('/payType/del'),
}
