import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { StatusChange } from './types/document'
import type { HistoryPriceQuery, SaleLineRow, WaybillLine, ZdSaleOrder } from './types/sales'
import type { SalesReturnRow } from './types/sales-return'

// The xb edition's orders go through this group too.
// prettier-ignore
export const zdsaleOrder = {
  insertOrUpdate: post<ZdSaleOrder, ZdSaleOrder>('/zdb/saleOrder/insertOrUpdate', '', 'off'),
  delete: post<ById>('/zdb/saleOrder/del', '', 'off'),
  get: get<ById, ZdSaleOrder>('/zdb/saleOrder/detail', '', 'off'),
  list: post<ListQuery, PageResult<ZdSaleOrder & ById>>('/zdb/saleOrder/list'),
  confirm: post<ById>('/zdb/saleOrder/confirm', '', 'off'),
  revoke: post<StatusChange, Pick<ZdSaleOrder, 'items'>>('/zdb/saleOrder/revoke', '', 'off'),
  skuHistoryPrice: post<HistoryPriceQuery, PageResult<SaleLineRow>>('/zdb/saleOrder/skuHistoryPrice'),
  refundList: post<ListQuery, PageResult<SalesReturnRow>>('/zdb/saleRefund/list'),
  simpleList: post<ListQuery, PageResult<SaleLineRow>>('/zdb/saleOrder/item/simpleList'),
  fromNumber: post<{ fromNumber: string }, WaybillLine[]>('/zdb/saleOrder/fromNumber'),
}
