/*
 * Gives each edition's pre-order path its page component, wrapped in a function so that the page's
 * code is loaded when it is asked for.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/sub-order/pages/sub/preOrderDetail': {
    component: () => import('./textile/TextilePreOrder.vue'),
  },
  '/sub-order/pages/sub/zdPreOrderDetail': { component: () => import('./zd/ZdPreOrder.vue') },
  '/sub-order/pages/sub/xbPreOrderDetail': { component: () => import('./xb/XbPreOrder.vue') },
  '/sub-order/pages/sub/bhPreOrderDetail': { component: () => import('./bh/BhPreOrder.vue') },
} satisfies Routes
