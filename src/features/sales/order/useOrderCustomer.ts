import type { Customer } from '@/api/types/partner'
import type { SalePreOrder } from '@/api/types/pre-order'
import { sameValue, type Id } from '@/common/values'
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
  const replaced = createHook()
  /** Whose record the form has taken. One who came by the query or with a pre-order gave only a name. */
  let known: Id | undefined

  if (doc.isNew && cid) {
    Object.assign(doc.form, { customerId: cid, customerName: cname })
    pickup.getAuthManList().catch(reportError)
  }

  /** Choosing the same customer again changes nothing, unless a lookup has failed. */
  async function selectCustomer(customer: Customer) {
    if (sameValue(customer.id, known)) return
    known = customer.id
    const currency = currencies.value.find(({ id }) => sameValue(id, customer.currencyId))
    if (currency) Object.assign(doc.form, currencyFields(currency))
    try {
      await Promise.all([pickup.restart(), changed.run(customer)])
    } catch (error) {
      known = undefined
      throw error
    }
  }

  /** The field was left empty or with a new name. The pick-up person stays. */
  function blurCustomer() {
    known = undefined
    return changed.run(undefined)
  }

  /** A linked pre-order brings its customer. What belonged to another one before does not stay. */
  function linkCustomer({ customerId, customerName }: SalePreOrder) {
    const isOther = !sameValue(customerId, doc.form.customerId)
    Object.assign(doc.form, { customerId, customerName })
    if (!isOther) return
    known = undefined
    pickup.restart().catch(reportError)
    void replaced.run()
  }

  doc.onFill(() => (known = doc.form.customerId))

  return {
    pickup,
    selectCustomer,
    blurCustomer,
    /** Hears the customer that was chosen, or nothing for a typed one. */
    onChange: changed.on,
    linkCustomer,
    /** Runs when a pre-order has brought another customer. */
    onReplace: replaced.on,
  }
}

export type OrderCustomer = ReturnType<typeof useOrderCustomer>
