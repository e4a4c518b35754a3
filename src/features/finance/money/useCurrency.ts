/*
 * Keeps a receipt's currency in step with its customer. The customer's record is read into one
 * shared ref, from which the fixed flag, the unit and the sign are computed. Following a customer
 * also writes to the form, whereas filling in a stored document just reads the record and leaves
 * the stored rate alone.
 */
import { computed, proxyRefs, shallowRef } from 'vue'
import { $api } from '@/api'
import type { Currency, CurrencyFields } from '@/api/types/finance'
import { dataOf } from '@/common/request'
import { signOf } from '@/common/texts'
import { hasId, isOn, sameValue } from '@/common/values'
import { holdSave } from '@/components/typeAhead/pendingWork'
import {
  currencyFields,
  presetFrom,
  takeCurrency,
  useCurrencies,
  type DocumentWith,
} from '@/documents'
import type { MoneyForm } from './form'

/** A receipt's currency, which a customer who trades in one of the company's currencies fixes. */
export function useCurrency(doc: DocumentWith<MoneyForm>) {
  const customer = shallowRef<CurrencyFields>({})
  const isOffered = () => isOn(doc.showForm.moreCurrency)

  async function readCustomer() {
    const id = doc.form.customerId
    // Emptied first, so that the former customer fixes nothing while the request runs. The answer
    // is kept only if the form still names the customer it was asked for.
    customer.value = {}
    const record: CurrencyFields = hasId(id) ? await dataOf($api.customer.detail.get({ id })) : {}
    if (id === doc.form.customerId) customer.value = record
    return record
  }

  async function follow() {
    const record = readCustomer()
    if (isOffered()) await takeCurrency(doc, record)
    else doc.form.exchangeRate = (await record).exchangeRate || 1
  }

  doc.onNew(() => {
    const isDefault = (currency: Currency) => isOn(currency.isDefault)
    if (isOffered()) presetFrom(doc, useCurrencies(doc), currencyFields, isDefault)
    holdSave(follow())
  })
  doc.onFill(readCustomer)

  return proxyRefs({
    fixed: computed(
      () =>
        hasId(customer.value.currencyId) &&
        sameValue(customer.value.currencyId, doc.form.currencyId),
    ),
    /** The name after the amounts, and the sign of the customer's open documents. */
    unit: computed(() => doc.form.currencyName || customer.value.currencyName || '元'),
    sign: computed(() => signOf(customer.value)),
    follow,
  })
}
