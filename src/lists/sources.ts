/** The server lists that fill menus and popup rows. Each is undefined until it has arrived. */
import { shallowRef, watch, type Ref } from 'vue'
import { $api } from '@/api'
import type { CompanyConfig } from '@/api/types/companyConfig'
import { reportError } from '@/common/errors'
import { rowsOf, type ApiResponse, type ListQuery } from '@/common/request'
import { session } from '@/common/session'
import { isBlank, isOn } from '@/common/values'
import { whenIdle } from '@/components/useAfterPaint'
import { choiceMenu, choicesOf, menuIfAny } from './filter/menus'
import type { ListData } from './usePager'

type When = () => unknown

/** Asks once: at once, or as soon as `when` holds. A failure leaves the list undefined. */
export function useSource<Row>(
  request: () => Promise<ApiResponse<ListData<Row>> | undefined>,
  when: When = () => true,
) {
  const rows = shallowRef<Row[]>()
  let asked = false

  watch(
    when,
    async (wanted) => {
      if (!wanted || asked) return
      asked = true
      // The list's own request goes first: only six may travel at once, and sending costs time.
      await new Promise<void>((go) => whenIdle(go))
      rows.value = await rowsOf(request()).catch((error) => void reportError(error))
    },
    { immediate: true },
  )
  return rows
}

const ofCompany = (fields?: ListQuery) => ({ companyId: session.companyId, ...fields })

export const useEmployeeChoices = (fields: ListQuery = { pageSize: 100 }, when?: When) =>
  useSource(() => $api.employee.list.post(ofCompany(fields)), when)

/** Everyone who can be given work, whole. */
export const useStaff = () =>
  useSource(() => $api.employee.list2.post(ofCompany({ pageSize: -1, status: 1, pid: '0' })))

export const useStoreChoices = (fields: ListQuery = { pageSize: 1000 }, when?: When) =>
  useSource(() => $api.store.list.post(ofCompany(fields)), when)

export const useWarehouseChoices = (
  fields: ListQuery = { pageSize: 1000, status: 1, pid: '0' },
  when?: When,
) => useSource(() => $api.warehouse.dropdownList.post(ofCompany(fields)), when)

export const useCategories = (fields: ListQuery = { status: 1 }) =>
  useSource(() => $api.proCategory.fullList.post(ofCompany(fields)))

export const useUnits = (fields: ListQuery = { pageSize: 100 }) =>
  useSource(() => $api.unit.list.post(ofCompany(fields)))

export const usePayTypeChoices = () => useSource(() => $api.dict.payType.get())

export const useProductTypeChoices = (when?: When) =>
  useSource(() => $api.productType.productTypeList.get({ companyId: session.companyId }), when)

/** Dictionary rows are chosen by their `code`: `choicesOf(byCode(payTypes.value))`. */
export const byCode = (entries?: readonly { name: string; code: string | number }[]) =>
  entries?.map(({ name, code }) => ({ name, id: code }))

/** Whether a configuration that has arrived turns salesmen off. */
export const hidesSalesmen = ({ useSalesman }: CompanyConfig) =>
  !isBlank(useSalesman) && !isOn(useSalesman)

/** Whether the configuration has arrived and leaves salesmen on, as one that is silent does. */
export const usesSalesmen = (config: CompanyConfig) =>
  Object.keys(config).length > 0 && !hidesSalesmen(config)

/**
 * The "业务员" menu. It is there from the start, and goes when the company has turned salesmen off
 * or, with `needsEmployees`, has no employee.
 */
export function useSalesmanMenu(config: Ref<CompanyConfig>, { needsEmployees = false } = {}) {
  const employees = useEmployeeChoices(undefined, () => usesSalesmen(config.value))
  return () =>
    !hidesSalesmen(config.value) &&
    !(needsEmployees && employees.value?.length === 0) &&
    choiceMenu('业务员', 'salesman', choicesOf(employees.value))
}

/** The "客户" menu, of the first hundred customers. It goes when the company has none. */
export function useCustomerMenu() {
  const customers = useSource(() => $api.customer.dropdownList.post(ofCompany({ pageSize: 100 })))
  return () => menuIfAny('客户', 'customerId', customers.value)
}

export function useWarehouseMenu() {
  const warehouses = useWarehouseChoices()
  return () => choiceMenu('仓库', 'warehouseId', choicesOf(warehouses.value))
}
