import type { Id, Numeric } from '@/common/values'
import type { Code, Flag, MasterRecord, Named } from './common'

export interface Warehouse extends MasterRecord {
  address?: string
  pid?: Id
  /** The ancestors' ids joined by ",". */
  pids?: string
  subList?: Warehouse[]
  /** The one that the stocktaking plan opens on. */
  first?: Flag
  stores?: Named[]
  // A save names the stores this way.
  storeIds?: Id[]
  storeName?: string
}

/** A SKU's stock in one unit, or in a unit pair. */
export interface AvailableStock {
  num?: Numeric
  pieces?: Numeric
  unitId?: Id
  unitName?: string
  otherUnitNum?: Numeric
  otherUnitName?: string
  /** Set on the row of the stock unit. */
  stockUnit?: Flag
  /** How many stock units one of this unit holds. */
  conversionValue?: Numeric
}

export interface StockRoll {
  stockCountId: Id
  stockId?: Id
  /** The roll's stock, in its own unit. */
  count?: Numeric
  /** The part that is reserved. */
  lockCount?: Numeric
  lockType?: Code
  unitName?: string
  vat?: string
  batch?: string
  colorDiff?: Numeric
  unitPrice?: Numeric
  coefficient?: Numeric
  warehouseId?: Id
  customerName?: string
  /** 2 is a cut piece. */
  clothType?: Code
  remark?: string
}

/** The rolls of one warehouse, dye lot and batch. */
export interface StockRollGroup {
  warehouseId?: Id
  warehouseName?: string
  firstWarehouseId?: Id
  vat?: string
  batch?: string
  totalCount?: Numeric
  totalPieces?: Numeric
  stockCloths?: StockRoll[]
}

export interface SkuRolls {
  productNumber?: string
  productName?: string
  colorName?: string
  productSkuDiffs?: StockRollGroup[]
}

export interface ScannedRoll {
  stockCountId: Id
  skuId?: Id
  stockId?: Id
  vat?: string
  batch?: string
  num?: Numeric
  colorDiff?: Numeric
  unitId?: Id
  unitName?: string
  packSize?: string
}
