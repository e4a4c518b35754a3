/*
 * Maps the paths of the four pre-order line pages to their components, each loaded by a dynamic
 * import when its route asks for it.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/sub-order/pages/sub/po_index': { component: () => import('./textile/LinePage.vue') },
  '/sub-order/pages/sub/zdPo_index': { component: () => import('./zd/ZdLinePage.vue') },
  '/sub-order/pages/sub/xbPo_index': { component: () => import('./xb/XbLinePage.vue') },
  '/sub-order/pages/sub/bhPo_index': { component: () => import('./bh/BhLinePage.vue') },
} satisfies Routes
