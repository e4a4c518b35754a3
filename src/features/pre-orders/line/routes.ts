import type { Routes } from '@/platform/navigation'

export default {
  '/sub-order/pages/sub/po_index': { component: () => import('./textile/LinePage.vue') },
} satisfies Routes
