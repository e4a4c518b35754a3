import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { StatusChange } from './types/document'
import type {
  HistoryPriceQuery,
  SaleLineRow,
  SaleOrder,
  SaleTotals,
  WaybillLine,
} from './types/sales'
import type { SalesReturnRow } from './types/sales-return'

// prettier-ignore
export const saleOrder = {
  insertOrUpdate: post<SaleOrder, SaleOrder>('save', '/saleOrder/insertOrUpdate', '', 'off'),
  delete: post<ById>('change', '/saleOrder/del', '', 'off'),
  updateRemark: post<{ id: Id; remark: string }>('change', '/saleOrder/updateRemark', '', 'off'),
  get: get<ById, SaleOrder>('/saleOrder/detail', '', 'off'),
  list: post<ListQuery, PageResult<SaleOrder & ById>>('read', '/saleOrder/list'),
  confirm: post<ById>('change', '/saleOrder/confirm', '', 'off'),
  revoke: post<StatusChange, Pick<SaleOrder, 'items'>>('change', '/saleOrder/revoke', '', 'off'),
  skuHistoryPrice: post<HistoryPriceQuery, PageResult<SaleLineRow>>('read', '/saleOrder/skuHistoryPrice'),
  batchSkuLastPrice: post<object>('read', '/saleOrder/batchSkuLastPrice'),
  refundList: post<ListQuery, PageResult<SalesReturnRow>>('read', '/saleRefund/list'),
  simpleList: post<ListQuery, PageResult<SaleLineRow>>('read', '/saleOrder/item/simpleList'),
  fromNumber: post<{ fromNumber: string }, WaybillLine[]>('read', '/saleOrder/fromNumber'),
  toPrint: post<ById>('note', '/saleOrder/toPrint'),
  toShare: post<ById>('note', '/saleOrder/toShare'),
  TotalCount: post<ListQuery, SaleTotals>('read', '/saleOrder/TotalCount'),
  itemList: post<ListQuery, PageResult<SaleLineRow>>('read', '/saleOrder/item/simpleList'),
  itemTotalCount: post<ListQuery, SaleTotals>('read', '/saleOrder/item/totalCount'),
}
