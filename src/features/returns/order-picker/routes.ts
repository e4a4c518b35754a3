/*
 * Ties the order picker pages to their components, imported on demand. Four paths share the sales
 * order picker and differ by `edition`; purchase returns have a picker of their own.
 */
import type { Routes } from '@/platform/navigation'

const component = () => import('./OrderPicker.vue')

export default {
  '/sub-refundorder/pages/associatedsalesorder': { component, props: { edition: 'default' } },
  '/sub-refundorder/pages/zdassociatedsalesorder': { component, props: { edition: 'zd' } },
  '/sub-refundorder/pages/xbassociatedsalesorder': { component, props: { edition: 'xb' } },
  '/sub-refundorder/pages/bhassociatedsalesorder': { component, props: { edition: 'bh' } },
  '/sub-purchaseReturn/pages/associatedsalesorder': {
    component: () => import('./PurchaseOrderPicker.vue'),
  },
} satisfies Routes
