/*
 * Maps the paths of the return pages to components behind dynamic imports. The purchase paths
 * share one component, and the zd and xb sales paths another, each told by the `edition` prop what
 * to be; the remaining two sales pages have their own.
 */
import type { Routes } from '@/platform/navigation'

const zdbSale = () => import('./sale/ZdbReturn.vue')
const purchase = () => import('./purchase/PurchaseReturn.vue')

export default {
  '/sub-refundorder/pages/index': { component: () => import('./sale/TextileReturn.vue') },
  '/sub-refundorder/pages/zdindex': { component: zdbSale, props: { edition: 'zd' } },
  '/sub-refundorder/pages/xbindex': { component: zdbSale, props: { edition: 'xb' } },
  '/sub-refundorder/pages/bhindex': { component: () => import('./sale/BhReturn.vue') },
  '/sub-purchaseReturn/pages/index': { component: purchase, props: { edition: 'default' } },
  '/sub-purchaseReturn/pages/zdindex': { component: purchase, props: { edition: 'zd' } },
  '/sub-purchaseReturn/pages/xbindex': { component: purchase, props: { edition: 'xb' } },
  '/sub-purchaseReturn/pages/bhindex': { component: purchase, props: { edition: 'bh' } },
} satisfies Routes
