import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ProductType, ProductTypeEntry } from './types/catalogue'
import type { ById } from './types/common'

// prettier-ignore
export const productType = {
  productTypeList: get<{ companyId: Id }, ProductTypeEntry[]>('/dict/productType', '', 'off'),
  list: post<ListQuery, PageResult<ProductType>>('read', '/productType/PTList', '', 'off'),
  insertOrUpdate: post<Partial<ProductType>>('save', '/productType/insertOrUpdate', '', 'off'),
  del: post<ById>('change', '/productType/del', '', 'off'),
}
