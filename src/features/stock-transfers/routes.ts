import type { Routes } from '@/platform/navigation'

// prettier-ignore
export default {
  '/sub-stockenter/pages/transferOrderList': { component: () => import('./TransferList.vue') },
  '/sub-stockenter/pages/transferOrderDetail': { component: () => import('./order/TransferPage.vue') },
  '/sub-stockenter/pages/transferOrderItem': { component: () => import('./line/TransferLinePage.vue') },
} satisfies Routes
