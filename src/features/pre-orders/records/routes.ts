/*
 * Maps eight page paths to two lazily imported lists, one for pre-orders and one for
 * pre-purchases. The edition goes in as a prop, and the `default` pre-purchase list alone also
 * gets `picks`.
 */
import type { Routes } from '@/platform/navigation'

const component = () => import('./PreOrderList.vue')
/**
 * The dynamic import loads the list's code when the page is first opened.
 */
const purchases = () => import('./PrePurchaseList.vue')

export default {
  '/sub-order/pages/preOrderList': { component, props: { edition: 'default' } },
  '/sub-order/pages/zdPreOrderList': { component, props: { edition: 'zd' } },
  '/sub-order/pages/xbPreOrderList': { component, props: { edition: 'xb' } },
  '/sub-order/pages/bhPreOrderList': { component, props: { edition: 'bh' } },
  '/sub-order/pages-purchase/prePurchaseList': {
    component: purchases,
    props: { edition: 'default', picks: true },
  },
  '/sub-order/pages-purchase/zdPrePurchaseList': { component: purchases, props: { edition: 'zd' } },
  '/sub-order/pages-purchase/xbPrePurchaseList': { component: purchases, props: { edition: 'xb' } },
  '/sub-order/pages-purchase/bhPrePurchaseList': { component: purchases, props: { edition: 'bh' } },
} satisfies Routes
