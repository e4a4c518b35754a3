/** The lists of sales orders. The orders themselves are in saleOrders.ts. */
import { cycle, defineArea, sum, times } from '../core/index.ts'
import { saleOrders } from './saleOrders.ts'

export default defineArea({
  after: ['saleOrders'],
  seed({ company }) {
    for (const [index, order] of saleOrders.confirmed(company).entries()) {
      Object.assign(order, {
        cost: sum(order.items ?? [], (line) => times(line.totalCount, line.costPrice)),
        printNum: cycle([1, 0, 2, 0], index),
        shareNum: cycle([0, 0, 1], index),
        isChecked: cycle([1, 1, 0], index),
        isChecked2: cycle([1, 0, 0], index),
      })
    }
  },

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
  ],
})
