/*
 * Maps the order line editors to their pages, imported on demand. Each edition has a page of its
 * own here, not one shared page with an `edition` prop.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/pages/tabbar/saleOrder/sub/orderItems': { component: () => import('./textile/LinePage.vue') },
  '/pages/tabbar/saleOrder/sub/zdorderItems': { component: () => import('./zd/ZdLinePage.vue') },
  '/pages/tabbar/saleOrder/sub/xborderItems': { component: () => import('./xb/XbLinePage.vue') },
  '/pages/tabbar/saleOrder/sub/bhorderItems': { component: () => import('./bh/BhLinePage.vue') },
} satisfies Routes
