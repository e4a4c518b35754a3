/*
 * Registers the settings pages for units, product types and price groups, each behind its own
 * dynamic import.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/sub-product/pages/unitList': { component: () => import('./UnitList.vue') },
  '/sub-product/pages/productTypeList': { component: () => import('./ProductTypeList.vue') },
  '/sub-product/pages/bh/groupManage': { component: () => import('./PriceGroups.vue') },
} satisfies Routes
