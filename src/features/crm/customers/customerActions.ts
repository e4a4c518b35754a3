/** What can be done with a customer from the lists and from its own page. */
import { $api } from '@/api'
import type { Customer } from '@/api/types/partner'
import { firstAddablePage } from '@/common/documentRouter'
import { succeeded } from '@/common/request'
import { getFunction } from '@/common/rights'
import { session } from '@/common/session'
import { showModal } from '@/platform/dialogs'
import { navigateTo } from '@/platform/navigation'

/** The owner of the customers that no salesman has. */
export const PUBLIC_POOL = '0'

export function toNewOrder({ id, name }: Customer) {
  const path = firstAddablePage('saleModule', 'saleOrder')
  return path && navigateTo(path, { cid: id, cname: name })
}

export const toNewReceipt = (company: Customer) =>
  getFunction('add', 'financeModule', 'receiveOrder') &&
  navigateTo('/sub-finance/financedetail', { company })

/** Asks, then makes the customer the user's own or the pool's. True when that is done. */
export async function transferCustomer({ id }: Customer, move: 'claim' | 'release') {
  const [title, businessId] =
    move === 'claim'
      ? ['确认领取这个客户？', session.companyObj.employeeId]
      : ['确认把这个客户丢入公海？', PUBLIC_POOL]
  if (!(await showModal({ title }))) return false
  return succeeded(await $api.customer.transferCustomer.post({ ids: [id], businessId }))
}
