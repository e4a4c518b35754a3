/*
 * Maps the page paths for picking notes, their lines, shipping and scanning to the components that
 * show them. Each component sits behind its own dynamic import, so its code is loaded when the
 * route is first needed. Some paths are also written out elsewhere, so a renamed key must be
 * changed there too.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/sub-stockenter/pages/saleDistributionList': { component: () => import('./lists/NoteList.vue') },
  '/sub-stockenter/pages/distributionItemList': {
    component: () => import('./lists/NoteLineList.vue'),
  },
  '/sub-stockenter/pages/shipmentsList': { component: () => import('./lists/ShippingList.vue') },
  '/sub-stockenter/pages/sub/saleDistributionDetail': {
    // openNote leads here through NOTE_PAGE.
    component: () => import('./note/NotePage.vue'),
  },
  '/sub-stockenter/pages/sub/sd_index': { component: () => import('./line/NoteLinePage.vue') },
  '/sub-stockenter/pages/distributionItemDetail': {
    component: () => import('./picking/LinePickingPage.vue'),
  },
  '/sub-stockenter/pages/saleDistributionList2': { component: () => import('./scan/ScanList.vue') },
  '/sub-stockenter/pages/saleDistribution2': { component: () => import('./scan/RollScanPage.vue') },
} satisfies Routes
