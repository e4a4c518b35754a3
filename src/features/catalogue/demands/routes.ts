/*
 * Maps the demand list, the demand itself and its line page to components imported on demand.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/sub-exploit/pages/developDemandList': { component: () => import('./DemandList.vue') },
  '/sub-exploit/pages/developDemand': { component: () => import('./DemandPage.vue') },
  '/sub-exploit/pages/orderItems': { component: () => import('./DemandLine.vue') },
} satisfies Routes
