import type { Routes } from '@/platform/navigation'

const component = () => import('./PreOrderList.vue')

export default {
  '/sub-order/pages/preOrderList': { component, props: { edition: 'default' } },
  '/sub-order/pages/zdPreOrderList': { component, props: { edition: 'zd' } },
  '/sub-order/pages/xbPreOrderList': { component, props: { edition: 'xb' } },
  '/sub-order/pages/bhPreOrderList': { component, props: { edition: 'bh' } },
} satisfies Routes
