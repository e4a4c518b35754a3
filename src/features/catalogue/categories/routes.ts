/*
 * Maps the category list and editor paths to components imported on demand.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/sub-product/pages/categoryManage': { component: () => import('./CategoryList.vue') },
  '/sub-product/pages/addCategory': { component: () => import('./CategoryEditor.vue') },
} satisfies Routes
