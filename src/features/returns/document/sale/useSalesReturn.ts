import { presetCurrency, takeCurrency } from '@/documents'
import { useReturn, type ReturnLine, type ReturnRecord } from '@/documents/returns'
import { usePage } from '@/platform/navigation'
import { NOT_MOVED } from '../goodsStep'
import type { SaleEdition } from './editions'

/** A return with a customer: its currency, and its start from lines that were chosen in a list. */
export function useSalesReturn<Line extends ReturnLine>(edition: SaleEdition<Line, string>) {
  const page = useReturn(edition)
  const { doc } = page
  const { query, json } = usePage()

  presetCurrency(doc)
  page.onLink((order) => takeCurrency(doc, order))

  doc.onNew(() => {
    const proposal = !query.saleOrderId && json<ReturnRecord>('ids')
    if (proposal) doc.fill(proposal)
  })
  doc.onCopy(() => Object.assign(doc.form, NOT_MOVED, { saleOrderId: '', saleOrderNo: '' }))

  return page
}
