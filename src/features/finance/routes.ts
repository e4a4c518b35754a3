/*
 * Maps page paths to components that load on demand. Where two paths share a component, the kind
 * prop tells it which side to show, so a path with the wrong kind would open the right page on the
 * wrong data.
 */
import type { Routes } from '@/platform/navigation'

const money = () => import('./money/MoneyPage.vue')
const records = () => import('./records/MoneyList.vue')
/**
 * The two paths that use this must equal the page values in noncoreSides.
 */
const noncore = () => import('./noncore/NoncorePage.vue')
/**
 * Its paths are likewise repeated there as lineEditor; change both places together.
 */
const noncoreLine = () => import('./noncore/LinePage.vue')
/**
 * Serves income and expense lists alike, told apart by kind alone.
 */
const noncoreList = () => import('./noncore/NoncoreList.vue')

// prettier-ignore
export default {
  '/sub-finance/financedetail': { component: money, props: { kind: 'receipt' } },
  '/sub-finance/paymentDetail': { component: money, props: { kind: 'payment' } },
  '/sub-finance/collectionrecord': { component: records, props: { kind: 'receipt' } },
  '/sub-finance/paymentList': { component: records, props: { kind: 'payment' } },
  '/sub-home/pages/collection': { component: () => import('./quick/QuickReceipt.vue') },
  '/sub-finance/SAccount': { component: () => import('./accounts/AccountList.vue') },
  '/sub-finance/SADetail': { component: () => import('./accounts/AccountDetail.vue') },
  '/sub-finance/payTypeList': { component: () => import('./methods/PayTypeList.vue') },
  '/sub-otherOrder/pages/otherIncome': { component: noncore, props: { kind: 'income' } },
  '/sub-otherOrder/pages/otherExpense': { component: noncore, props: { kind: 'expense' } },
  '/sub-otherOrder/pages/oiItem': { component: noncoreLine, props: { kind: 'income' } },
  '/sub-otherOrder/pages/oeItem': { component: noncoreLine, props: { kind: 'expense' } },
  '/sub-order/pages-other/otherIncomeList': { component: noncoreList, props: { kind: 'income' } },
  '/sub-order/pages-other/otherExpenseList': { component: noncoreList, props: { kind: 'expense' } },
} satisfies Routes
