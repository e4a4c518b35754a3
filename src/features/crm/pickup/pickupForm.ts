/*
 * Makes, reads and checks a pickup person, and shapes what is sent.
 */
import type { PickupPerson } from '@/api/types/partner'
import { session } from '@/common/session'
import type { Query } from '@/platform/navigation'
import { newOfCustomer } from '../shared/customerScope'
import { mobileProblem, statusOf } from '../shared/values'

export const newPickupPerson = (query: Query): PickupPerson => ({
  ...newOfCustomer(query),
  name: '',
  contactId: '',
  contactName: '',
  contactPhone: '',
  maxOrderQuantity: '',
  maxOrderAmount: '',
  authProducts: [],
  remark: '',
  status: 1,
  creatorName: session.companyObj.employeeName,
})

/**
 * False means no problem. An empty phone passes, because only a filled one is checked for its
 * format.
 */
export function pickupProblem({ name, customerId, contactPhone }: PickupPerson) {
  if (!name) return '请填写姓名'
  if (!customerId) return '请选择客户'
  return mobileProblem(contactPhone)
}

export const readPickupPerson = (person: PickupPerson): PickupPerson => ({
  ...person,
  status: statusOf(person),
})

/**
 * The attachment id goes out only together with its picture: once `authUrl` is empty, both are
 * sent as empty text.
 */
export const pickupBody = (person: PickupPerson): PickupPerson => ({
  ...person,
  authUrl: person.authUrl || '',
  authAttachId: (person.authUrl && person.authAttachId) || '',
})
