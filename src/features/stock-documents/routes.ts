import type { Routes } from '@/platform/navigation'

const page = () => import('./document/StockDocumentPage.vue')
const line = () => import('./line/StockLinePage.vue')
const list = () => import('./list/StockDocumentList.vue')

// prettier-ignore
export default {
  '/sub-stockenter/pages/stockEnter': { component: page, props: { direction: 'entry', edition: 'default' } },
  '/sub-stockenter/pages/stockout': { component: page, props: { direction: 'out', edition: 'default' } },
  '/sub-stockenter/pages/stockEnterOrderItems': { component: line, props: { direction: 'entry' } },
  '/sub-stockenter/pages/stockoutOrderItems': { component: line, props: { direction: 'out' } },
  '/sub-stockenter/pages/stockEnterList': { component: list, props: { direction: 'entry', edition: 'default' } },
  '/sub-stockenter/pages/stockoutList': { component: list, props: { direction: 'out', edition: 'default' } },
  '/sub-stockenter/pages/receivingRecords': { component: () => import('./receiving/ReceivingList.vue') },
  '/sub-stockenter/pages/receivingEnterDetail': { component: () => import('./receiving/StockInPage.vue') },
  '/sub-stockenter/pages/receivingEnterList': { component: () => import('./receiving/StockInRecords.vue') },
  '/sub-stockenter/pages/receivingQC': { component: () => import('./receiving/InspectionPage.vue') },
} satisfies Routes
