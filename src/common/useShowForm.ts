import { computed } from 'vue'
import { $api } from '@/api'
import { dataOf } from './request'
import { session } from './session'
import { useLoaded } from './useLoaded'

/** The company's show-status flags without its configuration; empty until they have arrived. */
export function useShowForm() {
  const { companyId } = session
  const flags = useLoaded(() => dataOf($api.companyConfig.getShowStatus.get({ companyId })))
  return computed(() => flags.data ?? {})
}
