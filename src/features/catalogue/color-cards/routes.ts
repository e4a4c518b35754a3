/*
 * Maps the colour card list and editor paths to components imported on demand.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/sub-product/pages/colorCardManage': { component: () => import('./ColorCardList.vue') },
  '/sub-product/pages/colorCardDetail': { component: () => import('./ColorCardEditor.vue') },
} satisfies Routes
