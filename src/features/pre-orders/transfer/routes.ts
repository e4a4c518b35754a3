/*
 * Maps two paths to one lazily imported page; the second sets `withSpecs`.
 */
import type { Routes } from '@/platform/navigation'

const component = () => import('./TransferPage.vue')

export default {
  '/sub-order/pages/transferOrderItemList': { component },
  '/sub-order/pages/zdtransferOrderItemList': { component, props: { withSpecs: true } },
} satisfies Routes
