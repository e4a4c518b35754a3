/*
 * Serves eight return list paths with a single component. Its `side` and `edition` props match the
 * keys of `listSides` and of the `editions` in it, so a path for a new edition needs an entry
 * there on its side as well.
 */
import type { Routes } from '@/platform/navigation'

/**
 * One shared loader, so the paths differ in nothing but their props.
 */
const component = () => import('./ReturnList.vue')

export default {
  '/sub-order/pages/refundList': { component, props: { side: 'sale', edition: 'default' } },
  '/sub-order/pages/zdRefundList': { component, props: { side: 'sale', edition: 'zd' } },
  '/sub-order/pages/xbRefundList': { component, props: { side: 'sale', edition: 'xb' } },
  '/sub-order/pages/bhRefundList': { component, props: { side: 'sale', edition: 'bh' } },
  '/sub-order/pages-purchase/purchaseRefundList': {
    component,
    props: { side: 'purchase', edition: 'default' },
  },
  '/sub-order/pages-purchase/zdPurchaseRefundList': {
    component,
    props: { side: 'purchase', edition: 'zd' },
  },
  '/sub-order/pages-purchase/xbPurchaseRefundList': {
    component,
    props: { side: 'purchase', edition: 'xb' },
  },
  '/sub-order/pages-purchase/bhPurchaseRefundList': {
    component,
    props: { side: 'purchase', edition: 'bh' },
  },
} satisfies Routes
