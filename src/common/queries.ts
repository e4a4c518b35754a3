/** How the company's short lists are asked for whole, to fill a picker. */
import { $api } from '@/api'
import { rowsOf } from './request/answers'
import { session } from './session'

export const allEnabled = () => ({ companyId: session.companyId, pageSize: 1000, status: 1 })

export const enabledTopLevel = () => ({ ...allEnabled(), pid: '0' })

export const loadTopWarehouses = () => rowsOf($api.warehouse.dropdownList.post(enabledTopLevel()))
