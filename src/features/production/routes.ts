/*
 * Maps the paths under /sub-procedure to the components that show them. Each component sits behind
 * a function with a dynamic import, so its code is loaded when that function is called and not
 * together with this table.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/sub-procedure/productionList': { component: () => import('./records/ProductionList.vue') },
  '/sub-procedure/production': { component: () => import('./order/ProductionOrder.vue') },
  '/sub-procedure/components/materialItem': {
    component: () => import('./lines/MaterialEditor.vue'),
  },
  '/sub-procedure/components/cuttingDieItem': { component: () => import('./lines/DieEditor.vue') },
  '/sub-procedure/components/processItem': {
    component: () => import('./lines/ProcedureEditor.vue'),
  },
  '/sub-procedure/components/employees': { component: () => import('./lines/WorkerPicker.vue') },
  '/sub-procedure/components/purchase': { component: () => import('./purchase/PurchasePage.vue') },
} satisfies Routes
