import { $api } from '@/api'
import type { Customer } from '@/api/types/partner'
import type { ProcessingOrder } from '@/api/types/processing'
import { dataOf } from '@/common/request'
import { hasId, sameValue, type Id } from '@/common/values'
import type { DocumentPage } from '@/documents'

/** A newly chosen customer brings its group; a typed one has none. Gives what the field reports to. */
export function useCustomerGroup<Form extends ProcessingOrder>(
  doc: DocumentPage<Form, ProcessingOrder>,
) {
  /** Whose group the order has, or one that was picked in its place. */
  let groupedFor: Id | undefined
  doc.onFill((order) => (groupedFor = order.customerId))

  function setGroup(customer?: Customer) {
    doc.form.customerGroupId = customer?.groupId ?? ''
    doc.form.customerGroupName = customer?.groupName ?? ''
  }

  return async function followCustomer(chosen?: Customer) {
    if (sameValue(chosen?.id, groupedFor)) return
    // At once: should the answer be lost, the order must not keep another customer's group.
    groupedFor = undefined
    setGroup()
    if (!chosen) return
    const customer = await dataOf($api.customer.detail.get({ id: chosen.id }))
    if (!sameValue(chosen.id, doc.form.customerId)) return
    groupedFor = chosen.id
    // One that was picked meanwhile stays.
    if (!hasId(doc.form.customerGroupId)) setGroup(customer)
  }
}
