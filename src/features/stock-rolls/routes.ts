/*
 * Maps the paths of the picker, split and merge pages to loaders that import each page when
 * called.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/pages/tabbar/saleOrder/sub/bufferstock': { component: () => import('./PickerPage.vue') },
  '/pages/tabbar/saleOrder/sub/bufferstockSplit': { component: () => import('./SplitPage.vue') },
  '/pages/tabbar/saleOrder/sub/bufferstockMerge': { component: () => import('./MergePage.vue') },
} satisfies Routes
