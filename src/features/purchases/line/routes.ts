/*
 * Maps the /sub-purchase line pages to their components, loaded on demand. The two from the shared
 * buying folder get the same `params`, and the zd page is also passed `stock: true`.
 */
import type { Routes } from '@/platform/navigation'

const params = { key: 'switchPurchaseParams', group: '5' }

export default {
  '/sub-purchase/pages/orderItems': { component: () => import('./textile/LinePage.vue') },
  '/sub-purchase/pages/zdorderItems': {
    component: () => import('@/documents/buying/PairLinePage.vue'),
    props: { params, stock: true },
  },
  '/sub-purchase/pages/xborderItems': {
    component: () => import('@/documents/buying/GridLinePage.vue'),
    props: { params },
  },
  '/sub-purchase/pages/bhorderItems': { component: () => import('./bh/BhLinePage.vue') },
} satisfies Routes
