import type { ListQuery, PageResult } from '@/common/request'
import { variants, withRemote } from './entry'
import type { ById } from './types/common'
import type { DeliveryType } from './types/company'

// prettier-ignore
export const delivery = withRemote({
  edit: variants<Partial<DeliveryType>>('', { url: 'post /deliveryType/insertOrUpdate', url_zd: '' }),
  del: variants<ById>('', { url: 'post /deliveryType/del', url_zd: '' }),
  get: variants<ById, DeliveryType>('', { url: 'get /deliveryType/detail', url_zd: '' }),
  list: variants<ListQuery, PageResult<DeliveryType>>('', { url: 'post /deliveryType/list', url_zd: '' }),
})
