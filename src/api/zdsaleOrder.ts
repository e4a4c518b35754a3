import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { StatusChange } from './types/document'
import type { HistoryPriceQuery, SaleLineRow, WaybillLine, ZdSaleOrder } from './types/sales'
import type { SalesReturnRow } from './types/sales-return'

// The xb edition's orders go through this group too.
// prettier-ignore
export const zdsaleOrder = {
  insertOrUpdate: post<ZdSaleOrder, ZdSaleOrder>('save', '/zdb/saleOrder/insertOrUpdate', '', 'off'),
  delete: post<ById>('change', '/zdb/saleOrder/del', '', 'off'),
  get: get<ById, ZdSaleOrder>('/zdb/saleOrder/detail', '', 'off'),
  list: post<ListQuery, PageResult<ZdSaleOrder & ById>>('read', '/zdb/saleOrder/list'),
  confirm: post<ById>('change', '/zdb/saleOrder/confirm', '', 'off'),
  revoke: post<StatusChange, Pick<ZdSaleOrder, 'items'>>('change', '/zdb/saleOrder/revoke', '', 'off'),
  skuHistoryPrice: post<HistoryPriceQuery, PageResult<SaleLineRow>>('read', '/zdb/saleOrder/skuHistoryPrice'),
  refundList: post<ListQuery, PageResult<SalesReturnRow>>('read', '/zdb/saleRefund/list'),
  simpleList: post<ListQuery, PageResult<SaleLineRow>>('read', '/zdb/saleOrder/item/simpleList'),
  fromNumber: post<{ fromNumber: string }, WaybillLine[]>('read', '/zdb/saleOrder/fromNumber'),
}
