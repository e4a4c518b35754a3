import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { StatusChange } from './types/document'
import type { HistoryPriceQuery, SaleLineRow, SaleOrder, WaybillLine } from './types/sales'
import type { SalesReturnRow } from './types/sales-return'

// prettier-ignore
export const bhsaleOrder = {
  insertOrUpdate: post<SaleOrder, SaleOrder>('/grocery/saleOrder/insertOrUpdate', '', 'off'),
  delete: post<ById>('/grocery/saleOrder/del', '', 'off'),
  get: get<ById, SaleOrder>('/grocery/saleOrder/detail', '', 'off'),
  list: post<ListQuery, PageResult<SaleOrder & ById>>('/grocery/saleOrder/list'),
  confirm: post<ById>('/grocery/saleOrder/confirm', '', 'off'),
  revoke: post<StatusChange, Pick<SaleOrder, 'items'>>('/grocery/saleOrder/revoke', '', 'off'),
  skuHistoryPrice: post<HistoryPriceQuery, PageResult<SaleLineRow>>('/grocery/saleOrder/skuHistoryPrice'),
  refundList: post<ListQuery, PageResult<SalesReturnRow>>('/grocery/saleRefund/list'),
  simpleList: post<ListQuery, PageResult<SaleLineRow>>('/grocery/saleOrder/item/simpleList'),
  fromNumber: post<{ fromNumber: string }, WaybillLine[]>('/grocery/saleOrder/fromNumber'),
  outStock: post<ById>('/grocery/saleOrder/outStock'),
}
