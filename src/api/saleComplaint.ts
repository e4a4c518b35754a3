import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { SaleComplaint, SaleComplaintBody } from './types/sales-return'

// prettier-ignore
export const saleComplaint = {
  insertOrUpdate: post<SaleComplaintBody, SaleComplaint>('save', '/saleComplaint/insertOrUpdate', '', 'on'),
  detail: get<ById, SaleComplaint>('/saleComplaint/detail', '', 'off'),
  del: post<ById>('change', '/saleComplaint/del', '', 'on'),
  revoke: post<ById>('change', '/saleComplaint/revoke', '', 'on'),
  toPurchaseComplaint: post<object>('add', '/saleComplaint/toPurchaseComplaint', '', 'on'),
  toSaleRefund: post<object>('add', '/saleComplaint/toSaleRefund', '', 'on'),
  list: post<ListQuery, PageResult<SaleComplaint & ById>>('read', '/saleComplaint/list', '', 'off'),
}
