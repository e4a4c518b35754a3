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
  insertOrUpdate: post<ProcessingOrder, ProcessingOrder>('/yhc/productOrder/insertOrUpdate', '', 'off'),
  insertOrUpdateSimp: post<ProcessingOrder, ProcessingOrder>('/yhc/productOrder/insertOrUpdateSimp', '', 'off'),
  revoke: post<ById>('/yhc/productOrder/revoke', '', 'off'),
  delete: post<ById>('/yhc/productOrder/del', '', 'off'),
  detail: get<ById, ProcessingOrder>('/yhc/productOrder/detail', '', 'off'),
  list: post<ListQuery, PageResult<ProcessingRow>>('/yhc/productOrder/list', '', 'off'),
  itemList: post<ListQuery, PageResult<ProcessingRow>>('/yhc/productOrder/item/list', '', 'off'),
  generalView: post<ListQuery, PageResult<ProcessingSummary>>('/yhc/productOrder/generalView', '', 'off'),
  infoUpdate: post<ProcessingOrder>('/yhc/productOrder/info/update', '', 'off'),
  listForCurState: post<ListQuery, ProcedureState[]>('/yhc/procedureState/listForCurState', '', 'off'),
  companyOrderConfigKey: get<{ key: string }, { thConfig?: LaminationConfig } | null>('/companyOrderConfig/key/get', '', 'off'),
}

/** Pattern processing orders. */
// prettier-ignore
export const process = {
  getSimpleList: post<ListQuery, PageResult<Named & { number?: string }>>('/jgc/artware/simpleList', '', 'off'),
  getProductList: post<ListQuery, PageResult<ProductHit>>('/product/simpleList', '', 'off'),
  getColorList: post<ListQuery, PageResult<ProductColor>>('/jgc/artware/colorList', '', 'off'),
  getUnitList: post<ListQuery, PageResult<Named>>('/unit/list', '', 'off'),
  insertOrUpdate: post<ProcessingOrder, ProcessingOrder>('/jgc/productOrder/insertOrUpdate', '', 'off'),
  revoke: post<ById>('/jgc/productOrder/revoke', '', 'off'),
  delete: post<ById>('/jgc/productOrder/del', '', 'off'),
  detail: get<ById, ProcessingOrder>('/jgc/productOrder/detail', '', 'off'),
  updateCustomer: post<{ id: Id; alias: string; isSimpleUpdate: 1 }>('/customer/update', '', 'off'),
  list: post<ListQuery, PageResult<ProcessingRow>>('/jgc/productOrder/list', '', 'off'),
  confirm: post<ById>('/jgc/productOrder/confirm', '', 'off'),
}

// prettier-ignore
export const develop = withRemote({
  list: variants<ListQuery, PageResult<ProcessingRow>>('加工单列表', { url: 'post /jgc/developOrder/list' }),
  detail: variants<ById, DevelopmentOrder>('详情', { url: 'get /jgc/developOrder/detail' }),
  revoke: variants<ById>('修改', { url: 'post /jgc/developOrder/revoke' }),
  insertOrUpdate: variants<DevelopmentOrder, DevelopmentOrder>('保存', { url: 'post /jgc/developOrder/insertOrUpdate' }),
})
