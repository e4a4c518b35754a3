import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { Unit } from './types/catalogue'
import type { ById } from './types/common'
import type { SkuUnits } from './types/product'

// prettier-ignore
export const unit = {
  add: post<Partial<Unit>, Id>('/unit/add'),
  delete: post<ById>('/unit/del'),
  get: get<ById, Unit>('/unit/detail', '', 'off'),
  list: post<ListQuery, PageResult<Unit>>('/unit/list'),
  getProductUnitList: post<{ productId: Id }, Unit[]>('/grocery/product/getUnitList'),
  getSkuBarCodeList: post<{ skuIds: Id[]; productId?: Id }, SkuUnits>('/grocery/product/getSkuBarCodeList'),
  update: post<Partial<Unit>>('/unit/update'),
}
