import { ref, type Ref } from 'vue'
import type { CompanyConfig, ShowStatus } from '@/api/types/companyConfig'
import { useCompanyConfig } from '@/common/companyConfig'
import { rightsOf } from '@/common/rights'

/** What decides the filters and the figures of a sales list. It fills in after the page has opened. */
export interface SalesContext {
  config: Ref<CompanyConfig>
  showForm: Ref<ShowStatus>
  /** Whether the two records above have arrived. */
  configured: Ref<boolean>
  may: (action: string) => boolean
}

export function useSalesContext(group: string, ungated: readonly string[] = []): SalesContext {
  const { configObj, showForm, loaded } = useCompanyConfig(2)
  const configured = ref(false)
  void loaded.then((arrived) => (configured.value = arrived))

  const holds = rightsOf({ module: 'saleModule', group })
  const may = (action: string) => ungated.includes(action) || holds(action)
  return { config: configObj, showForm, configured, may }
}
