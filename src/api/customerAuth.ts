import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { PickupPerson } from './types/partner'

// prettier-ignore
export const customerAuth = {
  insertOrUpdate: post<Partial<PickupPerson>, PickupPerson>('save', '/authMerchant/insertOrUpdate', '', 'on'),
  detail: get<ById, PickupPerson>('/authMerchant/detail', '', 'off'),
  del: post<ById>('change', '/authMerchant/del', '', 'on'),
  list: post<ListQuery, PageResult<PickupPerson>>('read', '/authMerchant/list', '', 'off'),
}
