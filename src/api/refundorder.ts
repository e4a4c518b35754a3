/** Sales returns. The three groups differ in their paths' prefix and in a few entries of their own. */
import type { ListQuery, PageResult } from '@/common/request'
import type { Id, Numeric } from '@/common/values'
import { get, post, postAsGet } from './entry'
import type { ById } from './types/common'
import type { StatusChange, UnitQuantity } from './types/document'
import type {
  HistoryPriceQuery,
  SaleLineRow,
  SaleOrder,
  SaleOrderRow,
  ZdSaleOrder,
} from './types/sales'
import type {
  SalesReturn,
  SalesReturnLine,
  SalesReturnRow,
  SalesReturnTotals,
} from './types/sales-return'

type ZdSalesReturn = SalesReturn<SalesReturnLine<UnitQuantity>>
type Owing<Order> = Order & Pick<SaleOrderRow, 'unreceivePrice'>
type Lines = { itemIds: Id[] }

// `list` and `detail` read sales orders, not returns. The save path does end in a blank.
// prettier-ignore
export const refundorder = {
  insertOrUpdate: post<SalesReturn, SalesReturn>('/saleRefund/insertOrUpdate ', '', 'off'),
  delete: post<ById>('/saleRefund/del', '', 'off'),
  get: get<ById, SalesReturn>('/saleRefund/detail', '', 'off'),
  list: post<ListQuery, PageResult<SaleOrderRow>>('/saleOrder/list'),
  confirm: post<ById>('/saleRefund/confirm', '', 'off'),
  revoke: post<StatusChange>('/saleRefund/revoke', '', 'off'),
  inStock: post<ById, Id>('/saleRefund/inStock', '', 'off'),
  skuHistoryPrice: post<HistoryPriceQuery, PageResult<SaleLineRow>>('/saleOrder/skuHistoryPrice'),
  refundList: post<ListQuery, PageResult<SalesReturnRow>>('/saleRefund/list'),
  TotalCount: post<ListQuery, SalesReturnTotals>('/saleRefund/TotalCount'),
  getDebtAmount: postAsGet<ById, Numeric>('/customer/getDebtAmount'),
  detail: postAsGet<ById, Owing<SaleOrder>>('/saleOrder/detail', '详情'),
  itemDetail: post<Lines, SalesReturn>('/saleOrder/item/detail', '详情'),
  startTakeDelivery: post<SalesReturn & { startReceiving: true }>('/saleRefund/startTakeDelivery'),
  revokeTakeDelivery: post<ById>('/saleRefund/revokeTakeDelivery'),
}

// The xb edition's returns go through this group too.
// prettier-ignore
export const zdrefundorder = {
  insertOrUpdate: post<ZdSalesReturn, ZdSalesReturn>('/zdb/saleRefund/insertOrUpdate ', '', 'off'),
  delete: post<ById>('/zdb/saleRefund/del', '', 'off'),
  get: get<ById, ZdSalesReturn>('/zdb/saleRefund/detail', '', 'off'),
  list: post<ListQuery, PageResult<SaleOrderRow>>('/zdb/saleOrder/list'),
  confirm: post<ById>('/zdb/saleRefund/confirm', '', 'off'),
  revoke: post<StatusChange>('/zdb/saleRefund/revoke', '', 'off'),
  skuHistoryPrice: post<HistoryPriceQuery, PageResult<SaleLineRow>>('/zdb/saleOrder/skuHistoryPrice'),
  refundList: post<ListQuery, PageResult<SalesReturnRow>>('/zdb/saleRefund/list'),
  getDebtAmount: postAsGet<ById, Numeric>('/zdb/customer/getDebtAmount'),
  detail: postAsGet<ById, Owing<ZdSaleOrder>>('/zdb/saleOrder/detail', '详情'),
  itemDetail: post<Lines, ZdSalesReturn>('/zdb/saleOrder/item/detail', '详情'),
}

// prettier-ignore
export const bhrefundorder = {
  insertOrUpdate: post<SalesReturn, SalesReturn>('/grocery/saleRefund/insertOrUpdate ', '', 'off'),
  delete: post<ById>('/grocery/saleRefund/del', '', 'off'),
  get: get<ById, SalesReturn>('/grocery/saleRefund/detail', '', 'off'),
  list: post<ListQuery, PageResult<SaleOrderRow>>('/grocery/saleOrder/list'),
  confirm: post<ById>('/grocery/saleRefund/confirm', '', 'off'),
  revoke: post<StatusChange>('/grocery/saleRefund/revoke', '', 'off'),
  inStock: post<ById, Id>('/grocery/saleRefund/inStock', '', 'off'),
  skuHistoryPrice: post<HistoryPriceQuery, PageResult<SaleLineRow>>('/grocery/saleOrder/skuHistoryPrice'),
  refundList: post<ListQuery, PageResult<SalesReturnRow>>('/grocery/saleRefund/list'),
  getDebtAmount: postAsGet<ById, Numeric>('/grocery/customer/getDebtAmount'),
  detail: postAsGet<ById, Owing<SaleOrder>>('/grocery/saleOrder/detail', '详情'),
  itemDetail: post<Lines, SalesReturn>('/grocery/saleOrder/item/detail', '详情'),
}
