import { computed, shallowRef } from 'vue'
import { companyConfig } from '@/api/companyConfig'
import type { CompanyConfig, ModuleType, ShowStatus } from '@/api/types/companyConfig'
import { reportError } from './errors'
import { dataOf, isOk } from './request'
import { session } from './session'
import { useLoaded } from './useLoaded'
import { isOn } from './values'

let configObj: CompanyConfig = {}
let showForm: ShowStatus = {}

/** Asks the server every time. An answer without a code leaves the last record received in force. */
async function getConfigInfo(moduleType: ModuleType = 1) {
  const { companyId } = session
  const [detail, status] = await Promise.all([
    companyConfig.getDetail.get({ companyId, moduleType }),
    companyConfig.getShowStatus.get({ companyId }),
  ])
  if (isOk(detail)) configObj = detail.data ?? {}
  if (isOk(status)) showForm = status.data ?? {}
  return { configObj, showForm }
}

export const $cConfig = { getConfigInfo }

/** A page's own copy of the two records: empty until loaded, and for good when the load fails. */
export function useCompanyConfig(moduleType: ModuleType = 1) {
  const records = { configObj: shallowRef<CompanyConfig>({}), showForm: shallowRef<ShowStatus>({}) }

  /** Resolves to whether the records arrived. */
  const loaded = getConfigInfo(moduleType).then(
    (answer) => {
      records.configObj.value = answer.configObj
      records.showForm.value = answer.showForm
      return true
    },
    (error) => {
      reportError(error)
      return false
    },
  )
  return { ...records, loaded }
}

/** The configuration without the show-status flags. */
export const loadConfig = (moduleType: ModuleType) =>
  dataOf(companyConfig.getDetail.get({ companyId: session.companyId, moduleType }))

/** The show-status flags without the configuration. */
export const loadShowForm = async (): Promise<ShowStatus> =>
  (await dataOf(companyConfig.getShowStatus.get({ companyId: session.companyId }))) ?? {}

/** A page's own copy of those flags; empty until they have arrived. */
export function useShowForm() {
  const flags = useLoaded(loadShowForm)
  return computed(() => flags.data ?? {})
}

/** Some companies hand out a document only once it is confirmed. */
export const allowsPrinting = ({ printAfterConfirm }: CompanyConfig, confirmed: boolean) =>
  confirmed || !isOn(printAfterConfirm)

export const showsColor = ({ specColor }: CompanyConfig) => [3, 4].includes(Number(specColor))

export const showsSpec = ({ specColor }: CompanyConfig) => [2, 4].includes(Number(specColor))
