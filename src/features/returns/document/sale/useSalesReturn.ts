import { hasId, isOn, pick, sameValue } from '@/common/values'
import { currencyFields, emptyFields, useCurrencies } from '@/documents'
import {
  useReturn,
  type LinkedOrder,
  type ReturnLine,
  type ReturnRecord,
} from '@/documents/returns'
import { usePage } from '@/platform/navigation'
import { NOT_MOVED } from '../goodsStep'
import type { SaleEdition } from './editions'

/** A return with a customer: its currency, and its start from lines that were chosen in a list. */
export function useSalesReturn<Line extends ReturnLine>(edition: SaleEdition<Line, string>) {
  const page = useReturn(edition)
  const { doc } = page
  const { query, json } = usePage()

  const currencies = useCurrencies(doc)
  page.preset('currencyId', currencies, currencyFields, ({ isDefault }) => isOn(isDefault))
  page.preset('exchangeRate', currencies, currencyFields, ({ id }) =>
    sameValue(id, doc.form.currencyId),
  )

  /** The prices are the order's, so another currency must bring its own rate. */
  function takeCurrency(order: LinkedOrder) {
    if (sameValue(order.currencyId, doc.form.currencyId)) return
    const listed = currencies.value.find(({ id, isDefault }) =>
      hasId(order.currencyId) ? sameValue(id, order.currencyId) : isOn(isDefault),
    )
    Object.assign(
      doc.form,
      listed
        ? currencyFields(listed)
        : emptyFields(['currencyId', 'currencyName', 'currencySign', 'exchangeRate']),
    )
    if (!hasId(order.currencyId)) return
    Object.assign(doc.form, pick(order, ['currencyId', 'currencyName', 'currencySign']))
    if (isOn(order.exchangeRate)) doc.form.exchangeRate = order.exchangeRate
  }
  if (edition.takesCurrency) page.onLink(takeCurrency)

  doc.onNew(() => {
    const proposal = !query.saleOrderId && json<ReturnRecord>('ids')
    if (proposal) doc.fill(proposal)
  })
  doc.onCopy(() => Object.assign(doc.form, NOT_MOVED, { saleOrderId: '', saleOrderNo: '' }))

  return page
}
