/*
 * Maps the electroplating addresses to pages loaded on demand. The order's line editor is the
 * shared buying page, adapted by props, while the return has its own. The papers, `useOrder` and
 * `platingReturn` repeat some of these addresses as text, so a renamed path must be changed there
 * too.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/sub-electroplate/pages/electroplate': { component: () => import('./OrderPage.vue') },
  '/sub-electroplate/pages/orderItems': {
    component: () => import('@/documents/buying/PairLinePage.vue'),
    props: {
      numberLabel: '电镀厂编号',
      stockless: true,
      confirmCloses: true,
    },
  },
  '/sub-electroplate/pages/electroplateReturn': { component: () => import('./ReturnPage.vue') },
  '/sub-electroplate/pages/returnOrderItems': { component: () => import('./ReturnLine.vue') },
  '/sub-electroplate/pages/associatedsalesorder': { component: () => import('./OrderPicker.vue') },
  '/sub-electroplate/pages/electroplateList': { component: () => import('./OrderList.vue') },
  '/sub-electroplate/pages/electroplateReturnList': { component: () => import('./ReturnList.vue') },
} satisfies Routes
