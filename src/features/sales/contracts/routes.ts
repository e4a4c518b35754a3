/*
 * Maps the contract list and the contract detail to their pages, imported on demand.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/sub-order/pages/eContractList': { component: () => import('./ContractList.vue') },
  '/sub-order/pages/eContractDet': { component: () => import('./ContractDetail.vue') },
} satisfies Routes
