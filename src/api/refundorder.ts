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

/**
 * A return whose lines carry a `UnitQuantity`. In the zd group the save, `get` and `itemDetail`
 * all use this type, so a document read there can go back to the same group's save without
 * conversion. The other two groups use `SalesReturn` with its default type arguments, so a helper
 * meant for all three has to be generic over the document or accept both types.
 */
type ZdSalesReturn = SalesReturn<SalesReturnLine<UnitQuantity>>
/**
 * A sales order together with its unreceived amount, as `detail` returns it. It is generic because
 * the zd group reads a `ZdSaleOrder` and the others a `SaleOrder`. Picking the field from
 * `SaleOrderRow` keeps its type the same in list and detail, and renaming it there fails to
 * compile here. `getDebtAmount` is a different figure: a single number read from a customer path.
 */
type Owing<Order> = Order & Pick<SaleOrderRow, 'unreceivePrice'>
/**
 * The request of `itemDetail` in all three groups. The ids are those of sales order lines, yet the
 * answer is typed as a return, so chosen order lines come back in the shape the same group's save
 * takes. Several lines go in one request, as in `{ itemIds: [4, 9] }`, whereas `detail` reads a
 * whole order by its id. The type also admits an empty array.
 */
type Lines = { itemIds: Id[] }

// `list` and `detail` read sales orders, not returns. The save path does end in a blank.
// prettier-ignore
export const refundorder = {
  insertOrUpdate: post<SalesReturn, SalesReturn>('save', '/saleRefund/insertOrUpdate ', '', 'off'),
  delete: post<ById>('change', '/saleRefund/del', '', 'off'),
  get: get<ById, SalesReturn>('/saleRefund/detail', '', 'off'),
  list: post<ListQuery, PageResult<SaleOrderRow>>('read', '/saleOrder/list'),
  confirm: post<ById>('change', '/saleRefund/confirm', '', 'off'),
  revoke: post<StatusChange>('change', '/saleRefund/revoke', '', 'off'),
  inStock: post<ById, Id>('add', '/saleRefund/inStock', '', 'off'),
  skuHistoryPrice: post<HistoryPriceQuery, PageResult<SaleLineRow>>('read', '/saleOrder/skuHistoryPrice'),
  refundList: post<ListQuery, PageResult<SalesReturnRow>>('read', '/saleRefund/list'),
  TotalCount: post<ListQuery, SalesReturnTotals>('read', '/saleRefund/TotalCount'),
  getDebtAmount: postAsGet<ById, Numeric>('/customer/getDebtAmount'),
  detail: postAsGet<ById, Owing<SaleOrder>>('/saleOrder/detail', '详情'),
  itemDetail: post<Lines, SalesReturn>('read', '/saleOrder/item/detail', '详情'),
  startTakeDelivery: post<SalesReturn & { startReceiving: true }>('save', '/saleRefund/startTakeDelivery'),
  revokeTakeDelivery: post<ById>('change', '/saleRefund/revokeTakeDelivery'),
}

// The xb edition's returns go through this group too.
// prettier-ignore
export const zdrefundorder = {
  insertOrUpdate: post<ZdSalesReturn, ZdSalesReturn>('save', '/zdb/saleRefund/insertOrUpdate ', '', 'off'),
  delete: post<ById>('change', '/zdb/saleRefund/del', '', 'off'),
  get: get<ById, ZdSalesReturn>('/zdb/saleRefund/detail', '', 'off'),
  list: post<ListQuery, PageResult<SaleOrderRow>>('read', '/zdb/saleOrder/list'),
  confirm: post<ById>('change', '/zdb/saleRefund/confirm', '', 'off'),
  revoke: post<StatusChange>('change', '/zdb/saleRefund/revoke', '', 'off'),
  skuHistoryPrice: post<HistoryPriceQuery, PageResult<SaleLineRow>>('read', '/zdb/saleOrder/skuHistoryPrice'),
  refundList: post<ListQuery, PageResult<SalesReturnRow>>('read', '/zdb/saleRefund/list'),
  getDebtAmount: postAsGet<ById, Numeric>('/zdb/customer/getDebtAmount'),
  detail: postAsGet<ById, Owing<ZdSaleOrder>>('/zdb/saleOrder/detail', '详情'),
  itemDetail: post<Lines, ZdSalesReturn>('read', '/zdb/saleOrder/item/detail', '详情'),
}

// prettier-ignore
export const bhrefundorder = {
  insertOrUpdate: post<SalesReturn, SalesReturn>('save', '/grocery/saleRefund/insertOrUpdate ', '', 'off'),
  delete: post<ById>('change', '/grocery/saleRefund/del', '', 'off'),
  get: get<ById, SalesReturn>('/grocery/saleRefund/detail', '', 'off'),
  list: post<ListQuery, PageResult<SaleOrderRow>>('read', '/grocery/saleOrder/list'),
  confirm: post<ById>('change', '/grocery/saleRefund/confirm', '', 'off'),
  revoke: post<StatusChange>('change', '/grocery/saleRefund/revoke', '', 'off'),
  inStock: post<ById, Id>('add', '/grocery/saleRefund/inStock', '', 'off'),
  skuHistoryPrice: post<HistoryPriceQuery, PageResult<SaleLineRow>>('read', '/grocery/saleOrder/skuHistoryPrice'),
  refundList: post<ListQuery, PageResult<SalesReturnRow>>('read', '/grocery/saleRefund/list'),
  getDebtAmount: postAsGet<ById, Numeric>('/grocery/customer/getDebtAmount'),
  detail: postAsGet<ById, Owing<SaleOrder>>('/grocery/saleOrder/detail', '详情'),
  itemDetail: post<Lines, SalesReturn>('read', '/grocery/saleOrder/item/detail', '详情'),
}
