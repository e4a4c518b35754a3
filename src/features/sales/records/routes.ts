/*
 * Leads four page paths to one order list component, loaded on first use, and passes each path's
 * edition as a prop.
 */
import type { Routes } from '@/platform/navigation'

const component = () => import('./OrderList.vue')

export default {
  '/sub-order/pages/orderList': { component, props: { edition: 'default' } },
  '/sub-order/pages/zdOrderList': { component, props: { edition: 'zd' } },
  '/sub-order/pages/xbOrderList': { component, props: { edition: 'xb' } },
  '/sub-order/pages/bhOrderList': { component, props: { edition: 'bh' } },
} satisfies Routes
