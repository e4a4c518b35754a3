import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post, variants, withRemote } from './entry'
import type { ById, Named } from './types/common'
import type {
  DevelopmentOrder,
  LaminationConfig,
  ProcedureState,
  ProcessingOrder,
  ProcessingRow,
  ProcessingSummary,
} from './types/processing'
import type { ProductColor, ProductHit } from './types/product'

/** Lamination, face-layer and general processing orders, and their receiving notes. */
// prettier-ignore
export const yhcprocess = {
  insertOrUpdate: post<ProcessingOrder, ProcessingOrder>('save', '/yhc/productOrder/insertOrUpdate', '', 'off'),
  insertOrUpdateSimp: post<ProcessingOrder, ProcessingOrder>('save', '/yhc/productOrder/insertOrUpdateSimp', '', 'off'),
  revoke: post<ById>('change', '/yhc/productOrder/revoke', '', 'off'),
  delete: post<ById>('change', '/yhc/productOrder/del', '', 'off'),
  detail: get<ById, ProcessingOrder>('/yhc/productOrder/detail', '', 'off'),
  list: post<ListQuery, PageResult<ProcessingRow>>('read', '/yhc/productOrder/list', '', 'off'),
  itemList: post<ListQuery, PageResult<ProcessingRow>>('read', '/yhc/productOrder/item/list', '', 'off'),
  generalView: post<ListQuery, PageResult<ProcessingSummary>>('read', '/yhc/productOrder/generalView', '', 'off'),
  infoUpdate: post<ProcessingOrder>('change', '/yhc/productOrder/info/update', '', 'off'),
  listForCurState: post<ListQuery, ProcedureState[]>('read', '/yhc/procedureState/listForCurState', '', 'off'),
  companyOrderConfigKey: get<{ key: string }, { thConfig?: LaminationConfig } | null>('/companyOrderConfig/key/get', '', 'off'),
}

/** Pattern processing orders. */
// prettier-ignore
export const process = {
  getSimpleList: post<ListQuery, PageResult<Named & { number?: string }>>('read', '/jgc/artware/simpleList', '', 'off'),
  getProductList: post<ListQuery, PageResult<ProductHit>>('read', '/product/simpleList', '', 'off'),
  getColorList: post<ListQuery, PageResult<ProductColor>>('read', '/jgc/artware/colorList', '', 'off'),
  getUnitList: post<ListQuery, PageResult<Named>>('read', '/unit/list', '', 'off'),
  insertOrUpdate: post<ProcessingOrder, ProcessingOrder>('save', '/jgc/productOrder/insertOrUpdate', '', 'off'),
  revoke: post<ById>('change', '/jgc/productOrder/revoke', '', 'off'),
  delete: post<ById>('change', '/jgc/productOrder/del', '', 'off'),
  detail: get<ById, ProcessingOrder>('/jgc/productOrder/detail', '', 'off'),
  updateCustomer: post<{ id: Id; alias: string; isSimpleUpdate: 1 }>('change', '/customer/update', '', 'off'),
  list: post<ListQuery, PageResult<ProcessingRow>>('read', '/jgc/productOrder/list', '', 'off'),
  confirm: post<ById>('change', '/jgc/productOrder/confirm', '', 'off'),
}

// prettier-ignore
export const develop = withRemote({
  list: variants<ListQuery, PageResult<ProcessingRow>>('read', '加工单列表', { url: 'post /jgc/developOrder/list' }),
  detail: variants<ById, DevelopmentOrder>('read', '详情', { url: 'get /jgc/developOrder/detail' }),
  revoke: variants<ById>('change', '修改', { url: 'post /jgc/developOrder/revoke' }),
  insertOrUpdate: variants<DevelopmentOrder, DevelopmentOrder>('save', '保存', { url: 'post /jgc/developOrder/insertOrUpdate' }),
})
