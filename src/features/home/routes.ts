/*
 * Ties the home and function paths to pages whose code is imported only when `component` is
 * called. `satisfies` checks the table against `Routes` and keeps its literal type, and two
 * entries carry `tab: true`.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/pages/tabbar/home/index': { component: () => import('./office/OfficeHome.vue'), tab: true },
  '/pages/tabbar/home/staffHome': { component: () => import('./workshop/WorkshopHome.vue') },
  '/pages/tabbar/home/scanLogin': { component: () => import('./scan/ScanLogin.vue') },
  '/pages/tabbar/home/scanResult': { component: () => import('./scan/ScanResult.vue') },
  '/pages/tabbar/func/index': {
    component: () => import('./functions/FunctionCentre.vue'),
    tab: true,
  },
  '/pages/tabbar/func/commonFunc': { component: () => import('./functions/CommonFunctions.vue') },
} satisfies Routes
