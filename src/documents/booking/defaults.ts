import { watch } from 'vue'
import { $api } from '@/api'
import type { Customer } from '@/api/types/partner'
import { dataOf } from '@/common/request'
import { isOn } from '@/common/values'
import { usePage } from '@/platform/navigation'
import { emptyFields } from '../fields'
import { takeCurrency } from '../header/currency'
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
export function useBookingCurrency(doc: DocumentWith<BookingForm>) {
  // At once, because a stored record is laid over it.
  watch(
    () => doc.showForm,
    ({ moreCurrency }) => {
      if (isOn(moreCurrency)) useCurrencies(doc)
      else Object.assign(doc.form, HOME_CURRENCY)
    },
    { flush: 'sync' },
  )

  return async function takeCurrencyOf({ id }: Customer) {
    if (!isOn(doc.showForm.moreCurrency)) return
    const customer = dataOf($api.customer.detail.get({ id }))
    await takeCurrency(doc, customer, (listed) => (listed ? bookingCurrency(listed) : NO_CURRENCY))
  }
}
