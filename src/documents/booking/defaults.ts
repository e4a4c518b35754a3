import { watch } from 'vue'
import type { Customer } from '@/api/types/partner'
import { isOn } from '@/common/values'
import { usePage } from '@/platform/navigation'
import type { AnyLine } from '../cards/useLines'
import { emptyFields } from '../fields'
import { moneyIn, useCustomerCurrency } from '../header/customerCurrency'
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
export function useBookingCurrency(doc: DocumentWith<BookingForm>, lines: () => AnyLine[]) {
  // At once, because a stored record is laid over it.
  watch(
    () => doc.showForm,
    ({ moreCurrency }) => {
      if (isOn(moreCurrency)) useCurrencies(doc)
      else Object.assign(doc.form, HOME_CURRENCY)
    },
    { flush: 'sync' },
  )

  const { takeCurrencyOf } = useCustomerCurrency<Customer>(doc, {
    figures: () => moneyIn(lines(), doc.form.receives),
    currencyOf: (listed) => (listed ? bookingCurrency(listed) : NO_CURRENCY),
  })
  return async (customer: Customer) => {
    if (isOn(doc.showForm.moreCurrency)) await takeCurrencyOf(customer)
  }
}
