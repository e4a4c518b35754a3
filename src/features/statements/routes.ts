import type { Routes } from '@/platform/navigation'

export default {
  // The login page shows the agreements in it.
  '/sub-user/pages/webview': { component: () => import('./viewer/WebViewPage.vue'), public: true },
} satisfies Routes
