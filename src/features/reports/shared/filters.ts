/** The menus and popup rows that several reports offer. */
import type { Ref } from 'vue'
import type { Named } from '@/api/types/common'
import { useCompanyConfig } from '@/common/companyConfig'
import type { ListQuery } from '@/common/request'
import { isOn } from '@/common/values'
import {
  choiceField,
  choiceMenu,
  choicesOf,
  monthToDate,
  periodFields,
  useEmployeeChoices,
  useSalesmanMenu,
  useStoreChoices,
} from '@/lists'
import type { Query } from '@/platform/navigation'

export const NO_PERIOD = { startTime: '', endTime: '' }

/** The opener's days, and the month to date where it gives none. */
export function openerPeriodFields({ startTime, endTime }: Query = {}) {
  const [firstDay, today] = monthToDate()
  return periodFields([startTime || firstDay, endTime || today])
}

/** A popup's choice among server records. Until they have come it offers nothing. */
export const recordField = (name: string, field: string, records: Named[] | undefined) =>
  choiceField(name, field, records ? choicesOf(records, '全部') : [])

/** The "业务员" and "门店" rows of the profit and commission popups. */
export function useSellerFields() {
  const stores = useStoreChoices({ pageSize: 1000, pid: '0' })
  const employees = useEmployeeChoices({ pageSize: 1000 })
  return {
    employeeField: () => recordField('业务员', 'employeeId', employees.value),
    storeField: () => recordField('门店', 'storeId', stores.value),
  }
}

const hasArrived = (record: Ref<object>) => Object.keys(record.value).length > 0

/** The "业务员" and "门店" menus. Each goes when the sales configuration turns its subject off. */
export function useSellerMenus(storeQuery?: ListQuery) {
  const { configObj, showForm } = useCompanyConfig(2)
  const usesStores = () => isOn(showForm.value.isUseStore)
  const stores = useStoreChoices(storeQuery, usesStores)
  return {
    stores,
    salesmanMenu: useSalesmanMenu(configObj),
    storeMenu: () =>
      (usesStores() || !(hasArrived(configObj) || hasArrived(showForm))) &&
      choiceMenu('门店', 'storeId', choicesOf(stores.value)),
  }
}
