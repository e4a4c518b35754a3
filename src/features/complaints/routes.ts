import type { Routes } from '@/platform/navigation'

export default {
  '/sub-order/pages/saleComplaintList': { component: () => import('./ComplaintList.vue') },
  '/sub-order/pages/sub/saleComplaint': { component: () => import('./ComplaintPage.vue') },
} satisfies Routes
