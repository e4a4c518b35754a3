import type { Routes } from '@/platform/navigation'

const component = () => import('./ReturnList.vue')

export default {
  '/sub-order/pages/refundList': { component, props: { edition: 'default' } },
  '/sub-order/pages/zdRefundList': { component, props: { edition: 'zd' } },
  '/sub-order/pages/xbRefundList': { component, props: { edition: 'xb' } },
  '/sub-order/pages/bhRefundList': { component, props: { edition: 'bh' } },
} satisfies Routes
