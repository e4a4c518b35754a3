/*
 * Maps two tab-bar paths to pages imported on demand; only one is marked `tab`.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/pages/tabbar/user/index': { component: () => import('./AccountPage.vue'), tab: true },
  '/pages/tabbar/product/index': { component: () => import('./ProductTab.vue') },
} satisfies Routes
