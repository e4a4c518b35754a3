/** Whose records a list shows, and for whom an editor makes a new one. */
import { shallowReactive } from 'vue'
import { CUSTOMER_PICKER, customerPicker } from '@/common/contracts/partners'
import { session } from '@/common/session'
import type { Id } from '@/common/values'
import { navigateTo, offer, type Query } from '@/platform/navigation'

export type CustomerRef = { customerId: Id; customerName: string }

export const customerIn = ({ customerId = '', customerName = '' }: Query): CustomerRef => ({
  customerId,
  customerName,
})

/** What every new record of a customer starts with. */
export const newOfCustomer = (query: Query) => ({
  id: '',
  companyId: session.companyId,
  ...customerIn(query),
})

/** Gives the function that opens the customer picker. */
export function useCustomerPicker(onPick: (customer: CustomerRef) => unknown) {
  offer(customerPicker, {
    selectCustomer: ({ id, name }) => onPick({ customerId: id, customerName: name }),
  })
  return () => navigateTo(CUSTOMER_PICKER)
}

export type CustomerScope = ReturnType<typeof useCustomerScope>

/** The customer that the query fixes, or else the one that the user picks. */
export function useCustomerScope(query: Query, onChange: (customer?: CustomerRef) => unknown) {
  const fixed = !!query.customerId
  const scope = shallowReactive({
    fixed,
    customer: fixed ? customerIn(query) : undefined,
    pick: useCustomerPicker(change),
    clear: () => change(undefined),
  })

  function change(customer: CustomerRef | undefined): unknown {
    scope.customer = customer
    return onChange(customer)
  }

  return scope
}
