/** Purchase orders, as far as they make debts to suppliers. */
import type { PaymentLine } from '@/api/types/document'
import { cycle, daysAgo, defineArea, DocumentKind, Status, times } from '../core/index.ts'
import { seededLine } from '../seeds/lines.ts'
import { completeGoods, viewGoods, type GoodsDocument } from '../trade/goods.ts'
import { settleAccounts } from './accounts.ts'
import { suppliers } from './partners.ts'

export const purchaseOrders = new DocumentKind<GoodsDocument & { pays?: PaymentLine[] }>(
  'purchaseOrders',
  {
    title: '采购单',
    prefix: 'CG',
    typeCode: 13,
    beforeSave: completeGoods,
    view: viewGoods,
    postings({ id, supplierId, totalPrice, pays = [] }) {
      const party = { side: 'supplier', partyId: supplierId } as const
      const payments = pays.map(({ payAmount: paid, settleId }) => {
        return { ...party, paid, settleId, settles: [{ id, amount: paid }] }
      })
      return [{ ...party, charged: totalPrice }, ...payments]
    },
  },
)

export default defineArea({
  after: ['saleOrders'],
  seed(session) {
    const { company } = session
    for (const [index, age] of [52, 44, 35, 27, 18, 12, 8, 3, 1, 0].entries()) {
      const line = seededLine(company, index)
      const totalPrice = times(line.totalCount, line.costPrice)
      const payment = {
        payAmount: times(totalPrice, 0.5),
        settleId: settleAccounts.rows(company)[0]?.id,
      }
      purchaseOrders.enter(session, {
        status: Status.confirmed,
        createTime: daysAgo(age, '10:20:00'),
        supplierId: cycle(suppliers.rows(company).slice(0, 3), index).id,
        items: [{ ...line, unitPrice: line.costPrice, totalPrice }],
        pays: index % 2 === 1 ? [payment] : [],
      })
    }
  },
})
