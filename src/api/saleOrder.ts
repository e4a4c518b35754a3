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
  insertOrUpdate: post<SaleOrder, SaleOrder>('/saleOrder/insertOrUpdate', '', 'off'),
  delete: post<ById>('/saleOrder/del', '', 'off'),
  updateRemark: post<{ id: Id; remark: string }>('/saleOrder/updateRemark', '', 'off'),
  get: get<ById, SaleOrder>('/saleOrder/detail', '', 'off'),
  list: post<ListQuery, PageResult<SaleOrder & ById>>('/saleOrder/list'),
  confirm: post<ById>('/saleOrder/confirm', '', 'off'),
  revoke: post<StatusChange, Pick<SaleOrder, 'items'>>('/saleOrder/revoke', '', 'off'),
  skuHistoryPrice: post<HistoryPriceQuery, PageResult<SaleLineRow>>('/saleOrder/skuHistoryPrice'),
  batchSkuLastPrice: post<object>('/saleOrder/batchSkuLastPrice'),
  refundList: post<ListQuery, PageResult<SalesReturnRow>>('/saleRefund/list'),
  simpleList: post<ListQuery, PageResult<SaleLineRow>>('/saleOrder/item/simpleList'),
  fromNumber: post<{ fromNumber: string }, WaybillLine[]>('/saleOrder/fromNumber'),
  toPrint: post<ById>('/saleOrder/toPrint'),
  toShare: post<ById>('/saleOrder/toShare'),
  TotalCount: post<ListQuery, SaleTotals>('/saleOrder/TotalCount'),
  itemList: post<ListQuery, PageResult<SaleLineRow>>('/saleOrder/item/simpleList'),
  itemTotalCount: post<ListQuery, SaleTotals>('/saleOrder/item/totalCount'),
}
