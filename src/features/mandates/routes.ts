import type { Routes } from '@/platform/navigation'

export default {
  '/sub-factory/mandate/bind': { component: () => import('./BindPage.vue') },
  '/sub-factory/mandate/companyList': { component: () => import('./FactoryList.vue') },
  '/sub-factory/mandate/processList': { component: () => import('./RecordList.vue') },
  '/sub-factory/mandate/process': { component: () => import('./ProgressPage.vue') },
} satisfies Routes
