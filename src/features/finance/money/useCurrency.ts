import { computed, proxyRefs, ref, shallowRef, watch } from 'vue'
import { $api } from '@/api'
import type { Currency, CurrencyFields } from '@/api/types/finance'
import type { Customer } from '@/api/types/partner'
import { toNumber } from '@/common/decimal'
import { reportError } from '@/common/errors'
import { dataOf } from '@/common/request'
import { signOf } from '@/common/texts'
import { hasId, isOn, sameValue, type Id } from '@/common/values'
import { follow as holdSave } from '@/components/typeAhead/settle'
import {
  currencyFields,
  emptyFields,
  useCurrencies,
  useCustomerCurrency,
  withOwnCurrency,
  type DocumentWith,
} from '@/documents'
import type { MoneyForm } from './form'

type Party = CurrencyFields & Pick<Partial<Customer>, 'id'>

const AMOUNTS = ['amount', 'depositUsed', 'taxAmount', 'discount'] as const

const fieldsOf = (currency: Currency) => ({
  ...currencyFields(currency),
  currencyAlias: currency.alias,
})

/** A receipt's currency, which a customer who trades in one of the company's currencies fixes. */
export function useCurrency(doc: DocumentWith<MoneyForm>) {
  const options = shallowRef<Currency[]>([])
  const customer = shallowRef<Party>({})
  const fixed = ref(false)
  const offered = computed(() => isOn(doc.showForm.moreCurrency))
  /** The currency that came with a customer, and goes with them. */
  let brought: Id | undefined

  const defaultOne = () => options.value.find(({ isDefault }) => isOn(isDefault))

  const { takeCurrencyOf } = useCustomerCurrency<Party>(doc, {
    figures: () => AMOUNTS.map((field) => doc.form[field]),
    // The open documents are in the customer's currency, and the amounts are written off against them.
    clear: () => Object.assign(doc.form, emptyFields(AMOUNTS)),
    currencyOf(listed, { exchangeRate }) {
      const isBrought = sameValue(brought, doc.form.currencyId)
      const currency = listed ?? (isBrought ? defaultOne() : undefined)
      // The picker page writes 1 for a customer who has no rate of their own.
      const hasOwnRate = listed && ![0, 1].includes(toNumber(exchangeRate))
      return currency && { ...fieldsOf(currency), ...(hasOwnRate && { exchangeRate }) }
    },
  })

  function fix() {
    const { currencyId } = doc.form
    fixed.value = hasId(currencyId) && sameValue(currencyId, customer.value.currencyId)
    if (fixed.value) brought = currencyId
  }

  /** A rate is only ever saved with the currency that it belongs to. */
  async function follow(chosen: Party = {}) {
    customer.value = chosen
    if (!hasId(doc.form.currencyId)) doc.form.exchangeRate = chosen.exchangeRate || 1
    if (offered.value) {
      const known = await withOwnCurrency(chosen).catch(reportError)
      if (customer.value !== chosen) return
      if (known) await takeCurrencyOf((customer.value = known))
    }
    fix()
  }

  /** Nothing once another customer has been chosen. */
  async function readCustomer() {
    const id = doc.form.customerId
    if (!hasId(id)) return undefined
    const record = await dataOf($api.customer.detail.get({ id }))
    return sameValue(id, doc.form.customerId) ? record : undefined
  }

  async function start() {
    // An opener may give no more than the customer's name.
    const isKnown = !doc.isNew || hasId(customer.value.currencyId)
    const [currencies, record] = await Promise.all([
      useCurrencies.arrived(doc),
      isKnown ? undefined : readCustomer().catch(reportError),
    ])
    options.value = currencies
    if (!doc.isNew) return
    const usual = defaultOne()
    if (usual && !hasId(doc.form.currencyId)) Object.assign(doc.form, fieldsOf(usual))
    await follow(record ?? customer.value)
  }
  watch(offered, () => holdSave(start()))

  doc.onFill(async () => {
    const record = await readCustomer()
    if (!record) return
    customer.value = record
    fix()
  })

  /** Chosen once more, a currency keeps the rate that the receipt was made at. */
  function choose(currency: Currency) {
    if (sameValue(currency.id, doc.form.currencyId)) return
    brought = undefined
    Object.assign(doc.form, fieldsOf(currency))
  }

  return proxyRefs({
    offered,
    options,
    fixed,
    /** The name after the amounts, and the sign of the customer's open documents. */
    unit: computed(() => doc.form.currencyName || customer.value.currencyName || '元'),
    sign: computed(() => signOf(customer.value)),
    choose,
    follow,
  })
}
