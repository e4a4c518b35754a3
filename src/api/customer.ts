import type { ListQuery, PageResult } from '@/common/request'
import type { Id, Numeric } from '@/common/values'
import { get, post } from './entry'
import type { ById, Code } from './types/common'
import type { Rating } from './types/crm'
import type { Customer, CustomerBody, Partner } from './types/partner'
import type { DebtPage } from './types/statement'

// The debt and prepayment entries serve suppliers too.
// prettier-ignore
export const customer = {
  add: post<CustomerBody, Id>('add', '/customer/add', '', 'off'),
  update: post<CustomerBody>('change', '/customer/update', '', 'off'),
  del: post<ById>('change', '/customer/del', '', 'off'),
  recover: post<ById>('change', '/customer/recover', '恢复已删除的数据', 'off'),
  remove: post<ById>('change', '/customer/remove', '彻底删除', 'off'),
  list: post<ListQuery, PageResult<Customer>>('read', '/customer/list', '', 'off'),
  /** Type 2 asks for the usual suppliers. */
  usualList: get<{ type?: Code } | void, Partner[]>('/customer/usualList', '', 'off'),
  dropdownList: post<ListQuery, PageResult<Customer>>('read', '/customer/dropdownList', '', 'off'),
  recoverList: post<ListQuery, PageResult<Customer>>('read', '/customer/recoverList', '回收站列表', 'off'),
  detail: get<ById, Customer>('/customer/get', '', 'off'),
  listForFinanceReceivable: post<ListQuery, DebtPage>('read', '/customer/listForFinanceReceivable', '客户应收列表'),
  getPreReceiveAmount: get<ById, Numeric>('/customer/getPreReceiveAmount'),
  getPrePayAmount: get<ById, Numeric>('/customer/getPrePayAmount'),
  listForFinancePayable: post<ListQuery, DebtPage>('read', '/customer/listForFinancePayable', '供应商应付列表'),
  getDebtAmount: get<{ id: Id; inAccountTime?: string }, Numeric>('/customer/getDebtAmount'),
  levelHistory: post<ListQuery, PageResult<Rating>>('read', '/customer/levelHistory', '历史评级'),
  transferCustomer: post<{ ids: Id[]; businessId?: Id }>('change', '/customer/transferCustomer', '领取客户'),
  levelData: get<ById, Rating | null>('/customer/partDetail'),
}
