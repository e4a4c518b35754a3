import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { SaleComplaint, SaleComplaintBody } from './types/sales-return'

// prettier-ignore
export const saleComplaint = {
  insertOrUpdate: post<SaleComplaintBody, SaleComplaint>('/saleComplaint/insertOrUpdate', '', 'on'),
  detail: get<ById, SaleComplaint>('/saleComplaint/detail', '', 'off'),
  del: post<ById>('/saleComplaint/del', '', 'on'),
  revoke: post<ById>('/saleComplaint/revoke', '', 'on'),
  toPurchaseComplaint: post<object>('/saleComplaint/toPurchaseComplaint', '', 'on'),
  toSaleRefund: post<object>('/saleComplaint/toSaleRefund', '', 'on'),
  list: post<ListQuery, PageResult<SaleComplaint & ById>>('/saleComplaint/list', '', 'off'),
}
