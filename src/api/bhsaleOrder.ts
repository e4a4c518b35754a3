import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { StatusChange } from './types/document'
import type { HistoryPriceQuery, SaleLineRow, SaleOrder, WaybillLine } from './types/sales'
import type { SalesReturnRow } from './types/sales-return'

// prettier-ignore
export const bhsaleOrder = {
  insertOrUpdate: post<SaleOrder, SaleOrder>('save', '/grocery/saleOrder/insertOrUpdate', '', 'off'),
  delete: post<ById>('change', '/grocery/saleOrder/del', '', 'off'),
  get: get<ById, SaleOrder>('/grocery/saleOrder/detail', '', 'off'),
  list: post<ListQuery, PageResult<SaleOrder & ById>>('read', '/grocery/saleOrder/list'),
  confirm: post<ById>('change', '/grocery/saleOrder/confirm', '', 'off'),
  revoke: post<StatusChange, Pick<SaleOrder, 'items'>>('change', '/grocery/saleOrder/revoke', '', 'off'),
  skuHistoryPrice: post<HistoryPriceQuery, PageResult<SaleLineRow>>('read', '/grocery/saleOrder/skuHistoryPrice'),
  refundList: post<ListQuery, PageResult<SalesReturnRow>>('read', '/grocery/saleRefund/list'),
  simpleList: post<ListQuery, PageResult<SaleLineRow>>('read', '/grocery/saleOrder/item/simpleList'),
  fromNumber: post<{ fromNumber: string }, WaybillLine[]>('read', '/grocery/saleOrder/fromNumber'),
  outStock: post<ById>('add', '/grocery/saleOrder/outStock'),
}
