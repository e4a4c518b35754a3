/*
 * Maps the stocktaking paths to their pages, each imported only when its route asks for it.
 * Records and details share one component between two editions, told apart by the edition prop,
 * while the line pages are separate components and need no prop.
 */
import type { Routes } from '@/platform/navigation'

const sheet = () => import('./sheet/CountSheetPage.vue')
const records = () => import('./lists/CountRecords.vue')

// prettier-ignore
export default {
  '/sub-stockenter/pages/stockTakingPlan': { component: () => import('./lists/CountPlan.vue') },
  '/sub-stockenter/pages/stockTakingRecords': { component: records, props: { edition: 'default' } },
  '/sub-stockenter/pages/bh/stockTakingRecords': { component: records, props: { edition: 'bh' } },
  '/sub-stockenter/pages/stockTakingDetail': { component: sheet, props: { edition: 'default' } },
  '/sub-stockenter/pages/bh/stockTakingDetail': { component: sheet, props: { edition: 'bh' } },
  '/sub-stockenter/pages/stockTakingItem': { component: () => import('./line/textile/CountLinePage.vue') },
  '/sub-stockenter/pages/bh/stockTakingItem': { component: () => import('./line/bh/GoodsCountPage.vue') },
} satisfies Routes
