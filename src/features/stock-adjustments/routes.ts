/*
 * Maps six page paths to three lazily loaded components, with `kind` telling the two reports
 * apart. The paths of reports and lines must equal `page` and `lineEditor` in `kinds`, or
 * navigation from there finds no page.
 */
import type { Routes } from '@/platform/navigation'

const list = () => import('./ReportList.vue')
const report = () => import('./report/ReportPage.vue')
const line = () => import('./line/LinePage.vue')

export default {
  '/sub-product/pages/overflowReportList': { component: list, props: { kind: 'overflow' } },
  '/sub-product/pages/overflowReport': { component: report, props: { kind: 'overflow' } },
  '/sub-product/pages/overflowReportItem': { component: line, props: { kind: 'overflow' } },
  '/sub-product/pages/productLossList': { component: list, props: { kind: 'loss' } },
  '/sub-product/pages/productLoss': { component: report, props: { kind: 'loss' } },
  '/sub-product/pages/productLossItem': { component: line, props: { kind: 'loss' } },
} satisfies Routes
