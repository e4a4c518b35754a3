/** Complaints to suppliers and works. What a confirmed one claims is written off against its order. */
import type { PurchaseComplaint } from '@/api/types/complaint'
import { cycle, defineArea, DocumentKind, isId, minus, refuse } from '../core/index.ts'
import { Status, times, type Session, type Stored } from '../core/index.ts'
import { purchaseOrders, type Purchase } from './purchaseOrders.ts'
import { stores } from './staff.ts'

/**
 * Keeps complaints against purchase orders and turns the claimed amount into a discount on the
 * supplier's account. A complaint enters through the save route or through complainAbout, which
 * copies the supplier, salesman and open amount from the order. In both cases beforeSave ties it
 * to its order and store. The link matters again in postings, where the claim settles that order.
 */
const purchaseComplaints = new DocumentKind<PurchaseComplaint>('purchaseComplaints', {
  title: '采购客诉单',
  prefix: 'GS',
  typeCode: 59,
  flowKey: 'purchaseComplaintOrder',
  date: 'applyTime',
  keyword: ['number', 'customerName', 'sourceOrderNo'],
  beforeSave(complaint, { company }) {
    // The order is required because postings settle against its id.
    if (!isId(complaint.sourceOrderId)) refuse('请选择关联单')
    const order = purchaseOrders.find(company, complaint.sourceOrderId)
    // The complaint belongs to the store of its order; the first store steps in when the order is
    // not found or names none.
    complaint.storeId = order?.storeId ?? stores.rows(company)[0]?.id
  },
  // No money moves: a claim of 50 is posted as a discount of 50 and lowers what is open on the
  // order by the same 50.
  postings: ({ customerId, sourceOrderId, preferential }) => [
    {
      side: 'supplier',
      partyId: customerId,
      discount: preferential,
      settles: [{ id: sourceOrderId, amount: preferential }],
    },
  ],
})

/** Opens a complaint about an order, whose open amount it is to lower. */
export const complainAbout = (
  order: Stored<Purchase>,
  complaint: Pick<PurchaseComplaint, 'createTime' | 'applyTime' | 'reason' | 'preferential'>,
  session: Session,
) =>
  purchaseComplaints.enter(session, {
    ...complaint,
    status: Status.open,
    sourceOrderType: 13,
    sourceOrderType$: '采购单',
    sourceOrderId: order.id,
    sourceOrderNo: order.number,
    customerId: order.supplierId,
    customerName: order.supplierName,
    salesman: order.salesman,
    salesmanName: order.salesmanName,
    totalPriceOriginal: order.unpaidPrice,
    totalPrice: minus(order.unpaidPrice, complaint.preferential),
    pictureList: [],
    processResult: 2,
  })

export default defineArea({
  routes: purchaseComplaints.routes({
    save: '/purchaseComplaint/insertOrUpdate',
    detail: '/purchaseComplaint/detail',
    list: '/purchaseComplaint/list',
    revoke: '/purchaseComplaint/revoke',
    remove: '/purchaseComplaint/del',
  }),

  after: ['purchaseOrders'],
  seed(session) {
    // Confirmed orders with nothing paid yet. They are taken through select because unpaidPrice
    // and payStatus are worked out in the order's view.
    const owing = purchaseOrders.select(session.company, { status: Status.confirmed, payStatus: 3 })
    for (const [index, reason] of ['到货数量短少，要求扣款', '抽检发现瑕疵，协商折让'].entries()) {
      const order = cycle(owing, index + 1)
      const { createTime, enterTime: applyTime } = order
      // The claim is five percent of the open amount, so 1000 gives 50.
      const preferential = times(order.unpaidPrice, 0.05, 0)
      complainAbout(order, { createTime, applyTime, reason, preferential }, session)
    }
  },

  rights: [
    {
      module: 'purchaseModule',
      group: 'purchaseComplaint',
      name: '采购客诉单',
      actions: ['list', 'add', 'edit', 'del'],
    },
  ],
  menus: [
    {
      module: 'purchaseModule',
      name: '采购客诉',
      icon: 'service-o',
      needs: 'purchaseComplaint.list',
      order: 60,
      route: '/sub-order/pages-purchase/purchaseComplaintList',
    },
  ],
})
