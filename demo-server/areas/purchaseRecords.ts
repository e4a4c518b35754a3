/** The lists of purchase orders and of their lines. The orders are in purchaseOrders.ts. */
import { defineArea, Status } from '../core/index.ts'
import { purchaseOrders, seededPurchase } from './purchaseOrders.ts'

/**
 * Both menus depend on the same right, `purchaseOrder.list`, while the second has routes for
 * textile and bh alone.
 */
export default defineArea({
  after: ['purchaseOrders', 'purchaseRefunds'],
  // The status stands after the spread, so it wins over whatever `seededPurchase` brings and the
  // order is entered open. `linesOf` in receiving.ts reads confirmed orders only and `settleOrder`
  // in receipts.ts refuses others, so neither takes this one yet.
  seed(session) {
    purchaseOrders.enter(session, { ...seededPurchase(session, 4, 22), status: Status.open })
  },

  menus: [
    {
      module: 'purchaseModule',
      name: '采购记录',
      icon: 'orders-o',
      needs: 'purchaseOrder.list',
      order: 20,
      route: {
        textile: '/sub-order/pages-purchase/purchaseList',
        zd: '/sub-order/pages-purchase/zdPurchaseList',
        xb: '/sub-order/pages-purchase/xbPurchaseList',
        bh: '/sub-order/pages-purchase/bhPurchaseList',
      },
    },
    {
      module: 'purchaseModule',
      name: '采购明细记录',
      icon: 'records-o',
      needs: 'purchaseOrder.list',
      order: 21,
      route: {
        textile: '/sub-order/pages-purchase/purchaseItemList',
        bh: '/sub-order/pages-purchase/bhPurchaseItemList',
      },
    },
  ],
})
