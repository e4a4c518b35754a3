/*
 * Maps four line page paths to components that load on demand; two of them use shared buying pages
 * and differ through props.
 */
import type { Routes } from '@/platform/navigation'

/**
 * The zd and the xb route pass this same object, so a change here reaches both.
 */
const params = { key: 'switchPrePurchaseParams', group: '4' }

export default {
  '/sub-purchase/pages/preOrderItems': { component: () => import('./TextileLinePage.vue') },
  '/sub-purchase/pages/zdPreOrderItems': {
    component: () => import('@/documents/buying/PairLinePage.vue'),
    props: { params, stock: true, stockless: true },
  },
  '/sub-purchase/pages/xbPreOrderItems': {
    component: () => import('@/documents/buying/GridLinePage.vue'),
    props: {
      params,
      remark: true,
      listedUnit: true,
      numberNames: true,
      rounds: true,
    },
  },
  '/sub-purchase/pages/bhPreOrderItems': { component: () => import('./BhLinePage.vue') },
} satisfies Routes
