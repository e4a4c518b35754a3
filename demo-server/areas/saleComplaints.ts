/** After-sales complaints. What a confirmed one concedes is written off against its order. */
import type { SaleComplaint } from '@/api/types/sales-return'
import { cycle, defineArea, DocumentKind, isId, minus, refuse } from '../core/index.ts'
import { Status, times } from '../core/index.ts'
import { saleOrders } from './saleOrders.ts'

/**
 * Defines complaints as a document kind and serves them through an area. A save ties the complaint
 * to a stored sales order and takes the store from it. The posting then books the conceded amount
 * for the customer and settles the same amount on that order. The seed picks confirmed orders that
 * nobody has paid yet, so it has to run after the sales orders are seeded.
 */
export const saleComplaints = new DocumentKind<SaleComplaint>('saleComplaints', {
  title: '售后客诉单',
  prefix: 'KS',
  typeCode: 58,
  flowKey: 'saleComplaintOrder',
  date: 'applyTime',
  keyword: ['number', 'customerName', 'saleOrderNo'],
  // The id is tested before the lookup, so a complaint without an order gets a message asking for
  // one. The store is taken from the order on each save and replaces whatever the client sent.
  beforeSave(complaint, { company }) {
    if (!isId(complaint.saleOrderId)) refuse('请选择关联销售单')
    complaint.storeId = saleOrders.get(company, complaint.saleOrderId).storeId
  },
  // One figure serves as the discount and as the settled amount, so the customer's account and the
  // order cannot drift apart. No money moves, hence no paid amount and no account.
  postings: ({ customerId, saleOrderId, preferential }) => [
    {
      side: 'customer',
      partyId: customerId,
      discount: preferential,
      settles: [{ id: saleOrderId, amount: preferential }],
    },
  ],
})

const seeded = [
  { status: Status.confirmed, reason: '同批货有色差，协商折让' },
  { status: Status.confirmed, reason: '到货外包装破损，部分商品受潮' },
  { status: Status.open, reason: '交货晚了三天，客户要求补偿运费' },
]

export default defineArea({
  routes: saleComplaints.routes({
    save: '/saleComplaint/insertOrUpdate',
    detail: '/saleComplaint/detail',
    list: '/saleComplaint/list',
    revoke: '/saleComplaint/revoke',
    remove: '/saleComplaint/del',
  }),

  after: ['saleOrders'],
  seed(session) {
    // A receive status of 3 means nothing has been settled, so `unreceivePrice` is still the full
    // amount of the order.
    const owing = saleOrders.select(session.company, { status: Status.confirmed, receiveStatus: 3 })
    for (const [index, { status, reason }] of seeded.entries()) {
      const order = cycle(owing.toReversed(), index + 1)
      const { createTime } = order
      // With 2000 open, the concession is 100, which leaves a total of 1900 and a salesman's part
      // of 10.
      const preferential = times(order.unreceivePrice, 0.05, 0)
      saleComplaints.enter(session, {
        createTime,
        applyTime: createTime.slice(0, 16),
        status,
        reason,
        saleOrderId: order.id,
        saleOrderNo: order.number,
        customerId: order.customerId,
        customerName: order.customerName,
        salesman: order.salesman,
        salesmanName: order.salesmanName,
        totalPriceOriginal: order.unreceivePrice,
        preferential,
        totalPrice: minus(order.unreceivePrice, preferential),
        totalSalesmanPrice: times(preferential, 0.1, 0),
        pictureList: order.items?.flatMap((line) => line.picture || []),
        processResult: 2,
      })
    }
  },

  rights: [
    {
      module: 'saleModule',
      group: 'saleComplaint',
      name: '售后客诉单',
      actions: ['list', 'add', 'edit', 'del'],
      sales: ['list'],
    },
  ],
  menus: [
    {
      module: 'saleModule',
      name: '售后客诉',
      icon: 'service-o',
      needs: 'saleComplaint.list',
      order: 60,
      route: '/sub-order/pages/saleComplaintList',
    },
  ],
})
