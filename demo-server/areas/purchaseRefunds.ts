/** Purchase returns, as far as they take from the debts to suppliers. */
import { cycle, daysAgo, defineArea, DocumentKind, minus, Status } from '../core/index.ts'
import { completeGoods, viewGoods, type GoodsDocument } from '../trade/goods.ts'
import { purchaseOrders } from './purchaseOrders.ts'

export const purchaseRefunds = new DocumentKind<GoodsDocument>('purchaseRefunds', {
  title: '采购退货单',
  prefix: 'CT',
  typeCode: 16,
  beforeSave: completeGoods,
  view: viewGoods,
  postings: ({ supplierId, totalPrice }) => [
    { side: 'supplier', partyId: supplierId, charged: minus(0, totalPrice) },
  ],
})

export default defineArea({
  after: ['receipts'],
  seed(session) {
    for (const [index, age] of [30, 6].entries()) {
      const order = cycle(purchaseOrders.confirmed(session.company), 1 + 2 * index)
      const { id: _, ...line } = cycle(order.items ?? [], 0)
      purchaseRefunds.enter(session, {
        status: Status.confirmed,
        createTime: daysAgo(age, '14:10:00'),
        supplierId: order.supplierId,
        salesman: order.salesman,
        storeId: order.storeId,
        items: [structuredClone(line)],
      })
    }
  },
})
