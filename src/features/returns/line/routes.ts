/*
 * Maps the page paths of the return line editors, for sales and for purchases, to components that
 * load when a page is first opened.
 */
import type { Routes } from '@/platform/navigation'

/**
 * One component serves both grid paths; the `side` prop tells it which return it edits.
 */
const grid = () => import('./GridLine.vue')

/**
 * The sale paths must match the `editor` paths in document/sale/lines.ts.
 */
export default {
  '/sub-refundorder/pages/orderItems': { component: () => import('./sale/RollLine.vue') },
  '/sub-refundorder/pages/zdorderItems': { component: () => import('./sale/PairLine.vue') },
  '/sub-refundorder/pages/xborderItems': { component: grid, props: { side: 'sale' } },
  '/sub-refundorder/pages/bhorderItems': { component: () => import('./sale/GoodsLine.vue') },
  '/sub-purchaseReturn/pages/orderItems': { component: () => import('./purchase/RollLine.vue') },
  '/sub-purchaseReturn/pages/zdorderItems': { component: () => import('./purchase/PairLine.vue') },
  '/sub-purchaseReturn/pages/xborderItems': { component: grid, props: { side: 'purchase' } },
  '/sub-purchaseReturn/pages/bhorderItems': { component: () => import('./purchase/GoodsLine.vue') },
} satisfies Routes
