import type { Customer } from '@/api/types/partner'
import { sameValue } from '@/common/values'
import {
  createHook,
  currencyFields,
  useCurrencies,
  usePickupPersons,
  type DocumentWith,
} from '@/documents'
import { reportError } from '@/common/errors'
import { usePage } from '@/platform/navigation'
import type { OrderForm } from './edition'

/** What follows from the order's customer, once the field has written its name and id. */
export function useOrderCustomer(doc: DocumentWith<OrderForm>) {
  const { cid, cname = '' } = usePage().query
  const currencies = useCurrencies(doc)
  const pickup = usePickupPersons(doc)
  const changed = createHook<[customer: Customer | undefined]>()

  if (doc.isNew && cid) {
    Object.assign(doc.form, { customerId: cid, customerName: cname })
    pickup.getAuthManList().catch(reportError)
  }

  async function selectCustomer(customer: Customer) {
    const currency = currencies.value.find(({ id }) => sameValue(id, customer.currencyId))
    if (currency) Object.assign(doc.form, currencyFields(currency))
    await Promise.all([pickup.restart(), changed.run(customer)])
  }

  return {
    pickup,
    selectCustomer,
    /** The field was left empty or with a new name. The pick-up person stays. */
    blurCustomer: () => changed.run(undefined),
    /** Hears the customer that was chosen, or nothing for a typed one. */
    onChange: changed.on,
  }
}

export type OrderCustomer = ReturnType<typeof useOrderCustomer>
