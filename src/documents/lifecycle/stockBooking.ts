/** Books the goods of a confirmed document afterwards, once. */
import type { Flag } from '@/api/types/common'
import { documentPage } from '@/common/documentRouter'
import type { Edition } from '@/common/edition'
import { sameValue, type Id } from '@/common/values'
import { navigateTo } from '@/platform/navigation'
import type { Answer, DocumentWith } from './types'

/** "转入库". The answer is the id of the new stock entry, whose page in `edition` is offered next. */
export function inStockOrder(
  doc: DocumentWith<{ hasInStock?: Flag }>,
  { send, edition }: { send(id: Id): Answer<Id>; edition: Edition },
) {
  doc.ask('您是否要转入库？', async () => {
    const id = await doc.write(send(doc.id))
    doc.form.hasInStock = true
    doc.ask('是否前往查看入库单？', () => {
      doc.question.show = false
      return navigateTo(documentPage('stockEnter', edition) ?? '', { id })
    })
  })
}

/** Takes returned goods out of stock. No list shows that, so none is told. */
export function outStockOrder(
  doc: DocumentWith<{ hasOutStock?: Flag }>,
  { send }: { send(id: Id): Answer },
) {
  doc.ask('您是否要扣库存？', async () => {
    await doc.write(send(doc.id), () => undefined)
    doc.form.hasOutStock = true
  })
}

/** A reopening or a void moves stock back, and answers what is now available of each line. */
export function takeAnsweredStocks<Line extends { id?: Id }, Stock>(
  lines: readonly Line[],
  answered: readonly { id?: Id; stocks?: Stock[] | null }[] | null | undefined,
  take?: (line: Line, stocks: Stock[]) => void,
) {
  for (const { id, stocks } of answered ?? []) {
    const line = lines.find((one) => sameValue(one.id, id))
    if (line && stocks?.length) take?.(line, stocks)
  }
}
