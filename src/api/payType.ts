import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { PayType } from './types/finance'

// prettier-ignore
export const payType = {
  insertOrUpdate: post<Partial<PayType>>('save', '/payType/insertOrUpdate'),
  PTList: post<ListQuery, PageResult<PayType>>('read', '/payType/PTList'),
  detail: get<ById, PayType>('/payType/detail', '', 'off'),
  del: post<ById>('change', '/payType/del'),
}
