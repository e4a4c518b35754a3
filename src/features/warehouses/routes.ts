/*
 * Maps the warehouse paths to pages that are imported only when a route asks for them. The
 * overview and the product page serve two paths each and learn their variant from the edition
 * prop, whereas the stock lists and their details have a component for each variant. The two
 * product paths must stay equal to the productPage values of the overview editions, which lead
 * there.
 */
import type { Routes } from '@/platform/navigation'

const overview = () => import('./overview/StockOverview.vue')
const product = () => import('./overview/ProductStockPage.vue')

// prettier-ignore
export default {
  '/sub-warehouse/pages/warehouse': { component: () => import('./tree/WarehouseTree.vue') },
  '/sub-warehouse/pages/addwarehouse': { component: () => import('./tree/WarehouseDetail.vue') },
  '/sub-warehouse/pages/commoditystocks': { component: overview, props: { edition: 'default' } },
  '/sub-warehouse/pages/zdcommoditystocks': { component: overview, props: { edition: 'zd' } },
  '/sub-warehouse/pages/commodityItem': { component: product, props: { edition: 'default' } },
  '/sub-warehouse/pages/zdcommodityItem': { component: product, props: { edition: 'zd' } },
  '/sub-warehouse/pages/commodityStockList': { component: () => import('./stock/TextileStockList.vue') },
  '/sub-warehouse/pages/bhcommodityStockList': { component: () => import('./stock/BhStockList.vue') },
  '/sub-warehouse/pages/stockDetails': { component: () => import('./stock/TextileStockDetails.vue') },
  '/sub-warehouse/pages/bhstockDetails': { component: () => import('./stock/BhStockDetails.vue') },
  '/sub-warehouse/pages/stockList': { component: () => import('./movements/MovementList.vue') },
} satisfies Routes
