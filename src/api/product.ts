/*
 * Typed calls for products, their colours, specs, skus and prices. A row can hold a separate
 * method and path under `url`, `url_zd` and `url_bh`, while its request and result types are
 * shared by all of them. Not every row fills each key: `getSkus` and `listByImage` give only
 * `url`, `getSkuPrice` and `detailProductSku` only `url_bh`.
 */
import type { ListQuery, PageResult } from '@/common/request'
import type { Id, Numeric } from '@/common/values'
import { variants, withRemote } from './entry'
import type { ById, Code } from './types/common'
import type {
  BarcodeLookup,
  ColorCard,
  Product,
  ProductBody,
  ProductColor,
  ProductHit,
  ProductRow,
  ProductSpec,
  Quotation,
  Sku,
  SkuPrice,
} from './types/product'

/**
 * Names a single sku for `getSku`. The result type includes null, so callers must handle a
 * combination without a sku.
 */
interface SkuQuery {
  productId: Id
  colorId?: Id
  /** 0 in the default edition, whose lines have no spec. */
  specId?: Id
}

/**
 * The batch form for `getSkus`: one product with many colour and spec pairs. Lines of different
 * products need separate requests, and the `Sku[]` result does not promise one element per pair.
 */
interface SkusQuery {
  productId: Id
  colorAndSpecIds: { colorId?: Id; specId?: Id }[]
}

/** `skuIds` and `unitIds` hold one pair per line. */
export interface SkuPriceQuery {
  customerId?: Id
  /**
   * Paired with `unitIds` by position, so both arrays need the same length and order. Sku 7 in
   * units 1 and 2 gives `skuIds` [7, 7] and `unitIds` [1, 2]; dropping the repeated 7 would shift
   * the later pairs.
   */
  skuIds: Id[]
  unitIds: Id[]
  batch?: string
}

/**
 * The period is required, while company, product and colour only narrow the count.
 */
export interface CutCountQuery {
  companyId?: Id
  productId?: Id
  colorId?: Id
  startTime: string
  endTime: string
}

// prettier-ignore
export const product = withRemote({
  add: variants<ProductBody | ColorCard, Id>('add', '', { url: 'post /product/add', url_zd: 'post /zdb/product/add', url_bh: 'post /grocery/bhProduct/add' }),
  delete: variants<ById>('change', '', { url: 'post /product/del', url_zd: 'post /zdb/product/del', url_bh: 'post /grocery/bhProduct/del' }),
  getSkus: variants<SkusQuery, Sku[]>('read', '', { url: 'post /product/getSkus' }),
  get: variants<ById, Product>('read', '', { url: 'get /product/detail', url_zd: 'get /zdb/product/detail', url_bh: 'get /grocery/bhProduct/detail' }),
  productGroupPage: variants<ListQuery, PageResult<Quotation>>('read', '', { url: 'post /product-quotation-info/product-group-page', url_zd: 'post /product-quotation-info/product-group-page', url_bh: 'post /product-quotation-info/product-group-page' }),
  list: variants<ListQuery, PageResult<ProductRow>>('read', '', { url: 'post /product/list', url_zd: 'post /zdb/product/list', url_bh: 'post /grocery/bhProduct/list' }),
  listByImage: variants<ListQuery, PageResult<ProductRow>>('read', '', { url: 'post /product/listByImage' }),
  simpleList: variants<ListQuery, PageResult<ProductHit>>('read', '', { url: 'post /product/simpleList', url_zd: 'post /zdb/product/simpleList', url_bh: 'post /grocery/bhProduct/simpleList' }),
  colorList: variants<ListQuery, PageResult<ProductColor>>('read', '', { url: 'post /product/colorList', url_zd: 'post /zdb/product/colorList', url_bh: 'post /grocery/bhProduct/colorList' }),
  specList: variants<ListQuery, PageResult<ProductSpec>>('read', '', { url: 'post /product/specList', url_zd: 'post /zdb/product/specList', url_bh: 'post /grocery/bhProduct/specList' }),
  getSku: variants<SkuQuery, Sku | null>('read', '', { url: 'get /product/getSku', url_zd: 'get /zdb/product/getSku', url_bh: 'get /grocery/bhProduct/getSku' }),
  getSkuPrice: variants<SkuPriceQuery, SkuPrice[]>('read', '', { url_bh: 'post /grocery/productSku/getSkuPrice' }),
  detailProductSku: variants<{ barCode: string }, BarcodeLookup | null>('read', '', { url_bh: 'get /grocery/productSku/detail' }),
  update: variants<ProductBody | ColorCard>('change', '', { url: 'post /product/update', url_zd: 'post /zdb/product/update', url_bh: 'post /grocery/bhProduct/update' }),
  oper: variants<{ ids: Id[]; status: Code }>('change', '', { url: 'post /product/oper', url_zd: 'post /zdb/product/oper', url_bh: 'post /grocery/bhProduct/oper' }),
  getCutCount: variants<CutCountQuery, { totalCount?: Numeric } | null>('read', '获取剪版次数', { url: 'post /clothCutRecord/TotalCount', url_zd: '', url_bh: '' }),
})
