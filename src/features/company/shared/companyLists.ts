/** The lists that employees and stores choose from. */
import { $api } from '@/api'
import { useCompanyList } from '@/lists/employees'
import { $store } from '@/store'

export { useRoleList, useStoreList } from '@/lists/employees'

export const useWarehouseList = () =>
  useCompanyList($api.warehouse.dropdownList, { type: 0, status: 1 }, $store.setWarehouses)

/**
 * Asks for up to 1000 enabled templates in a single page.
 */
export const useTemplateList = () =>
  useCompanyList($api.template.list, { pageSize: 1000, status: 1 })

/**
 * Two records named 甲 and 乙 give 甲、乙; a null, missing or empty list gives an empty string.
 */
export const namesOf = (records?: { name: string }[] | null) =>
  records?.map(({ name }) => name).join('、') ?? ''
