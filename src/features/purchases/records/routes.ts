/*
 * Maps the paths of the purchase lists to two lazily loaded components, one for orders and one for
 * lines. Paths with the same component differ only by the `edition` prop, so `zdPurchaseList` and
 * `bhPurchaseList` load the same module.
 */
import type { Routes } from '@/platform/navigation'

const orders = () => import('./OrderList.vue')
const lines = () => import('./OrderLineList.vue')

// prettier-ignore
export default {
  '/sub-order/pages-purchase/purchaseList': { component: orders, props: { edition: 'default' } },
  '/sub-order/pages-purchase/zdPurchaseList': { component: orders, props: { edition: 'zd' } },
  '/sub-order/pages-purchase/xbPurchaseList': { component: orders, props: { edition: 'xb' } },
  '/sub-order/pages-purchase/bhPurchaseList': { component: orders, props: { edition: 'bh' } },
  '/sub-order/pages-purchase/purchaseItemList': { component: lines, props: { edition: 'default' } },
  '/sub-order/pages-purchase/bhPurchaseItemList': { component: lines, props: { edition: 'bh' } },
} satisfies Routes
