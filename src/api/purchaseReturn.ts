import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById, Code } from './types/common'
import type { StatusChange } from './types/document'
import type {
  PurchaseReturn,
  PurchaseReturnRow,
  PurchaseReturnTotals,
} from './types/purchase-return'

type Subject = StatusChange & { styleType?: Code }

// prettier-ignore
export const purchaseReturn = {
  insertOrUpdate: post<PurchaseReturn, PurchaseReturn>('/purchaseRefund/insertOrUpdate', '', 'off'),
  delete: post<Subject>('/purchaseRefund/del', '', 'off'),
  get: get<ById, PurchaseReturn>('/purchaseRefund/detail', '', 'off'),
  confirm: post<ById>('/purchaseRefund/confirm', '', 'off'),
  outStock: post<ById>('/purchaseRefund/outStock', '', 'off'),
  revoke: post<Subject>('/purchaseRefund/revoke', '', 'off'),
  refundList: post<ListQuery, PageResult<PurchaseReturnRow>>('/purchaseRefund/list'),
  startDistribution: post<PurchaseReturn & { startDistribution: true }>('/purchaseRefund/startDistribution'),
  revokeDistribution: post<ById>('/purchaseRefund/revokeDistribution'),
  TotalCount: post<ListQuery, PurchaseReturnTotals>('/purchaseRefund/TotalCount'),
}

// The xb edition's returns go through this group too.
// prettier-ignore
export const zdpurchaseReturn = {
  insertOrUpdate: post<PurchaseReturn, PurchaseReturn>('/zdb/purchaseRefund/insertOrUpdate', '', 'off'),
  delete: post<Subject>('/zdb/purchaseRefund/del', '', 'off'),
  get: get<ById, PurchaseReturn>('/zdb/purchaseRefund/detail', '', 'off'),
  confirm: post<ById>('/zdb/purchaseRefund/confirm', '', 'off'),
  revoke: post<Subject>('/zdb/purchaseRefund/revoke', '', 'off'),
  refundList: post<ListQuery, PageResult<PurchaseReturnRow>>('/zdb/purchaseRefund/list'),
}

// prettier-ignore
export const bhpurchaseReturn = {
  insertOrUpdate: post<PurchaseReturn, PurchaseReturn>('/grocery/purchaseRefund/insertOrUpdate', '', 'off'),
  delete: post<Subject>('/grocery/purchaseRefund/del', '', 'off'),
  get: get<ById, PurchaseReturn>('/grocery/purchaseRefund/detail', '', 'off'),
  confirm: post<ById>('/grocery/purchaseRefund/confirm', '', 'off'),
  outStock: post<ById>('/grocery/purchaseRefund/outStock', '', 'off'),
  revoke: post<Subject>('/grocery/purchaseRefund/revoke', '', 'off'),
  refundList: post<ListQuery, PageResult<PurchaseReturnRow>>('/grocery/purchaseRefund/list'),
}
