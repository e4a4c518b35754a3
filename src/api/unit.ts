import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { Unit } from './types/catalogue'
import type { ById } from './types/common'
import type { SkuUnits } from './types/product'

// prettier-ignore
export const unit = {
  add: post<Partial<Unit>, Id>('add', '/unit/add'),
  delete: post<ById>('change', '/unit/del'),
  get: get<ById, Unit>('/unit/detail', '', 'off'),
  list: post<ListQuery, PageResult<Unit>>('read', '/unit/list'),
  getProductUnitList: post<{ productId: Id }, Unit[]>('read', '/grocery/product/getUnitList'),
  getSkuBarCodeList: post<{ skuIds: Id[]; productId?: Id }, SkuUnits>('read', '/grocery/product/getSkuBarCodeList'),
  update: post<Partial<Unit>>('change', '/unit/update'),
}
