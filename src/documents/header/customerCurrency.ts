/** Choosing a customer brings their currency, which the figures of the document may not be in. */
import { onScopeDispose, watch } from 'vue'
import { $api } from '@/api'
import type { DocumentHeader, OrderItem, ReceiptLine } from '@/api/types/document'
import type { Currency, CurrencyFields } from '@/api/types/finance'
import type { Customer } from '@/api/types/partner'
import { createTurns } from '@/common/async'
import { toNumber } from '@/common/decimal'
import { dataOf } from '@/common/request'
import { signOf } from '@/common/texts'
import { hasId, sameValue, type Id, type Numeric } from '@/common/values'
import { showModal } from '@/platform/dialogs'
import type { DocumentWith } from '../lifecycle/types'
import { useCurrencies } from './references'

interface Rules<Party> {
  /** All amounts and prices that the document holds. */
  figures(): readonly Numeric[]
  /** What the customer brings, who may have none of the company's currencies. Nothing keeps the present one. */
  currencyOf(listed: Currency | undefined, customer: Party): CurrencyFields | undefined
  /** Empties the figures. For a document that can only be in the customer's currency. */
  clear?(): void
}

/** For `figures`: the prices of the lines, and what was paid. */
export const moneyIn = (
  lines: readonly OrderItem<unknown>[],
  rows: readonly ReceiptLine[] = [],
): Numeric[] => [
  ...lines.flatMap(({ unitPrice, totalPrice }) => [unitPrice, totalPrice]),
  ...rows.flatMap(({ receiveAmount, discount }) => [receiveAmount, discount]),
]

export const isSameCurrency = (one: CurrencyFields, other: CurrencyFields) =>
  hasId(one.currencyId) && hasId(other.currencyId)
    ? sameValue(one.currencyId, other.currencyId)
    : signOf(one) === signOf(other)

const nameOf = ({ currencyName }: CurrencyFields) => currencyName || '人民币'

/** Whether the figures stay as typed, now in the customer's currency. */
function agreesTo(theirs: CurrencyFields, own: CurrencyFields, isBound: boolean) {
  const [to, from] = [nameOf(theirs), nameOf(own)]
  return showModal(
    isBound
      ? {
          content: `该客户使用${to}，本单将由${from}改为${to}。已填的金额数字是否保留？`,
          confirmText: '保留数字',
          cancelText: '清空金额',
        }
      : {
          content: `该客户使用${to}，本单的金额是${from}。改为${to}后，金额数字不变。`,
          confirmText: `改为${to}`,
          cancelText: `保留${from}`,
        },
  )
}

/**
 * The customer lists name no currency, nor does the picker until it has read all customers: then the
 * customer's own record tells it.
 */
export async function withOwnCurrency<Party extends Partial<Pick<Customer, 'id' | 'currencyId'>>>(
  party: Party,
): Promise<Party> {
  const { id, currencyId } = party
  if (!hasId(id) || currencyId !== undefined) return party
  return { ...party, currencyId: '', ...(await dataOf($api.customer.detail.get({ id }))) }
}

/**
 * A document without figures takes the currency at once. Where $9 would become ￥9, the user decides,
 * and once for each choice of a customer.
 */
export function useCustomerCurrency<Party extends Partial<Pick<Customer, 'id' | 'currencyId'>>>(
  doc: DocumentWith<CurrencyFields & Pick<DocumentHeader, 'customerId'>>,
  { figures, currencyOf, clear }: Rules<Party>,
) {
  const choices = createTurns()
  let decidedFor: Id | undefined

  /** The customer has come together with the currency. */
  function keepCurrencyFor(customerId: Id | undefined) {
    choices.cancel()
    decidedFor = customerId
  }
  doc.onFill(() => keepCurrencyFor(doc.form.customerId))
  watch(
    () => doc.form.customerId,
    (id) => sameValue(id, decidedFor) || keepCurrencyFor(undefined),
    { flush: 'sync' },
  )
  // No question about a document that has been left.
  onScopeDispose(choices.cancel)

  async function takeCurrencyOf(chosen: Party) {
    if (sameValue(chosen.id, decidedFor)) return
    const isLatest = choices.take()
    const isChosen = () => isLatest() && sameValue(chosen.id, doc.form.customerId)
    const currencies = await useCurrencies.arrived(doc)
    if (currencies.length === 0 || !isChosen()) return
    const customer = await withOwnCurrency(chosen)
    if (!isChosen()) return

    decidedFor = customer.id
    const listed = currencies.find(({ id }) => sameValue(id, customer.currencyId))
    const theirs = currencyOf(listed, customer)
    if (!theirs) return
    const isFree =
      isSameCurrency(theirs, doc.form) || figures().every((figure) => toNumber(figure) === 0)
    const agrees = isFree || (await agreesTo(theirs, doc.form, Boolean(clear)))
    if (!isChosen()) return
    if (!agrees) clear?.()
    if (agrees || clear) Object.assign(doc.form, theirs)
  }

  return { takeCurrencyOf, keepCurrencyFor }
}
