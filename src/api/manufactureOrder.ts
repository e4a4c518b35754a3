/*
 * Covers production orders with their materials, procedures, stock entry and preorders. Saving an
 * order passes through `sendOnce` only while it has no id; `toPreorder` and `stockEnter` are 'add'
 * entries and do so at every call. Several of the single-object reads may answer null, which
 * callers must handle before using a field.
 */
import type { ListQuery, PageResult } from '@/common/request'
import type { Id, Numeric } from '@/common/values'
import { get, post } from './entry'
import type { ById, MasterRecord } from './types/common'
import type {
  BomItem,
  InUnit,
  MaterialDemand,
  MaterialPreorder,
  MaterialPurchase,
  ProcedureItem,
  ProductionOrder,
  SpecAndColor,
} from './types/production-order'

export interface CostedProcedure extends MasterRecord {
  code?: string
  cost?: Numeric
}

/**
 * `assetList` answers these as a plain array, not as a page, although it takes a list query.
 */
export interface Asset extends MasterRecord, InUnit {
  unitPrice?: Numeric
  count?: Numeric
}

/**
 * Product, colour and specification together select a bill of materials or a procedure list.
 * `Archive` repeats these keys so that an update reaches the same combination.
 */
type FinishedSku = Pick<ProductionOrder, 'productId' | 'colorId' | 'specId'>

/** A name that was only typed goes under the key of its id. */
export type Archive = Pick<
  ProductionOrder,
  keyof FinishedSku | 'unitId' | 'placeTotal' | 'bomItems' | 'procedureItems'
>

/**
 * Shared by the reads `productNum`, `useCount` and `dataList`. Its own fields are all optional, so
 * the compiler will not notice a forgotten filter.
 */
export interface MaterialQuery extends SpecAndColor {
  productId?: Id
  materialId?: Id
  materialSkuId?: Id
  warehouseId?: Id
}

/**
 * The `id` does not make a repeat harmless: `stockEnter` adds at every call, so sending a count of
 * 50 twice enters it twice.
 */
export interface FinishedGoodsEntry extends ById {
  count: Numeric
  unitPrice: Numeric
}

/**
 * What `preorderDet` answers for a `bomId`; it may be null, and any field may be missing.
 */
interface LinePreorder {
  orderTime?: string
  remark?: string
  supplierId?: Id
  supplierName?: string
  totalCount?: Numeric
  unitPrice?: Numeric
}

// prettier-ignore
export const manufactureOrder = {
  procedureList: post<ListQuery, CostedProcedure[]>('read', '/xbc/procedure/simpleList', '', 'off'),
  procedureDetail: get<ById, CostedProcedure>('/xbc/procedure/detail', '', 'off'),
  assetList: post<ListQuery, Asset[]>('read', '/asset/simpleList', '', 'off'),
  assetDetail: get<ById, Asset>('/asset/detail', '', 'off'),
  productNum: post<MaterialQuery, { num?: Numeric; enterUnitPrice?: Numeric } | null>('read', '/xbc/stock/productNum', '', 'off'),
  useCount: post<MaterialQuery, { occupyCount?: Numeric } | null>('read', '/xbc/produceOrder/useCount', '', 'off'),
  insertOrUpdate: post<ProductionOrder, ProductionOrder>('save', '/xbc/produceOrder/insertOrUpdate', '', 'off'),
  detail: get<ById, ProductionOrder>('/xbc/produceOrder/detail', '', 'off'),
  del: post<ById>('change', '/xbc/produceOrder/del', '', 'off'),
  dataList: post<MaterialQuery, { bomItems?: MaterialDemand[]; sourceItems?: MaterialPreorder[] } | null>('read', '/xbc/preorderOrder/dataList', '', 'off'),
  toPreorder: post<MaterialPurchase>('add', '/xbc/preorderOrder/toPreorder', '', 'off'),
  preorderDet: post<{ bomId?: Id }, LinePreorder | null>('read', '/xbc/preorderOrder/detail', '', 'off'),
  enterCount: post<ById, { count?: Numeric } | null>('read', '/xbc/produceOrder/enterCount', '', 'off'),
  stockEnter: post<FinishedGoodsEntry>('add', '/xbc/produceOrder/stockEnter', '', 'off'),
  bomList: post<FinishedSku, BomItem[]>('read', '/xbc/skuBom/list', '', 'off'),
  bomProcedureList: post<FinishedSku, ProcedureItem[]>('read', '/xbc/skuProcedure/list', '', 'off'),
  updateBom: post<Archive>('change', '/xbc/skuBom/update', '', 'off'),
  updateProcedure: post<Archive>('change', '/xbc/skuProcedure/update', '', 'off'),
  list: post<ListQuery, PageResult<ProductionOrder>>('read', '/xbc/produceOrder/list', '', 'off'),
}
