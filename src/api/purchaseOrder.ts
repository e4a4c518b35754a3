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
  insertOrUpdate: post<PurchaseOrder, PurchaseOrder>('save', '/purchaseOrder/insertOrUpdate', '', 'off'),
  update: post<PurchaseOrder, PurchaseOrder>('change', '/purchaseOrder/update', '', 'off'),
  delete: post<ById>('change', '/purchaseOrder/del', '', 'off'),
  get: get<ById, PurchaseOrder>('/purchaseOrder/detail', '', 'off'),
  confirm: post<ById>('change', '/purchaseOrder/confirm', '', 'off'),
  revoke: post<StatusChange, PurchaseOrder>('change', '/purchaseOrder/revoke', '', 'off'),
  inStock: post<ById, Id>('add', '/purchaseOrder/inStock', '', 'off'),
  list: post<ListQuery, PageResult<PurchaseOrderRow>>('read', '/purchaseOrder/list'),
  itemList: post<ListQuery, PageResult<PurchaseLineRow>>('read', '/purchaseOrder/item/list'),
  itemListTotal: post<ListQuery, PurchaseLineTotals>('read', '/purchaseOrder/item/total'),
  TotalCount: post<ListQuery, PurchaseTotals>('read', '/purchaseOrder/TotalCount'),
}

// The xb edition's orders go through this group too.
// prettier-ignore
export const zdpurchaseOrder = {
  insertOrUpdate: post<PurchaseOrder, PurchaseOrder>('save', '/zdb/purchaseOrder/insertOrUpdate', '', 'off'),
  delete: post<ById>('change', '/zdb/purchaseOrder/del', '', 'off'),
  get: get<ById, PurchaseOrder>('/zdb/purchaseOrder/detail', '', 'off'),
  confirm: post<ById>('change', '/zdb/purchaseOrder/confirm', '', 'off'),
  revoke: post<StatusChange, PurchaseOrder>('change', '/zdb/purchaseOrder/revoke', '', 'off'),
  list: post<ListQuery, PageResult<PurchaseOrderRow>>('read', '/zdb/purchaseOrder/list'),
}

// prettier-ignore
export const bhpurchaseOrder = {
  insertOrUpdate: post<PurchaseOrder, PurchaseOrder>('save', '/grocery/purchaseOrder/insertOrUpdate', '', 'off'),
  delete: post<ById>('change', '/grocery/purchaseOrder/del', '', 'off'),
  get: get<ById, PurchaseOrder>('/grocery/purchaseOrder/detail', '', 'off'),
  confirm: post<ById>('change', '/grocery/purchaseOrder/confirm', '', 'off'),
  revoke: post<StatusChange, PurchaseOrder>('change', '/grocery/purchaseOrder/revoke', '', 'off'),
  inStock: post<ById, Id>('add', '/grocery/purchaseOrder/inStock', '', 'off'),
  list: post<ListQuery, PageResult<PurchaseOrderRow>>('read', '/grocery/purchaseOrder/list'),
  itemList: post<ListQuery, PageResult<PurchaseLineRow>>('read', '/grocery/purchaseOrder/item/simpleList'),
  itemTotal: post<ListQuery, PurchaseLineTotals>('read', '/grocery/purchaseOrder/item/total'),
}
