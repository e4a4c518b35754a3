import { computed, proxyRefs, ref, shallowRef, watch } from 'vue'
import { $api } from '@/api'
import type { Currency, CurrencyFields } from '@/api/types/finance'
import { toNumber } from '@/common/decimal'
import { reportError } from '@/common/errors'
import { allEnabled } from '@/common/queries'
import { dataOf, rowsOf } from '@/common/request'
import { signOf } from '@/common/texts'
import { hasId, isOn, sameValue } from '@/common/values'
import { currencyFields, type DocumentWith } from '@/documents'
import type { MoneyForm } from './form'

/** A receipt's currency, which a customer who trades in one of the company's currencies fixes. */
export function useCurrency(doc: DocumentWith<MoneyForm>) {
  const options = shallowRef<Currency[]>([])
  const customer = shallowRef<CurrencyFields>({})
  const fixed = ref(false)
  const offered = computed(() => isOn(doc.showForm.moreCurrency))

  function choose(currency: Currency) {
    Object.assign(doc.form, currencyFields(currency), { currencyAlias: currency.alias })
  }

  function chooseDefault() {
    const currency = options.value.find(({ isDefault }) => isOn(isDefault))
    if (currency) choose(currency)
  }

  /** A rate is only ever saved with the currency that it belongs to. */
  function follow(chosen: CurrencyFields = {}) {
    const own = options.value.find(({ id }) => sameValue(id, chosen.currencyId))
    // The picker page writes 1 for a customer who has no rate of their own.
    const hasOwnRate = ![0, 1].includes(toNumber(chosen.exchangeRate))
    if (own) choose(hasOwnRate ? { ...own, exchangeRate: chosen.exchangeRate } : own)
    else if (!hasId(doc.form.currencyId)) doc.form.exchangeRate = chosen.exchangeRate || 1
    else if (fixed.value) chooseDefault()
    customer.value = chosen
    fixed.value = !!own
  }

  /** Nothing once another customer has been chosen. */
  async function readCustomer() {
    const id = doc.form.customerId
    if (!hasId(id)) return undefined
    const record = await dataOf($api.customer.detail.get({ id }))
    return sameValue(id, doc.form.customerId) ? record : undefined
  }

  watch(offered, async () => {
    // An opener may give no more than the customer's name.
    const isKnown = !doc.isNew || hasId(customer.value.currencyId)
    const [currencies, record] = await Promise.all([
      rowsOf($api.currency.list.post(allEnabled())),
      isKnown ? undefined : readCustomer().catch(reportError),
    ])
    options.value = currencies
    if (!doc.isNew) return
    chooseDefault()
    follow(record ?? customer.value)
  })

  doc.onFill(async () => {
    const record = await readCustomer()
    if (!record) return
    customer.value = record
    fixed.value = hasId(record.currencyId) && sameValue(record.currencyId, doc.form.currencyId)
  })

  return proxyRefs({
    offered,
    options,
    fixed,
    /** The name after the amounts, and the sign of the customer's open documents. */
    unit: computed(() => doc.form.currencyName || customer.value.currencyName || '元'),
    sign: computed(() => signOf(customer.value)),
    /** Chosen once more, a currency keeps the rate that the receipt was made at. */
    choose: (currency: Currency) => sameValue(currency.id, doc.form.currencyId) || choose(currency),
    follow,
  })
}
