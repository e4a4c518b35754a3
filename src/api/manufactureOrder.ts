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
} from './types/production'

export interface Procedure extends MasterRecord {
  code?: string
  cost?: Numeric
}

export interface Asset extends MasterRecord, InUnit {
  unitPrice?: Numeric
  count?: Numeric
}

type FinishedSku = Pick<ProductionOrder, 'productId' | 'colorId' | 'specId'>

/** A name that was only typed goes under the key of its id. */
export type Archive = Pick<
  ProductionOrder,
  keyof FinishedSku | 'unitId' | 'placeTotal' | 'bomItems' | 'procedureItems'
>

export interface MaterialQuery extends SpecAndColor {
  productId?: Id
  materialId?: Id
  materialSkuId?: Id
  warehouseId?: Id
}

export interface FinishedGoodsEntry extends ById {
  count: Numeric
  unitPrice: Numeric
}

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
  procedureList: post<ListQuery, Procedure[]>('/xbc/procedure/simpleList', '', 'off'),
  procedureDetail: get<ById, Procedure>('/xbc/procedure/detail', '', 'off'),
  assetList: post<ListQuery, Asset[]>('/asset/simpleList', '', 'off'),
  assetDetail: get<ById, Asset>('/asset/detail', '', 'off'),
  productNum: post<MaterialQuery, { num?: Numeric; enterUnitPrice?: Numeric } | null>('/xbc/stock/productNum', '', 'off'),
  useCount: post<MaterialQuery, { occupyCount?: Numeric } | null>('/xbc/produceOrder/useCount', '', 'off'),
  insertOrUpdate: post<ProductionOrder, ProductionOrder>('/xbc/produceOrder/insertOrUpdate', '', 'off'),
  detail: get<ById, ProductionOrder>('/xbc/produceOrder/detail', '', 'off'),
  del: post<ById>('/xbc/produceOrder/del', '', 'off'),
  dataList: post<MaterialQuery, { bomItems?: MaterialDemand[]; sourceItems?: MaterialPreorder[] } | null>('/xbc/preorderOrder/dataList', '', 'off'),
  toPreorder: post<MaterialPurchase>('/xbc/preorderOrder/toPreorder', '', 'off'),
  preorderDet: post<{ bomId?: Id }, LinePreorder | null>('/xbc/preorderOrder/detail', '', 'off'),
  enterCount: post<ById, { count?: Numeric } | null>('/xbc/produceOrder/enterCount', '', 'off'),
  stockEnter: post<FinishedGoodsEntry>('/xbc/produceOrder/stockEnter', '', 'off'),
  bomList: post<FinishedSku, BomItem[]>('/xbc/skuBom/list', '', 'off'),
  bomProcedureList: post<FinishedSku, ProcedureItem[]>('/xbc/skuProcedure/list', '', 'off'),
  updateBom: post<Archive>('/xbc/skuBom/update', '', 'off'),
  updateProcedure: post<Archive>('/xbc/skuProcedure/update', '', 'off'),
  list: post<ListQuery, PageResult<ProductionOrder>>('/xbc/produceOrder/list', '', 'off'),
}
