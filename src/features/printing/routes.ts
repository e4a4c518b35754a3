/*
 * Maps the print paths to lazily imported pages; two paths share the stock-up page, and
 * printsLabel tells them apart.
 */
import type { Routes } from '@/platform/navigation'

const stockUpPage = () => import('./stock-up/StockUpPrintPage.vue')

export default {
  '/pages/tabbar/saleOrder/sub/print': {
    component: () => import('./template/TemplatePrintPage.vue'),
  },
  '/pages/tabbar/saleOrder/sub/print2': { component: stockUpPage },
  '/pages/tabbar/saleOrder/sub/printMark': { component: stockUpPage, props: { printsLabel: true } },
} satisfies Routes
