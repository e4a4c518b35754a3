/*
 * Lets a page have a customer or supplier chosen, and opens the management of their groups. The
 * opener offers the contract and goes to the matching picker path; the picker hands the chosen
 * record back through the contract's method. Group rights travel in the query as triples that
 * differ only in their action.
 */
import type { Customer, Supplier } from '@/api/types/partner'
import type { Rights } from '@/common/rights'
import { defineContract, navigateTo } from '@/platform/navigation'

export const CUSTOMER_PICKER = '/sub-customer/selCustomerList'
export const SUPPLIER_PICKER = '/sub-customer/selSupplierList'

export const customerPicker = defineContract<{ selectCustomer(customer: Customer): unknown }>(
  'customerPicker',
)

export const supplierPicker = defineContract<{ selectSupplier(supplier: Supplier): unknown }>(
  'supplierPicker',
)

/** Opens the groups of a type, whose owner's module and group hold the rights to them. */
export const openGroups = (type: string | number, { module, group }: Rights) =>
  navigateTo('/sub-customer/groupManage', {
    type,
    funcAdd: ['addGroup', module, group],
    funcEdit: ['editGroup', module, group],
    funcDel: ['delGroup', module, group],
  })
