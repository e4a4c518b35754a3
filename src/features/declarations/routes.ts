/*
 * Maps the page paths of declarations to functions that import the components, so a page's code is
 * loaded only when its function is called.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/sub-order/pages/declarationList': { component: () => import('./records/DeclarationList.vue') },
  '/sub-order/pages/declarationItemList': {
    component: () => import('./records/DeclarationLineList.vue'),
  },
  '/sub-order/pages/sub/declarationDetail': {
    component: () => import('./declaration/DeclarationPage.vue'),
  },
  '/sub-order/pages/sub/dc_index': { component: () => import('./line/LinePage.vue') },
} satisfies Routes
