/*
 * Maps page paths to components that are imported only when needed. Four paths share one list
 * component and differ by the `edition` prop; the list of sold lines has its own.
 */
import type { Routes } from '@/platform/navigation'

const component = () => import('./OrderLineList.vue')

export default {
  '/sub-order/pages/orderItemList': { component, props: { edition: 'default' } },
  '/sub-order/pages/zdOrderItemList': { component, props: { edition: 'zd' } },
  '/sub-order/pages/xbOrderItemList': { component, props: { edition: 'xb' } },
  '/sub-order/pages/bhOrderItemList': { component, props: { edition: 'bh' } },
  '/sub-order/pages/sellDetailList': { component: () => import('./SellDetailList.vue') },
} satisfies Routes
