import { colorField, customerField, periodFields, productField, type ListFilters } from '@/lists'
import { useSellerFields } from '../shared/filters'

/** The filters of the two commission lists. Their days go to the server without a time. */
export function useCommissionFilters(): ListFilters {
  const { employeeField, storeField } = useSellerFields()
  return {
    search: { placeholder: '单号', field: 'orderNo', live: true, omitEmpty: true },
    screen: () => [
      ...periodFields(),
      employeeField(),
      storeField(),
      customerField(),
      productField(),
      colorField(),
    ],
  }
}
