/*
 * Maps each sales order path to its edition's page; the dynamic import fetches a page's code only
 * when its loader is called.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/pages/tabbar/saleOrder/index': { component: () => import('./textile/TextileOrder.vue') },
  '/pages/tabbar/saleOrder/zdindex': { component: () => import('./zd/ZdOrder.vue') },
  '/pages/tabbar/saleOrder/xbindex': { component: () => import('./xb/XbOrder.vue') },
  '/pages/tabbar/saleOrder/bhindex': { component: () => import('./bh/BhOrder.vue') },
} satisfies Routes
