import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { DeliveryType } from './types/company'

// prettier-ignore
export const delivery = {
  edit: post<Partial<DeliveryType>>('save', '/deliveryType/insertOrUpdate', '', 'off'),
  del: post<ById>('change', '/deliveryType/del', '', 'off'),
  get: get<ById, DeliveryType>('/deliveryType/detail', '', 'off'),
  list: post<ListQuery, PageResult<DeliveryType>>('read', '/deliveryType/list', '', 'off'),
}
