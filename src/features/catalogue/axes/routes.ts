/*
 * Both management pages share one lazily imported component, told apart by `kind`.
 */
import type { Routes } from '@/platform/navigation'

const component = () => import('./AxisPage.vue')

export default {
  '/sub-product/pages/colorManage': { component, props: { kind: 'color' } },
  '/sub-product/pages/specManage': { component, props: { kind: 'spec' } },
} satisfies Routes
