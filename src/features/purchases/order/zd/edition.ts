/*
 * Extends the common zdb order with pair lines, whose conversion, card and body come from the
 * shared pairLines functions.
 */
import { pairCard, pairLineOfRecord, pairLinesBody } from '@/documents/buying/pairLines'
import type { BoughtPairLine } from '@/documents/buying/pairLines'
import type { PurchaseOrderEdition } from '../edition'
import { zdbOrder } from '../zdb'

export const zdOrder: PurchaseOrderEdition<BoughtPairLine> = {
  ...zdbOrder,
  edition: 'zd',
  listFlag: 'zdPurchaseList',
  lineEditor: '/sub-purchase/pages/zdorderItems',

  fieldsOf: ({ showModel }) => ({ showModel }),
  linesOf: (items: BoughtPairLine[]) => items.map(pairLineOfRecord),
  // Only the first stock is kept; an empty list leaves stockObj undefined.
  takeStocks: (line, [stock]) => (line.stockObj = stock),
  // A new line gets no showModel.
  editorQuery: ({ form }, line) => ({ showModel: (line && form.showModel) || undefined }),
  card: pairCard,
  toBody: pairLinesBody,
}
