/** The currency that a document's amounts are in, with the rate that it was made at. */
import { watch } from 'vue'
import type { DocumentHeader } from '@/api/types/document'
import type { Currency, CurrencyFields } from '@/api/types/finance'
import { toNumber } from '@/common/decimal'
import { hasId, isOn, sameValue } from '@/common/values'
import { usePage } from '@/platform/navigation'
import type { DocumentWith } from '../lifecycle/types'
import { useCurrencies } from './references'

export const currencyFields = (currency: Currency): CurrencyFields => ({
  currencyId: currency.id,
  currencyName: currency.name,
  currencySign: currency.sign,
  currencyAlias: currency.alias,
  exchangeRate: currency.exchangeRate,
})

/** The company's default, for a new document without a currency. */
export function presetCurrency(doc: DocumentWith<CurrencyFields>) {
  const { query } = usePage()
  const currencies = useCurrencies(doc)
  watch([currencies, () => doc.form.currencyId], () => {
    if (query.id || doc.saved || hasId(doc.form.currencyId)) return
    const usual = currencies.value.find(({ isDefault }) => isOn(isDefault))
    if (usual) Object.assign(doc.form, currencyFields(usual))
  })
}

/**
 * Takes over the currency of a customer or of a linked document, at its own rate if it has one: 1 is
 * what those without have. Without `fieldsOf` one that the company doesn't list changes nothing.
 */
export async function takeCurrency(
  doc: DocumentWith<CurrencyFields & Pick<DocumentHeader, 'customerId'>>,
  source: CurrencyFields | Promise<CurrencyFields>,
  fieldsOf = (listed?: Currency) => listed && currencyFields(listed),
) {
  const { customerId } = doc.form
  const [currencies, { currencyId, exchangeRate }] = await Promise.all([
    useCurrencies.arrived(doc),
    source,
  ])
  // Another customer has been chosen meanwhile, or the list is lost.
  if (customerId !== doc.form.customerId || currencies.length === 0) return
  const listed = currencies.find(({ id }) => sameValue(id, currencyId))
  const hasOwnRate = ![0, 1].includes(toNumber(exchangeRate))
  Object.assign(doc.form, fieldsOf(listed && { ...listed, ...(hasOwnRate && { exchangeRate }) }))
}
