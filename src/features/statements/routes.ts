/*
 * Maps page paths to components that are imported on demand, with the debt list and the statement
 * each serving customers and suppliers through one component, told apart by the `side` prop.
 */
import type { Routes } from '@/platform/navigation'

const debtList = () => import('./debts/DebtListPage.vue')
const statement = () => import('./statement/StatementPage.vue')

/**
 * `satisfies` checks the table against `Routes` and still keeps its literal paths in the type.
 */
export default {
  '/sub-finance/receivables_tab': {
    component: debtList,
    props: { side: 'customer', isTab: true },
    tab: true,
  },
  '/sub-finance/receivables': { component: debtList, props: { side: 'customer' } },
  '/sub-finance/payables': { component: debtList, props: { side: 'supplier' } },
  '/sub-finance/customerAccount': { component: statement, props: { side: 'customer' } },
  '/sub-finance/supplierAccount': { component: statement, props: { side: 'supplier' } },
  '/sub-finance/chooseTemplate': { component: () => import('./export/ChooseTemplatePage.vue') },
  '/sub-user/pages/webview': { component: () => import('./viewer/WebViewPage.vue') },
} satisfies Routes
