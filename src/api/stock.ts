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

export interface AvailableStockQuery {
  skuIds: Id[]
  warehouseIds?: Id[]
  /** The bh edition names its one warehouse this way. */
  warehouseId?: Id
}

interface StockListTotals {
  totalNum?: Numeric
  totalPieces?: Numeric
  totalPrice?: Numeric
}

export interface RollSplit {
  /** The roll's `stockCountId`. */
  clothId: Id
  items: { count: Numeric; pieces: Numeric }[]
}

// prettier-ignore
export const stock = {
  productsList: post<ListQuery, PageResult<ProductStock>>('/app/stock/products', '查询产品库存列表', 'off'),
  details: post<ListQuery, PageResult<SkuStock>>('/stock/sku', '查询某产品的商品库存列表', 'off'),
  skuDiff: post<ListQuery, PageResult<StockGroup>>('/stock/skuDiff', '某商品下库存同一颜色差异列表', 'off'),
  skuDiff2: post<ListQuery, PageResult<StockGroup>>('/stock/skuDiff2', '某商品下库存同一颜色差异列表', 'off'),
  zdproductsList: post<ListQuery, PageResult<ProductStock>>('/zdb/app/stock/products', '查询产品库存列表', 'off'),
  getStocksBySkuIds: post<AvailableStockQuery, AvailableStock[]>('/stock/getStocksBySkuIds', '查询产品库存列表', 'off'),
  zdgetStocksBySkuIds: post<AvailableStockQuery, AvailableStock[]>('/zdb/stock/getStocksBySkuIds', '查询产品库存列表', 'off'),
  zddetails: post<ListQuery, PageResult<SkuStock>>('/zdb/stock/sku', '查询某产品的商品库存列表', 'off'),
  stockAggr: post<ListQuery, { stockNum?: Numeric }>('/product/stockAggr', '库存统计数据', 'off'),
  zdstockAggr: post<ListQuery, { stockNum?: Numeric }>('/zdb/product/stockAggr', '库存统计数据', 'off'),
  totalCount: post<ListQuery, { sum?: UnitStockSum[] }>('/stock/TotalCount', '库存总数', 'off'),
  getBHStocksBySkuIds: post<AvailableStockQuery, { list?: AvailableStock[] }[]>('/grocery/stock/getStocksBySkuIds', '库存总数', 'off'),
  stockList: post<ListQuery, PageResult<StockRow>>('/stock/stockList', '库存列表', 'off'),
  skuGrocery: post<ListQuery, PageResult<BatchStockRow>>('/grocery/stock/stockList', '库存列表', 'off'),
  batchListGrocery: post<ListQuery, PageResult<StockBatch>>('/grocery/stock/batchList', '库存列表', 'off'),
  outAndInListGrocery: post<ListQuery, StockMovementPage>('/grocery/stock/outAndInList', '库存列表', 'off'),
  outAndInList: post<ListQuery, StockMovementPage>('/stock/outAndInList', '库存列表', 'off'),
  stockListTotal: post<ListQuery, StockListTotals>('/stock/stockListTotal', '库存合计', 'off'),
  scan: get<{ stockCountId: Id }, ScannedRoll>('/stock/scan', '库存合计', 'off'),
  merge: post<{ stockCountIds: Id[] }, Id>('/stock/cloth/merge', '库存合计', 'on'),
  split: post<RollSplit>('/stock/cloth/split', '库存合计', 'on'),
  stockTotalCount: post<ListQuery, StockFigures & { data?: StockFigures[] }>('/grocery/stock/totalCount', '库存总览合计', 'on'),
}
