/*
 * Describes the stock reads for products, SKUs, batches and movements, plus the two calls that
 * change rolls. Editions are told apart by separate keys here, not by variants of one key: those
 * starting with "zd" go to /zdb/ paths, those with "Grocery" or "BH" to /grocery/ paths, so the
 * caller picks the key. `merge` turns several `stockCountId` values into one id, and `split` goes
 * the other way from one roll to several parts.
 */
import type { ListQuery, PageResult } from '@/common/request'
import type { Id, Numeric } from '@/common/values'
import { get, post } from './entry'
import type {
  BatchStockRow,
  ProductStock,
  SkuStock,
  StockBatch,
  StockFigures,
  StockGroup,
  StockMovementPage,
  StockRow,
  UnitStockSum,
} from './types/stock'
import type { AvailableStock, ScannedRoll } from './types/warehouse'

/**
 * Shared by the three `getStocksBySkuIds` lookups. Their answers differ: two return a flat array,
 * while `getBHStocksBySkuIds` returns an array of objects that each may hold a `list`, which has
 * to be unwrapped first.
 */
export interface AvailableStockQuery {
  skuIds: Id[]
  /**
   * Neither warehouse field is required by the type, so a query may name SKUs alone.
   */
  warehouseIds?: Id[]
  /** The bh edition names its one warehouse this way. */
  warehouseId?: Id
}

/**
 * Comes from a separate call, not with the page of `stockList`. Send both the same filters, or the
 * totals will describe other rows than those shown.
 */
interface StockListTotals {
  totalNum?: Numeric
  totalPieces?: Numeric
  totalPrice?: Numeric
}

export interface RollSplit {
  /** The roll's `stockCountId`. */
  clothId: Id
  /**
   * One entry for each part: cutting a roll of 100 into 60 and 40 sends two entries, with `count`
   * 60 and 40. The type does not tie their sum to the roll.
   */
  items: { count: Numeric; pieces: Numeric }[]
}

// prettier-ignore
export const stock = {
  productsList: post<ListQuery, PageResult<ProductStock>>('read', '/app/stock/products', '查询产品库存列表', 'off'),
  details: post<ListQuery, PageResult<SkuStock>>('read', '/stock/sku', '查询某产品的商品库存列表', 'off'),
  skuDiff: post<ListQuery, PageResult<StockGroup>>('read', '/stock/skuDiff', '某商品下库存同一颜色差异列表', 'off'),
  skuDiff2: post<ListQuery, PageResult<StockGroup>>('read', '/stock/skuDiff2', '某商品下库存同一颜色差异列表', 'off'),
  zdproductsList: post<ListQuery, PageResult<ProductStock>>('read', '/zdb/app/stock/products', '查询产品库存列表', 'off'),
  getStocksBySkuIds: post<AvailableStockQuery, AvailableStock[]>('read', '/stock/getStocksBySkuIds', '查询产品库存列表', 'off'),
  zdgetStocksBySkuIds: post<AvailableStockQuery, AvailableStock[]>('read', '/zdb/stock/getStocksBySkuIds', '查询产品库存列表', 'off'),
  zddetails: post<ListQuery, PageResult<SkuStock>>('read', '/zdb/stock/sku', '查询某产品的商品库存列表', 'off'),
  stockAggr: post<ListQuery, { stockNum?: Numeric }>('read', '/product/stockAggr', '库存统计数据', 'off'),
  zdstockAggr: post<ListQuery, { stockNum?: Numeric }>('read', '/zdb/product/stockAggr', '库存统计数据', 'off'),
  totalCount: post<ListQuery, { sum?: UnitStockSum[] }>('read', '/stock/TotalCount', '库存总数', 'off'),
  getBHStocksBySkuIds: post<AvailableStockQuery, { list?: AvailableStock[] }[]>('read', '/grocery/stock/getStocksBySkuIds', '库存总数', 'off'),
  stockList: post<ListQuery, PageResult<StockRow>>('read', '/stock/stockList', '库存列表', 'off'),
  skuGrocery: post<ListQuery, PageResult<BatchStockRow>>('read', '/grocery/stock/stockList', '库存列表', 'off'),
  batchListGrocery: post<ListQuery, PageResult<StockBatch>>('read', '/grocery/stock/batchList', '库存列表', 'off'),
  outAndInListGrocery: post<ListQuery, StockMovementPage>('read', '/grocery/stock/outAndInList', '库存列表', 'off'),
  outAndInList: post<ListQuery, StockMovementPage>('read', '/stock/outAndInList', '库存列表', 'off'),
  stockListTotal: post<ListQuery, StockListTotals>('read', '/stock/stockListTotal', '库存合计', 'off'),
  scan: get<{ stockCountId: Id }, ScannedRoll>('/stock/scan', '库存合计', 'off'),
  merge: post<{ stockCountIds: Id[] }, Id>('change', '/stock/cloth/merge', '库存合计', 'on'),
  split: post<RollSplit>('add', '/stock/cloth/split', '库存合计', 'on'),
  stockTotalCount: post<ListQuery, StockFigures & { data?: StockFigures[] }>('read', '/grocery/stock/totalCount', '库存总览合计', 'on'),
}
