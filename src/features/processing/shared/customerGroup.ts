import { $api } from '@/api'
import type { Customer } from '@/api/types/partner'
import type { ProcessingOrder } from '@/api/types/processing'
import { dataOf } from '@/common/request'
import { sameValue, type Id } from '@/common/values'
import type { DocumentPage } from '@/documents'

/** A newly chosen customer brings its group; a typed one has none. Gives what the field reports to. */
export function useCustomerGroup<Form extends ProcessingOrder>(
  doc: DocumentPage<Form, ProcessingOrder>,
) {
  /** Whose group the order has, or one that was picked in its place. */
  let groupedFor: Id | undefined
  doc.onFill((order) => (groupedFor = order.customerId))

  return async function followCustomer(chosen?: Customer) {
    if (sameValue(chosen?.id, groupedFor)) return
    const customer = chosen && (await dataOf($api.customer.detail.get({ id: chosen.id })))
    if (chosen && !sameValue(chosen.id, doc.form.customerId)) return
    groupedFor = chosen?.id
    doc.form.customerGroupId = customer?.groupId ?? ''
    doc.form.customerGroupName = customer?.groupName ?? ''
  }
}
