/*
 * Typed calls for purchase returns, in three groups that share their document, row and request
 * types and differ in path prefix: none, /zdb or /grocery. The groups are not interchangeable,
 * though. `outStock` is absent from the zd group, and the distribution calls and `TotalCount`
 * exist only in the unprefixed one, so code that picks a group at run time must check for these
 * first.
 */
import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById, Code } from './types/common'
import type { StatusChange } from './types/document'
import type {
  PurchaseReturn,
  PurchaseReturnRow,
  PurchaseReturnTotals,
} from './types/purchase-return'

/**
 * What `delete` and `revoke` send in all three groups; `confirm` and `outStock` take only `ById`.
 * As `styleType` is optional, a plain `StatusChange` still fits, and the compiler will not point
 * out a caller that leaves it off.
 */
type Subject = StatusChange & { styleType?: Code }

// prettier-ignore
export const purchaseReturn = {
  insertOrUpdate: post<PurchaseReturn, PurchaseReturn>('save', '/purchaseRefund/insertOrUpdate', '', 'off'),
  delete: post<Subject>('change', '/purchaseRefund/del', '', 'off'),
  get: get<ById, PurchaseReturn>('/purchaseRefund/detail', '', 'off'),
  confirm: post<ById>('change', '/purchaseRefund/confirm', '', 'off'),
  outStock: post<ById>('add', '/purchaseRefund/outStock', '', 'off'),
  revoke: post<Subject>('change', '/purchaseRefund/revoke', '', 'off'),
  refundList: post<ListQuery, PageResult<PurchaseReturnRow>>('read', '/purchaseRefund/list'),
  startDistribution: post<PurchaseReturn & { startDistribution: true }>('save', '/purchaseRefund/startDistribution'),
  revokeDistribution: post<ById>('change', '/purchaseRefund/revokeDistribution'),
  TotalCount: post<ListQuery, PurchaseReturnTotals>('read', '/purchaseRefund/TotalCount'),
}

// The xb edition's returns go through this group too.
// prettier-ignore
export const zdpurchaseReturn = {
  insertOrUpdate: post<PurchaseReturn, PurchaseReturn>('save', '/zdb/purchaseRefund/insertOrUpdate', '', 'off'),
  delete: post<Subject>('change', '/zdb/purchaseRefund/del', '', 'off'),
  get: get<ById, PurchaseReturn>('/zdb/purchaseRefund/detail', '', 'off'),
  confirm: post<ById>('change', '/zdb/purchaseRefund/confirm', '', 'off'),
  revoke: post<Subject>('change', '/zdb/purchaseRefund/revoke', '', 'off'),
  refundList: post<ListQuery, PageResult<PurchaseReturnRow>>('read', '/zdb/purchaseRefund/list'),
}

// prettier-ignore
export const bhpurchaseReturn = {
  insertOrUpdate: post<PurchaseReturn, PurchaseReturn>('save', '/grocery/purchaseRefund/insertOrUpdate', '', 'off'),
  delete: post<Subject>('change', '/grocery/purchaseRefund/del', '', 'off'),
  get: get<ById, PurchaseReturn>('/grocery/purchaseRefund/detail', '', 'off'),
  confirm: post<ById>('change', '/grocery/purchaseRefund/confirm', '', 'off'),
  outStock: post<ById>('add', '/grocery/purchaseRefund/outStock', '', 'off'),
  revoke: post<Subject>('change', '/grocery/purchaseRefund/revoke', '', 'off'),
  refundList: post<ListQuery, PageResult<PurchaseReturnRow>>('read', '/grocery/purchaseRefund/list'),
}
