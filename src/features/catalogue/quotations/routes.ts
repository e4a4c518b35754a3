/*
 * Registers the quotation list, which a dynamic import loads separately.
 */
import type { Routes } from '@/platform/navigation'

export default {
  '/sub-product/pages/quotationList': { component: () => import('./QuotationList.vue') },
} satisfies Routes
