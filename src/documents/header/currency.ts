/** The currency that a document's amounts are in, with the rate that it was made at. */
import { watch } from 'vue'
import type { Currency, CurrencyFields } from '@/api/types/finance'
import { toNumber } from '@/common/decimal'
import { hasId, isOn, pick, sameValue, type Numeric } from '@/common/values'
import { toast } from '@/platform/dialogs'
import { usePage } from '@/platform/navigation'
import { emptyFields } from '../fields'
import type { DocumentWith } from '../lifecycle/types'
import { isSameCurrency } from './customerCurrency'
import { useCurrencies } from './references'

const FIELDS = ['currencyId', 'currencyName', 'currencySign', 'exchangeRate'] as const

export const currencyFields = (currency: Currency): CurrencyFields => ({
  currencyId: currency.id,
  currencyName: currency.name,
  currencySign: currency.sign,
  exchangeRate: currency.exchangeRate,
})

/** The company's default for a new document. One that is there already gets at most the rate it lacks. */
export function presetCurrency(doc: DocumentWith<CurrencyFields>) {
  const { query } = usePage()
  const currencies = useCurrencies(doc)
  watch([currencies, () => doc.form.currencyId, () => doc.form.exchangeRate], () => {
    const { currencyId, exchangeRate } = doc.form
    if (query.id || doc.saved || (hasId(currencyId) && exchangeRate)) return
    const currency = currencies.value.find(({ id, isDefault }) =>
      hasId(currencyId) ? sameValue(id, currencyId) : isOn(isDefault),
    )
    if (currency) Object.assign(doc.form, currencyFields(currency))
  })
}

/**
 * Prices taken from another document stay in its currency. Gives the function that takes that over;
 * a source that names none leaves the document its own, or gives it back. The user is told when this
 * changes what the `others` stand for, the amounts that did not come with the prices.
 */
export function useTakenCurrency(
  doc: DocumentWith<CurrencyFields>,
  others: () => readonly Numeric[],
) {
  const currencies = useCurrencies(doc)
  let taken: { from: CurrencyFields; own: CurrencyFields } | undefined

  return async function takeCurrency(from: CurrencyFields) {
    const before = pick(doc.form, FIELDS)
    const taking = take(from)
    if (!isSameCurrency(before, doc.form) && others().some((amount) => toNumber(amount) !== 0))
      toast('本单的币种已随关联订单改变，请核对已填的收付款和费用', 5000)
    return taking
  }

  async function take(from: CurrencyFields) {
    const { currencyId } = from
    const isTaken = taken && sameValue(taken.from.currencyId, doc.form.currencyId)
    const own = taken && isTaken ? taken.own : { ...emptyFields(FIELDS), ...pick(doc.form, FIELDS) }
    taken = hasId(currencyId) ? { from, own } : undefined
    if (!taken) return void Object.assign(doc.form, own)

    const listed = () => currencies.value.find(({ id }) => sameValue(id, currencyId))
    const known = listed()
    Object.assign(doc.form, emptyFields(FIELDS), known && currencyFields(known))
    Object.assign(doc.form, pick(from, ['currencyId', 'currencyName', 'currencySign']))
    if (isOn(from.exchangeRate)) doc.form.exchangeRate = from.exchangeRate
    if (isOn(doc.form.exchangeRate)) return

    // A booking has no rate of its own, and a save needs one.
    await useCurrencies.arrived(doc)
    if (sameValue(doc.form.currencyId, currencyId)) {
      doc.form.exchangeRate = listed()?.exchangeRate ?? ''
    }
  }
}
