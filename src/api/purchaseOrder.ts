import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { StatusChange } from './types/document'
import type {
  PurchaseLineRow,
  PurchaseLineTotals,
  PurchaseOrder,
  PurchaseOrderRow,
  PurchaseTotals,
} from './types/purchase'

// prettier-ignore
export const purchaseOrder = {
  insertOrUpdate: post<PurchaseOrder, PurchaseOrder>('/purchaseOrder/insertOrUpdate', '', 'off'),
  update: post<PurchaseOrder, PurchaseOrder>('/purchaseOrder/update', '', 'off'),
  delete: post<ById>('/purchaseOrder/del', '', 'off'),
  get: get<ById, PurchaseOrder>('/purchaseOrder/detail', '', 'off'),
  confirm: post<ById>('/purchaseOrder/confirm', '', 'off'),
  revoke: post<StatusChange, PurchaseOrder>('/purchaseOrder/revoke', '', 'off'),
  inStock: post<ById, Id>('/purchaseOrder/inStock', '', 'off'),
  list: post<ListQuery, PageResult<PurchaseOrderRow>>('/purchaseOrder/list'),
  itemList: post<ListQuery, PageResult<PurchaseLineRow>>('/purchaseOrder/item/list'),
  itemListTotal: post<ListQuery, PurchaseLineTotals>('/purchaseOrder/item/total'),
  TotalCount: post<ListQuery, PurchaseTotals>('/purchaseOrder/TotalCount'),
}

// The xb edition's orders go through this group too.
// prettier-ignore
export const zdpurchaseOrder = {
  insertOrUpdate: post<PurchaseOrder, PurchaseOrder>('/zdb/purchaseOrder/insertOrUpdate', '', 'off'),
  delete: post<ById>('/zdb/purchaseOrder/del', '', 'off'),
  get: get<ById, PurchaseOrder>('/zdb/purchaseOrder/detail', '', 'off'),
  confirm: post<ById>('/zdb/purchaseOrder/confirm', '', 'off'),
  revoke: post<StatusChange, PurchaseOrder>('/zdb/purchaseOrder/revoke', '', 'off'),
  list: post<ListQuery, PageResult<PurchaseOrderRow>>('/zdb/purchaseOrder/list'),
}

// prettier-ignore
export const bhpurchaseOrder = {
  insertOrUpdate: post<PurchaseOrder, PurchaseOrder>('/grocery/purchaseOrder/insertOrUpdate', '', 'off'),
  delete: post<ById>('/grocery/purchaseOrder/del', '', 'off'),
  get: get<ById, PurchaseOrder>('/grocery/purchaseOrder/detail', '', 'off'),
  confirm: post<ById>('/grocery/purchaseOrder/confirm', '', 'off'),
  revoke: post<StatusChange, PurchaseOrder>('/grocery/purchaseOrder/revoke', '', 'off'),
  inStock: post<ById, Id>('/grocery/purchaseOrder/inStock', '', 'off'),
  list: post<ListQuery, PageResult<PurchaseOrderRow>>('/grocery/purchaseOrder/list'),
  itemList: post<ListQuery, PageResult<PurchaseLineRow>>('/grocery/purchaseOrder/item/simpleList'),
  itemTotal: post<ListQuery, PurchaseLineTotals>('/grocery/purchaseOrder/item/total'),
}
