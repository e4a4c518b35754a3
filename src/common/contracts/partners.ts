import type { Customer, Supplier } from '@/api/types/partner'
import { defineContract } from '@/platform/navigation'

export const CUSTOMER_PICKER = '/sub-customer/selCustomerList'
export const SUPPLIER_PICKER = '/sub-customer/selSupplierList'

/** The supplier picker answers here too when its opener does not offer `supplierPicker`. */
export const customerPicker = defineContract<{ selectCustomer(customer: Customer): unknown }>(
  'customerPicker',
)

export const supplierPicker = defineContract<{ selectSupplier(supplier: Supplier): unknown }>(
  'supplierPicker',
)
