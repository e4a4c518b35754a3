import type { ListQuery, PageResult } from '@/common/request'
import type { Id, Numeric } from '@/common/values'
import { get, post } from './entry'
import type { ById, Code, MasterRecord } from './types/common'
import type { StatusChange } from './types/document'
import type { AccountItem, SettleAccount } from './types/finance'
import type { Receipt, WriteOffLine } from './types/money-document'
import type { Customer } from './types/partner'

// prettier-ignore
export const collection = {
  getCustomer: post<ListQuery, PageResult<Customer>>('read', '/customer/dropdownList', '获取客户'),
  getSettleAccount: post<ListQuery, PageResult<SettleAccount>>('read', '/settleAccount/list', '获取结算账户'),
  getaccountItem: post<ListQuery, PageResult<AccountItem>>('read', '/accountItem/list', '获取账目类型'),
  getemployeeList: post<ListQuery, PageResult<MasterRecord>>('read', '/employee/dropdownList', '获取业务员'),
  quickReceive: post<Receipt>('add', '/finance/quickReceive', '快速收款'),
  getfinancereceive: post<ListQuery, PageResult<Receipt & ById>>('read', '/finance/receive/list', '获取收款记录'),
  getdetail: get<ById, Receipt>('/finance/receive/detail'),
  financeSave: post<Receipt, Receipt>('save', '/finance/receive', '收款记录保存'),
  getstore: post<ListQuery, MasterRecord[]>('read', '/store/dropdownList', '获取门店'),
  revoke: post<StatusChange>('change', '/finance/receive/revoke', '收款撤销接口'),
  orderType: post<{ companyId: Id }, { orderType: Code; name: string }[]>('read', '/finance/receive/orderType'),
  receiveDel: post<ById>('change', '/finance/receive/del', '收款删除接口'),
  getRecvList: post<ListQuery, PageResult<WriteOffLine>>('read', '/finance/receivable/list', '获取待核销列表'),
  getPaybList: post<ListQuery, PageResult<WriteOffLine>>('read', '/finance/payable/list', '获取待核销列表'),
  recTotalCount: post<ListQuery, { receiveAmountSum?: Numeric; discountSum?: Numeric }>('read', '/finance/receive/TotalCount', '合计'),
  payTotalCount: post<ListQuery, { payAmountSum?: Numeric; discountSum?: Numeric }>('read', '/finance/pay/TotalCount', '合计'),
}
