import { proxyRefs, shallowRef } from 'vue'
import { $api } from '@/api'
import type { Declaration } from '@/api/types/declaration'
import type { PickupPerson } from '@/api/types/partner'
import { createTurns } from '@/common/async'
import { reportError } from '@/common/errors'
import { rowsOf } from '@/common/request'
import { hasId } from '@/common/values'
import type { DocumentPage } from '@/documents'

/** The merchants who may collect the goods of the declaration's customer (授权提货商). */
export function useMerchants(doc: DocumentPage<Declaration>) {
  const authManList = shallowRef<PickupPerson[]>([])
  const turns = createTurns()
  /** Unknown after a failure, so that choosing the customer again asks again. */
  let listedFor: string | undefined = ''

  function choose(merchant?: PickupPerson) {
    doc.form.authMerchantId = merchant?.id ?? ''
    doc.form.authMerchantName = merchant?.name ?? ''
  }

  async function followCustomer(choosesFirst: boolean) {
    const { customerId } = doc.form
    const wanted = hasId(customerId) ? String(customerId) : ''
    if (wanted === listedFor) return
    listedFor = wanted
    const isLatest = turns.take()
    const query = { pageSize: 1000, customerId, status: 1 }
    let merchants: PickupPerson[] = []
    try {
      if (wanted) merchants = await rowsOf($api.declaration.remote('authMerchantList', query))
    } catch (error) {
      reportError(error)
      if (isLatest()) listedFor = undefined
      // Only a stored merchant stays: that of another customer must not collect the goods.
      if (!choosesFirst) return
    }
    if (!isLatest()) return
    authManList.value = merchants
    if (choosesFirst || merchants.length === 0) choose(merchants[0])
  }

  // A customer who came with the page's query or with the record gets no merchant chosen.
  followCustomer(false).catch(reportError)
  doc.onFill(() => followCustomer(false))

  return proxyRefs({
    authManList,
    clear: () => choose(),
    /** The user has picked or typed a customer. */
    changeCustomer: () => followCustomer(true),
  })
}
