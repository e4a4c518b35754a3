import { watch } from 'vue'
import type { Customer } from '@/api/types/partner'
import { isOn, sameValue, type Id } from '@/common/values'
import { usePage } from '@/platform/navigation'
import { emptyFields } from '../fields'
import { loggedInSalesman, presetStore } from '../header/defaults'
import { presetFrom, useCurrencies } from '../header/references'
import type { DocumentWith } from '../lifecycle/types'
import { bookingCurrency, type BookingForm } from './form'

const HOME_CURRENCY = { currencyName: '人民币', currencySign: '￥' }
const NO_CURRENCY = emptyFields(['currencyId', 'currencyName', 'currencySign'])

/** A new booking is the logged-in employee's, for the customer that the page's query may name. */
export function presetParties(doc: DocumentWith<BookingForm>) {
  const { cid, cname = '' } = usePage().query
  if (!doc.isNew) return
  Object.assign(doc.form, loggedInSalesman(), cid && { customerId: cid, customerName: cname })
}

/** The first store and the first currency, where the company uses several. */
export function presetStoreAndCurrency(doc: DocumentWith<BookingForm>) {
  doc.onNew(() => {
    if (isOn(doc.showForm.isUseStore)) presetStore(doc)
    // The first of the list, whichever is marked as the default.
    if (isOn(doc.showForm.moreCurrency)) presetFrom(doc, useCurrencies(doc), bookingCurrency)
  })
}

/** A company of one currency books in yuan. Gives the function that takes a customer's currency. */
export function useCustomerCurrency(doc: DocumentWith<BookingForm>) {
  // At once, because a stored record is laid over it.
  watch(
    () => doc.showForm,
    ({ moreCurrency }) => {
      if (isOn(moreCurrency)) useCurrencies(doc)
      else Object.assign(doc.form, HOME_CURRENCY)
    },
    { flush: 'sync' },
  )

  /** Choosing the same customer again does not undo a choice of another currency. */
  let known: Id | undefined
  doc.onFill(() => (known = doc.form.customerId))

  return async function takeCurrencyOf(customer: Customer) {
    if (!isOn(doc.showForm.moreCurrency) || sameValue(customer.id, known)) return
    const currencies = await useCurrencies.arrived(doc)
    // Meanwhile another customer may have been chosen.
    if (currencies.length === 0 || !sameValue(customer.id, doc.form.customerId)) return
    known = customer.id
    const currency = currencies.find(({ id }) => sameValue(id, customer.currencyId))
    Object.assign(doc.form, currency ? bookingCurrency(currency) : NO_CURRENCY)
  }
}
