import type { Routes } from '@/platform/navigation'

export default {
  '/pages/tabbar/saleOrder/sub/orderItems': { component: () => import('./textile/LinePage.vue') },
} satisfies Routes
