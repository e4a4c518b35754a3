import { $api } from '@/api'
import type { Customer } from '@/api/types/partner'
import type { ProcessingOrder } from '@/api/types/processing'
import { dataOf } from '@/common/request'
import { sameValue } from '@/common/values'

type Grouped = Pick<ProcessingOrder, 'customerId' | 'customerGroupId' | 'customerGroupName'>

/** A chosen customer brings its group; a typed one has none. */
export async function followCustomer(doc: { form: Grouped }, chosen?: Customer) {
  const customer = chosen && (await dataOf($api.customer.detail.get({ id: chosen.id })))
  if (chosen && !sameValue(chosen.id, doc.form.customerId)) return
  doc.form.customerGroupId = customer?.groupId ?? ''
  doc.form.customerGroupName = customer?.groupName ?? ''
}
