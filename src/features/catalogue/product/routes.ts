/*
 * Maps the product pages' paths to components imported on demand; the default, zd and xb paths
 * share ProductEditor.vue and differ only in the edition they pass.
 */
import type { Routes } from '@/platform/navigation'

const component = () => import('./ProductEditor.vue')

export default {
  '/sub-product/pages/productDetail': { component, props: { edition: 'default' } },
  '/sub-product/pages/zd/productDetail': { component, props: { edition: 'zd' } },
  '/sub-product/pages/xb/productDetail': { component, props: { edition: 'xb' } },
  '/sub-product/pages/bh/productDetail': { component: () => import('./bh/BhProductPage.vue') },
  '/sub-product/pages/detail': { component: () => import('./PlaceholderPage.vue') },
} satisfies Routes
