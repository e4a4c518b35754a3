/*
 * Loads the pickup persons of the form's customer when a record is filled in or another customer
 * is chosen, and completes the chosen person's name from them. Overlapping requests share one
 * series of turns, so just the latest may write.
 */
import { proxyRefs, shallowRef } from 'vue'
import { $api } from '@/api'
import type { PickupPerson } from '@/api/types/partner'
import { createTurns } from '@/common/async'
import { rowsOf } from '@/common/request'
import { session } from '@/common/session'
import { hasId, sameValue, type Id } from '@/common/values'
import type { DocumentWith } from '../lifecycle/types'

/** Those who may collect the goods of the form's customer (提货人). */
export function usePickupPersons(
  doc: DocumentWith<{ customerId?: Id; authMerchantId?: Id; authMerchantName?: string }>,
) {
  const authManList = shallowRef<PickupPerson[]>([])
  const turns = createTurns()

  async function getAuthManList() {
    // Taken before the customer is checked, so that emptying the customer also outdates a request
    // still under way.
    const isLatest = turns.take()
    const { customerId } = doc.form
    if (!hasId(customerId)) return
    const query = { companyId: session.companyId, customerId, pageSize: 1000 }
    const persons = await rowsOf($api.customerAuth.list.post(query))
    if (!isLatest() || persons.length === 0) return

    authManList.value = persons
    const named = persons.find(({ id }) => sameValue(id, doc.form.authMerchantId))
    // Fills in a missing name; one that the form already holds stays.
    if (named) doc.form.authMerchantName ||= named.name
  }

  const clear = () => void Object.assign(doc.form, { authMerchantId: '', authMerchantName: '' })

  /** After another customer was chosen. */
  function restart() {
    // The former customer's person and list go first, since an empty answer changes nothing.
    clear()
    authManList.value = []
    return getAuthManList()
  }

  doc.onFill(getAuthManList)
  return proxyRefs({ authManList, getAuthManList, clear, restart })
}
