import type { ListQuery } from '@/common/request'
import { post } from './entry'
import type { SkuRolls } from './types/warehouse'

// prettier-ignore
export const bufferstock = {
  get: post<ListQuery, { productSkus?: SkuRolls[] }>('read', '/stock/choose', '获取选择库存'),
}
