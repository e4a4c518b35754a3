import type { Routes } from '@/platform/navigation'

export default {
  '/sub-order/pages/sub/preOrderDetail': {
    component: () => import('./textile/TextilePreOrder.vue'),
  },
} satisfies Routes
