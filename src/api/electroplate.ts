import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { PurchaseOrder, PurchaseOrderRow } from './types/purchase'
import type { PurchaseReturn, PurchaseReturnRow } from './types/purchase-return'

// prettier-ignore
export const electroplate = {
  insertOrUpdate: post<PurchaseOrder, PurchaseOrder>('save', '/zdb/electroplateOrder/insertOrUpdate', '', 'off'),
  delete: post<ById>('change', '/zdb/electroplateOrder/del', '', 'off'),
  get: get<ById, PurchaseOrder>('/zdb/electroplateOrder/detail', '', 'off'),
  // The server confirms these orders at the purchase order's path.
  confirm: post<ById>('change', '/zdb/purchaseOrder/confirm', '', 'off'),
  revoke: post<ById>('change', '/zdb/electroplateOrder/revoke', '', 'off'),
  list: post<ListQuery, PageResult<PurchaseOrderRow>>('read', '/zdb/electroplateOrder/list'),
}

// prettier-ignore
export const electroplateReturn = {
  insertOrUpdate: post<PurchaseReturn, PurchaseReturn>('save', '/zdb/electroplateRefund/insertOrUpdate', '', 'off'),
  delete: post<ById>('change', '/zdb/electroplateRefund/del', '', 'off'),
  get: get<ById, PurchaseReturn>('/zdb/electroplateRefund/detail', '', 'off'),
  confirm: post<ById>('change', '/zdb/electroplateRefund/confirm', '', 'off'),
  revoke: post<ById>('change', '/zdb/electroplateRefund/revoke', '', 'off'),
  refundList: post<ListQuery, PageResult<PurchaseReturnRow>>('read', '/zdb/electroplateRefund/list'),
}
