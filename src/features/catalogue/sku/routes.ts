/*
 * Three editions share one SKU editor and tell it their name by prop; bh has a page of its own
 * without one.
 */
import type { Routes } from '@/platform/navigation'

const component = () => import('./SkuEditor.vue')

export default {
  '/sub-product/pages/skuDetail': { component, props: { edition: 'default' } },
  '/sub-product/pages/zd/skuDetail': { component, props: { edition: 'zd' } },
  '/sub-product/pages/xb/skuDetail': { component, props: { edition: 'xb' } },
  '/sub-product/pages/bh/skuDetail': { component: () => import('./BhSkuEditor.vue') },
} satisfies Routes
