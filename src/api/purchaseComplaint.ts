import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { PurchaseComplaint } from './types/complaint'

// prettier-ignore
export const purchaseComplaint = {
  insertOrUpdate: post<PurchaseComplaint & { items: [] }, PurchaseComplaint>('save', '/purchaseComplaint/insertOrUpdate', '', 'on'),
  detail: get<ById, PurchaseComplaint>('/purchaseComplaint/detail', '', 'off'),
  del: post<ById>('change', '/purchaseComplaint/del', '', 'on'),
  revoke: post<ById>('change', '/purchaseComplaint/revoke', '', 'on'),
  toPurchaseRefund: post<object>('add', '/purchaseComplaint/toPurchaseRefund', '', 'on'),
  list: post<ListQuery, PageResult<PurchaseComplaint & ById>>('read', '/purchaseComplaint/list', '', 'off'),
}
