/*
 * Ties the paths of the reports and of the wage settlements to their pages. Each component is a
 * function around `import()`, so a page's code is fetched only when that function is called. The
 * party reports share one component and differ by `kind`, whose values are the keys of
 * `partyReports`; the other routes pass no props. `satisfies Routes` checks the entries while the
 * table's type keeps its literal paths.
 */
import type { Routes } from '@/platform/navigation'

/**
 * Named because four routes use it. The other imports stand inline, as each serves a single route,
 * and a fifth party report would need only a new `kind` and a path.
 */
const partyReport = () => import('./parties/PartyReport.vue')

// prettier-ignore
export default {
  '/sub-reportModule/pages/salesStatement': { component: partyReport, props: { kind: 'sale' } },
  '/sub-reportModule/pages/refundStatement': { component: partyReport, props: { kind: 'saleRefund' } },
  '/sub-reportModule/pages/purchaseStatement': { component: partyReport, props: { kind: 'purchase' } },
  '/sub-reportModule/pages/purchaseRefundStatement': { component: partyReport, props: { kind: 'purchaseRefund' } },
  '/sub-reportModule/pages/productSales': { component: () => import('./products/ProductSales.vue') },
  '/sub-reportModule/pages/saleStat': { component: () => import('./columns/SalesSummary.vue') },
  '/sub-reportModule/pages/salesmanList': { component: () => import('./columns/SalesLines.vue') },
  '/sub-reportModule/pages/stockSummaryStat': { component: () => import('./columns/StockSummary.vue') },
  '/sub-reportModule/pages/performanceList': { component: () => import('./staff/PerformanceList.vue') },
  '/sub-reportModule/pages/receiveList': { component: () => import('./staff/ReceiptDetails.vue') },
  '/sub-reportModule/pages/profitList': { component: () => import('./profit/ProfitList.vue') },
  '/sub-reportModule/pages/itemProfit': { component: () => import('./commission/LineCommissions.vue') },
  '/sub-reportModule/pages/employeeCommissionList': { component: () => import('./commission/OrderCommissions.vue') },
  '/sub-reportModule/pages/employeeCommission': { component: () => import('./commission/CommissionRecords.vue') },
  '/sub-reportModule/pages/statementFlowList': { component: () => import('./funds/FundFlow.vue') },
  '/sub-reportModule/pages/manageFlowList': { component: () => import('./funds/FlowCategories.vue') },
  '/sub-finance/settlementStatistics': { component: () => import('./wages/WageSummaries.vue') },
  '/sub-finance/settlementDet': { component: () => import('./wages/WageLines.vue') },
  '/sub-finance/deductionDetails': { component: () => import('./wages/Deductions.vue') },
} satisfies Routes
