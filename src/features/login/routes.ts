/*
 * Ties the login, registration and industry paths to pages imported on demand. `openAddress` reads
 * `public`: without a login it opens only routes that carry it.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/pages/login/JudeLoginPage': { component: () => import('./EntryPage.vue') },
  '/pages/login/index': { component: () => import('./LoginPage.vue'), public: true },
  '/pages/login/register': { component: () => import('./RegisterPage.vue'), public: true },
  '/pages/login/resetPassword': { component: () => import('./ResetPassword.vue'), public: true },
  '/pages/login/setPassword': { component: () => import('./SetPassword.vue') },
  '/pages/industry/index': { component: () => import('./IndustryChoice.vue') },
} satisfies Routes
