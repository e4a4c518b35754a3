/*
 * Supplies the address form with its types, a blank record and its check. The check returns the
 * first problem as a text, or false when there is none.
 */
import type { CustomerAddress } from '@/api/types/crm'
import { groupTypes } from '@/common/groupTypes'
import { rowsOf } from '@/common/request'
import { session } from '@/common/session'
import { useLoaded } from '@/common/useLoaded'
import { requestGroups } from '../shared/sources'

export const useAddressTypes = () =>
  useLoaded(() => rowsOf(requestGroups(groupTypes.address, true)))

export const newAddress = (): CustomerAddress => ({
  companyId: session.companyId,
  groupId: '',
  locationType: '',
  contactName: '',
  contactPhone: '',
  location: '',
  remark: '',
  status: 1,
})

/** The customer is not required, though its row is marked. */
export function addressProblem({ groupId, location }: CustomerAddress) {
  if (!groupId) return '请选择地址类型'
  // Trimmed first, so a location of spaces alone is refused like a missing one.
  return !location?.trim() && '请输入详细地址'
}
