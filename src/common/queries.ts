/** What lists and documents alike ask the server to fill their pickers. */
import { $api } from '@/api'
import { dataOf, rowsOf } from './request/answers'
import { session } from './session'
import { hasId, type Id } from './values'

export const allEnabled = () => ({ companyId: session.companyId, pageSize: 1000, status: 1 })

export const enabledTopLevel = () => ({ ...allEnabled(), pid: '0' })

export const loadTopWarehouses = () => rowsOf($api.warehouse.dropdownList.post(enabledTopLevel()))

/** The settlement account that a pay type posts to, if it names one. */
export async function accountOfPayType(id: Id) {
  const type = await dataOf($api.payType.detail.get({ id }))
  if (!hasId(type?.settleAccountId)) return undefined
  return { settleId: type.settleAccountId, settleName: type.settleAccountName }
}
