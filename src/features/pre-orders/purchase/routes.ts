/*
 * Maps four page paths to one lazily imported page component, and passes the edition to show as
 * its `name` prop.
 */
import type { Routes } from '@/platform/navigation'

const component = () => import('./PrePurchasePage.vue')

export default {
  '/sub-purchase/pages/preOrderIndex': { component, props: { name: 'default' } },
  '/sub-purchase/pages/zdPreOrderIndex': { component, props: { name: 'zd' } },
  '/sub-purchase/pages/xbPreOrderIndex': { component, props: { name: 'xb' } },
  '/sub-purchase/pages/bhPreOrderIndex': { component, props: { name: 'bh' } },
} satisfies Routes
