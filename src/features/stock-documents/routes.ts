/*
 * Maps page paths to loaders and fixed props. The paths of an edition follow one pattern, with a
 * document, a line and a list page for each direction, and the receiving pages follow at the end
 * without props. A component that serves several editions gets `edition` as a prop; one that
 * serves a single edition gets only `direction`. Nothing is imported until a loader is called.
 */
import type { Routes } from '@/platform/navigation'

/**
 * Serves `default`, `zd` and `xb`, so each of its routes must name the edition.
 */
const page = () => import('./document/StockDocumentPage.vue')
/**
 * The line page of the `default` edition only, hence no `edition` prop on its routes.
 */
const line = () => import('./line/TextileLinePage.vue')
/**
 * `bh` has a document page of its own, so its routes pass the direction alone.
 */
const goodsPage = () => import('./document/BhStockPage.vue')
/**
 * Used by the two `zd` line routes, which differ only in direction.
 */
const pairLine = () => import('./line/ZdLinePage.vue')
/**
 * Used by the two `xb` line routes in the same way.
 */
const gridLine = () => import('./line/XbLinePage.vue')
/**
 * Used by the two `bh` line routes in the same way.
 */
const goodsLine = () => import('./line/BhLinePage.vue')
/**
 * The one page that all four editions share. Its `edition` has to be a key of `listKinds`, where
 * the differences between the lists are kept.
 */
const list = () => import('./list/StockDocumentList.vue')

// prettier-ignore
export default {
  '/sub-stockenter/pages/stockEnter': { component: page, props: { direction: 'entry', edition: 'default' } },
  '/sub-stockenter/pages/stockout': { component: page, props: { direction: 'out', edition: 'default' } },
  '/sub-stockenter/pages/stockEnterOrderItems': { component: line, props: { direction: 'entry' } },
  '/sub-stockenter/pages/stockoutOrderItems': { component: line, props: { direction: 'out' } },
  '/sub-stockenter/pages/stockEnterList': { component: list, props: { direction: 'entry', edition: 'default' } },
  '/sub-stockenter/pages/stockoutList': { component: list, props: { direction: 'out', edition: 'default' } },
  '/sub-stockenter/pages/zd/stockEnter': { component: page, props: { direction: 'entry', edition: 'zd' } },
  '/sub-stockenter/pages/zd/stockEnterOrderItems': { component: pairLine, props: { direction: 'entry' } },
  '/sub-stockenter/pages/zd/stockEnterList': { component: list, props: { direction: 'entry', edition: 'zd' } },
  '/sub-stockenter/pages/zd/stockout': { component: page, props: { direction: 'out', edition: 'zd' } },
  '/sub-stockenter/pages/zd/stockoutOrderItems': { component: pairLine, props: { direction: 'out' } },
  '/sub-stockenter/pages/zd/stockoutList': { component: list, props: { direction: 'out', edition: 'zd' } },
  '/sub-stockenter/pages/xb/stockEnter': { component: page, props: { direction: 'entry', edition: 'xb' } },
  '/sub-stockenter/pages/xb/stockEnterOrderItems': { component: gridLine, props: { direction: 'entry' } },
  '/sub-stockenter/pages/xb/stockEnterList': { component: list, props: { direction: 'entry', edition: 'xb' } },
  '/sub-stockenter/pages/xb/stockout': { component: page, props: { direction: 'out', edition: 'xb' } },
  '/sub-stockenter/pages/xb/stockoutOrderItems': { component: gridLine, props: { direction: 'out' } },
  '/sub-stockenter/pages/xb/stockoutList': { component: list, props: { direction: 'out', edition: 'xb' } },
  '/sub-stockenter/pages/bh/stockEnter': { component: goodsPage, props: { direction: 'entry' } },
  '/sub-stockenter/pages/bh/stockEnterOrderItems': { component: goodsLine, props: { direction: 'entry' } },
  '/sub-stockenter/pages/bh/stockEnterList': { component: list, props: { direction: 'entry', edition: 'bh' } },
  '/sub-stockenter/pages/bh/stockout': { component: goodsPage, props: { direction: 'out' } },
  '/sub-stockenter/pages/bh/stockoutOrderItems': { component: goodsLine, props: { direction: 'out' } },
  '/sub-stockenter/pages/bh/stockoutList': { component: list, props: { direction: 'out', edition: 'bh' } },
  '/sub-stockenter/pages/receivingRecords': { component: () => import('./receiving/ReceivingList.vue') },
  '/sub-stockenter/pages/receivingEnterDetail': { component: () => import('./receiving/StockInPage.vue') },
  '/sub-stockenter/pages/receivingEnterList': { component: () => import('./receiving/StockInRecords.vue') },
  '/sub-stockenter/pages/receivingQC': { component: () => import('./receiving/InspectionPage.vue') },
} satisfies Routes
