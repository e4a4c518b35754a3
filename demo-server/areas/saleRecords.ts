/** The lists of sales orders and of their lines. The orders themselves are in saleOrders.ts. */
import { cycle, defineArea } from '../core/index.ts'
import { customers } from './partners.ts'
import { saleOrders } from './saleOrders.ts'

/**
 * Gives the confirmed sales orders their print, share and check marks and a parcel, and adds the
 * menu entries for the sales lists. It has no routes and keeps no documents: the seed writes
 * straight onto the orders that `saleOrders` returns, which is why it must run after them. All
 * values follow from an order's position, so the same orders get the same marks each time.
 */
export default defineArea({
  after: ['saleOrders'],
  seed({ company }) {
    for (const [index, order] of saleOrders.confirmed(company).entries()) {
      // The lists of four and of three values run out of step, so the same pair of print and share
      // counts comes round only after twelve orders.
      Object.assign(order, {
        printNum: cycle([1, 0, 2, 0], index),
        shareNum: cycle([0, 0, 1], index),
        isChecked: cycle([1, 1, 0], index),
        isChecked2: cycle([1, 0, 0], index),
      })
      const { name, telephone } = customers.get(company, order.customerId)
      // One parcel for the whole order. The first order gets the number 773160482915 and the
      // second 773161853326, stored as text; a missing name or telephone leaves no stray space.
      const parcel = {
        courierNumber: String(773_160_482_915 + index * 1_370_411),
        recipientInfo: [name, telephone].filter(Boolean).join(' '),
      }
      // The fields are copied onto each line, so the lines carry equal values but share no object.
      for (const line of order.items ?? []) Object.assign(line, parcel)
    }
  },

  rights: [
    { module: 'saleModule', group: 'salesItemList', name: '销售明细', actions: ['list', 'edit'] },
  ],

  menus: [
    {
      module: 'saleModule',
      name: '销售记录',
      icon: 'orders-o',
      needs: 'saleOrder.list',
      order: 20,
      route: {
        textile: '/sub-order/pages/orderList',
        zd: '/sub-order/pages/zdOrderList',
        xb: '/sub-order/pages/xbOrderList',
        bh: '/sub-order/pages/bhOrderList',
      },
    },
    {
      module: 'saleModule',
      name: '销售单项记录',
      icon: 'records-o',
      needs: 'saleOrder.list',
      order: 21,
      route: {
        textile: '/sub-order/pages/orderItemList',
        zd: '/sub-order/pages/zdOrderItemList',
        xb: '/sub-order/pages/xbOrderItemList',
        bh: '/sub-order/pages/bhOrderItemList',
      },
    },
    {
      module: 'saleModule',
      name: '销售明细',
      icon: 'chart-trending-o',
      needs: 'salesItemList.list',
      order: 22,
      route: '/sub-order/pages/sellDetailList',
    },
  ],
})
