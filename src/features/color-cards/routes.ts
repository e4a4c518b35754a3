/*
 * Registers the colour-card record list, the record page and the page for one line, which the
 * record opens.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/sub-order/pages/colorCardReceiveList': { component: () => import('./ColorCardRecordList.vue') },
  '/sub-order/pages/sub/colorCardReceiveDetail': {
    component: () => import('./ColorCardRecordPage.vue'),
  },
  '/sub-order/pages/sub/ccr_index': { component: () => import('./LinePage.vue') },
} satisfies Routes
