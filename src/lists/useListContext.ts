import { ref, type Ref } from 'vue'
import type { CompanyConfig, ModuleType, ShowStatus } from '@/api/types/companyConfig'
import { useCompanyConfig } from '@/common/companyConfig'
import { rightsOf, type Rights } from '@/common/rights'

/** What decides the filters and the figures of a record list. It fills in after the page has opened. */
export interface ListContext {
  config: Ref<CompanyConfig>
  showForm: Ref<ShowStatus>
  /** Whether the two records above have arrived. */
  configured: Ref<boolean>
  may: (action: string) => boolean
}

/** `ungated` are the actions that the list offers whatever the user's rights. */
export function useListContext(
  moduleType: ModuleType | undefined,
  rights: Rights,
  ungated: readonly string[] = [],
): ListContext {
  const { configObj, showForm, loaded } = useCompanyConfig(moduleType)
  const configured = ref(false)
  void loaded.then((arrived) => (configured.value = arrived))

  const holds = rightsOf(rights)
  const may = (action: string) => ungated.includes(action) || holds(action)
  return { config: configObj, showForm, configured, may }
}
