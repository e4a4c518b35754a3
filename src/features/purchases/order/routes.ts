/*
 * Maps the paths of the four purchase order pages to functions that import each page's component
 * only when called.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/sub-purchase/pages/index': { component: () => import('./textile/TextileOrder.vue') },
  '/sub-purchase/pages/zdindex': { component: () => import('./zd/ZdOrder.vue') },
  '/sub-purchase/pages/xbindex': { component: () => import('./xb/XbOrder.vue') },
  '/sub-purchase/pages/bhindex': { component: () => import('./bh/BhOrder.vue') },
} satisfies Routes
