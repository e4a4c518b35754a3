/*
 * Puts the four product list paths on one dynamically imported page, so the editions differ here
 * by nothing but the `edition` prop.
 */
import type { Routes } from '@/platform/navigation'

const component = () => import('./ProductList.vue')

export default {
  '/sub-product/pages/productManage': { component, props: { edition: 'default' } },
  '/sub-product/pages/zd/productManage': { component, props: { edition: 'zd' } },
  '/sub-product/pages/xb/productManage': { component, props: { edition: 'xb' } },
  '/sub-product/pages/bh/productManage': { component, props: { edition: 'bh' } },
} satisfies Routes
