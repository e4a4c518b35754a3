import { $api } from '@/api'
import type { Customer } from '@/api/types/partner'
import type { SalePreOrder } from '@/api/types/pre-order'
import { dataOf } from '@/common/request'
import { hasId, sameValue, type Id, type Numeric } from '@/common/values'
import { follow } from '@/components/typeAhead/settle'
import {
  createHook,
  currencyFields,
  useCustomerCurrency,
  usePartyLink,
  usePickupPersons,
  useTakenCurrency,
  type DocumentWith,
} from '@/documents'
import { reportError } from '@/common/errors'
import { usePage } from '@/platform/navigation'
import type { OrderForm } from './edition'

/** What follows from the order's customer, once the field has written its name and id. */
export function useOrderCustomer(
  doc: DocumentWith<OrderForm>,
  { prices, others }: { prices(): Numeric[]; others(): Numeric[] },
) {
  const { cid, cname = '' } = usePage().query
  const pickup = usePickupPersons(doc)
  const changed = createHook<[customer: Customer | undefined]>()
  const given = createHook<[customer: Customer]>()
  const replaced = createHook()
  const preOrder = usePartyLink(doc, 'customer', ['sourceId', 'sourceNo', 'sourceType'])
  const takeCurrency = useTakenCurrency(doc, others)
  const { takeCurrencyOf, keepCurrencyFor } = useCustomerCurrency(doc, {
    figures: () => [...prices(), ...others()],
    // The same currency keeps the rate that the order was made at.
    currencyOf: (listed) =>
      listed && !sameValue(listed.id, doc.form.currencyId) ? currencyFields(listed) : undefined,
  })
  /** The pre-order whose prices the lines have. */
  let priced: SalePreOrder | undefined
  /** Whose pick-up person, address and signer the form may hold. */
  let owner: Id | undefined
  /** Whose record the form has taken. One who came by the query or with a pre-order gave only a name. */
  let known: Id | undefined

  if (doc.isNew && cid) {
    owner = cid
    Object.assign(doc.form, { customerId: cid, customerName: cname })
    pickup.getAuthManList().catch(reportError)
    // The customer pages give no more than a name; the rest is in the customer's record.
    let record: Customer | undefined
    doc.onOpen(async () => {
      record = (await dataOf($api.customer.detail.get({ id: cid })).catch(reportError)) ?? undefined
    })
    doc.onNew(() => {
      if (record) follow(Promise.all([takeCurrencyOf(record), given.run(record)]))
    })
  }

  /** What belonged to another customer does not stay. */
  function moveTo(customerId: Id | undefined) {
    if (sameValue(customerId, owner)) return pickup.getAuthManList()
    owner = customerId
    void replaced.run()
    return pickup.restart()
  }

  /** The customer's own, but the prices of their pre-order stay in its currency. */
  function currencyIdOf({ id, currencyId }: Customer) {
    return sameValue(priced?.customerId, id) && hasId(priced?.currencyId)
      ? priced.currencyId
      : currencyId
  }

  /** Choosing the same customer again changes nothing, unless a lookup has failed. */
  async function selectCustomer(customer: Customer) {
    if (sameValue(customer.id, known)) return
    known = customer.id
    try {
      await Promise.all([
        takeCurrencyOf({ id: customer.id, currencyId: currencyIdOf(customer) }),
        moveTo(customer.id),
        changed.run(customer),
      ])
    } catch (error) {
      known = undefined
      throw error
    }
  }

  /** The field was left empty or with a new name. The pick-up person stays. */
  function blurCustomer() {
    known = owner = undefined
    void replaced.run()
    return changed.run(undefined)
  }

  /** The lines have become the pre-order's. */
  function linkPrices(preOrder: SalePreOrder) {
    priced = preOrder
    follow(takeCurrency(preOrder))
  }

  /** A linked pre-order brings its customer. */
  function linkCustomer({ customerId, customerName }: SalePreOrder) {
    Object.assign(doc.form, { customerId, customerName })
    preOrder.keep()
    keepCurrencyFor(customerId)
    if (sameValue(customerId, owner)) return
    known = undefined
    moveTo(customerId).catch(reportError)
  }

  doc.onFill(() => (known = owner = doc.form.customerId))

  return {
    pickup,
    preOrder,
    selectCustomer,
    blurCustomer,
    /** Hears the customer that was chosen, or nothing for a typed one. */
    onChange: changed.on,
    /** Hears the record of the customer that the order was opened for. */
    onGiven: given.on,
    linkPrices,
    linkCustomer,
    /** Runs before that, when the customer is another one, and when a pre-order has brought one. */
    onReplace: replaced.on,
  }
}

export type OrderCustomer = ReturnType<typeof useOrderCustomer>
