import type { ListQuery, PageResult } from '@/common/request'
import { post } from './entry'
import type { ById } from './types/common'
import type { PaymentLine, ReceiptLine } from './types/document'
import type { StatementLine, StatementTotals } from './types/statement'

// prettier-ignore
export const finance = {
  listForCustomerAccount: post<ListQuery, PageResult<StatementLine>>('read', '/finance/customerAccount/list', '客户账单列表'),
  customerStatistics: post<ListQuery, StatementTotals>('read', '/finance/customer/statistics', '客户汇总数据'),
  listForSupplierAccount: post<ListQuery, PageResult<StatementLine>>('read', '/finance/supplierAccount/list', '供应商账单列表'),
  supplierStatistics: post<ListQuery, StatementTotals>('read', '/finance/supplier/statistics', '供应商汇总数据'),
  // In these two, `id` is the order's.
  receiveForOrder: post<ReceiptLine & ById>('add', '/finance/receiveForOrder', '订单列表收款'),
  payForOrder: post<PaymentLine & ById>('add', '/finance/payForOrder', '订单列表付款'),
}
