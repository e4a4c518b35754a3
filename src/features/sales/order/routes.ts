import type { Routes } from '@/platform/navigation'

export default {
  '/pages/tabbar/saleOrder/index': { component: () => import('./textile/TextileOrder.vue') },
} satisfies Routes
