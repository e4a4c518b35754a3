/*
 * Maps four page paths to two components that load on demand; the `side` prop tells them whether
 * they serve sales or purchases, so each path must carry the right one.
 */
import type { Routes } from '@/platform/navigation'

const list = () => import('./ComplaintList.vue')
const page = () => import('./ComplaintPage.vue')

// prettier-ignore
export default {
  '/sub-order/pages/saleComplaintList': { component: list, props: { side: 'sale' } },
  '/sub-order/pages/sub/saleComplaint': { component: page, props: { side: 'sale' } },
  '/sub-order/pages-purchase/purchaseComplaintList': { component: list, props: { side: 'purchase' } },
  '/sub-purchase/pages/purchaseComplaint': { component: page, props: { side: 'purchase' } },
} satisfies Routes
