import type { Routes } from '@/platform/navigation'

export default {
  '/pages/login/JudeLoginPage': { component: () => import('./EntryPage.vue') },
  '/pages/login/index': { component: () => import('./LoginPage.vue'), public: true },
} satisfies Routes
