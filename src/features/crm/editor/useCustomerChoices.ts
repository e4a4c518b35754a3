/*
 * Puts the separate lists behind the pickers into one object, through `proxyRefs`, so that refs
 * among them read as plain values.
 */
import { proxyRefs } from 'vue'
import { $api } from '@/api'
import { groupTypes } from '@/common/groupTypes'
import { useSource, useStoreChoices } from '@/lists'
import { useCrmStaff, useLevels, whole } from '../shared/sources'

/**
 * The type goes out as text, and `whole` adds the company and a page size of 1000.
 */
const useGroups = (type: number) =>
  useSource(() => $api.customGroup.list.post(whole({ type: String(type) })))

export type CustomerChoices = ReturnType<typeof useCustomerChoices>

/** What the customer editor's pickers offer, asked for beside the record. */
export const useCustomerChoices = () =>
  proxyRefs({
    staff: useCrmStaff(),
    groups: useGroups(groupTypes.customer),
    sources: useGroups(groupTypes.customerSource),
    levels: useLevels(),
    stores: useStoreChoices(whole({ status: 1 })),
    paymentTerms: useSource(() => $api.dict.paymentTerm.get()),
    currencies: useSource(() => $api.currency.list.post(whole({ status: 1 }))),
  })
