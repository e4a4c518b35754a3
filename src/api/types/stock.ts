/*
 * Describes stock as the server reports it, from a product's total down to single movements and
 * period balances. A product breaks down by unit and SKU, a SKU by warehouse, dye lot and batch.
 * Shared bases carry the common figures: one for the two stock lists, another for the opening and
 * closing balances of summary and ledger. Apart from product ids, SKU ids and a batch's name, the
 * fields are optional, so a reader must allow for undefined. The types vanish at compile time and
 * check no answer at runtime.
 */
import type { PageResult } from '@/common/request'
import type { Id, Numeric } from '@/common/values'
import type { Code } from './common'
import type { Sku } from './product'
import type { AvailableStock } from './warehouse'

export interface ProductStock {
  productId: Id
  name?: string
  number?: string
  type?: Code
  cateId?: Id
  picture?: string
  pictures?: string[]
  /**
   * No unit is declared beside this total; the quantities that name their unit are in `infoList`.
   */
  num?: Numeric
  pieces?: Numeric
  totalEnter?: Numeric
  totalOutflow?: Numeric
  /** One entry to a unit. */
  infoList?: (AvailableStock & { totalEnter?: Numeric; totalOutflow?: Numeric })[]
  skuList?: Sku[]
}

export interface SkuStock {
  skuId: Id
  colorName?: string
  colorNo?: string
  specName?: string
  pieces?: Numeric
  infoList?: AvailableStock[]
}

export interface UnitStockSum {
  numSum?: Numeric
  piecesSum?: Numeric
  unitId?: Id
  unitName?: string
}

/** A SKU's stock of one warehouse, dye lot and batch. */
export interface StockGroup {
  warehouseName?: string
  supplierName?: string
  num?: Numeric
  unitName?: string
  pieces?: Numeric
  vat?: string
  batch?: string
  colorScale?: Numeric
  defective?: Numeric
  unitPrice?: Numeric
  stockPrice?: Numeric
  enterTime?: string
  /**
   * The quantity is `count` here but `num` in `clothDatas`, so the two lists can't share a reader
   * unchanged.
   */
  clothList?: { count?: Numeric; unitName?: string; pieces?: Numeric }[]
  clothDatas?: { num?: Numeric; remark?: string }[]
}

export interface StockFigures {
  num?: Numeric
  unitName?: string
  pieces?: Numeric
  totalPrice?: Numeric
}

/** One SKU on the stock list. */
export interface StockRow extends StockFigures {
  /**
   * A row may name several warehouses in one string and has no warehouse id, unlike a
   * `BatchStockRow`.
   */
  skuId: Id
  name?: string
  number?: string
  type$?: string
  picture?: string
  colorName?: string
  supplierNames?: string
  warehouseNames?: string
  costPrice?: Numeric
  virtualInventoryCount?: Numeric
  purchaseOrderQuantityCount?: Numeric
  saleOrderQuantityCount?: Numeric
  noOutflowNum?: Numeric
}

/** One SKU, warehouse and batch on the bh stock list. */
export interface BatchStockRow extends StockFigures {
  skuId: Id
  warehouseId?: Id
  warehouseName?: string
  productName?: string
  productNumber?: string
  colorName?: string
  specName?: string
  picture?: string
  batch?: string
  costPrice?: Numeric
  retailPrice?: Numeric
  /** The product's units. */
  infoList?: AvailableStock[]
}

export interface StockBatch {
  /**
   * Not unique by itself if two warehouses hold the same batch; `warehouseId` tells them apart.
   */
  batch: string
  warehouseId?: Id
  warehouseName?: string
  num?: Numeric
}

export interface StockMovement {
  sourceId?: Id
  sourceNo?: string
  sourceType?: Code
  sourceType$?: string
  warehouseName?: string
  orderTime?: string
  batch?: string
  enterCount?: Numeric
  outflowCount?: Numeric
  unitName?: string
  /**
   * The same movement counted in `stockUnitName`, whereas `enterCount` and `outflowCount` are in
   * `unitName`.
   */
  stockUnitEnterCount?: Numeric
  stockUnitOutflowCount?: Numeric
  stockUnitName?: string
  defectiveCount?: Numeric
}

/**
 * The totals are in the stock unit because rows may differ in `unitName`, and such counts can't be
 * added.
 */
export interface StockMovementPage extends PageResult<StockMovement> {
  stockUnitTotalEnterCount?: Numeric
  stockUnitTotalOutflowCount?: Numeric
}

/**
 * A field added here reaches the summary and the ledger, in their rows as well as their totals.
 */
interface StockBalances {
  openingBalanceCount?: Numeric
  openingBalancePrice?: Numeric
  amountClosingBalanceCount?: Numeric
  amountClosingBalancePrice?: Numeric
}

export interface StockSummaryTotals extends StockBalances {
  totalEnterCount?: Numeric
  totalEnterPrice?: Numeric
  totalOutflowCount?: Numeric
  totalOutflowPrice?: Numeric
}

/** One product and unit of the stock summary. */
export interface StockSummaryRow extends StockSummaryTotals {
  productId?: Id
  productName?: string
  unitName?: string
  /**
   * From here on, count and price pairs split the inherited enter and outflow totals by kind of
   * document.
   */
  purchaseCount?: Numeric
  purchasePrice?: Numeric
  purchaseRefundCount?: Numeric
  purchaseRefundPrice?: Numeric
  outProcessCount?: Numeric
  outProcessPrice?: Numeric
  overflowCount?: Numeric
  overflowPrice?: Numeric
  transferInCount?: Numeric
  transferInPrice?: Numeric
  otherEnterStockCount?: Numeric
  otherEnterStockPrice?: Numeric
  saleCount?: Numeric
  salePrice?: Numeric
  saleRefundCount?: Numeric
  saleRefundPrice?: Numeric
  outProcessRefundCount?: Numeric
  outProcessRefundPrice?: Numeric
  lossCount?: Numeric
  lossPrice?: Numeric
  transferOutCount?: Numeric
  transferOutPrice?: Numeric
  deliverSampleCount?: Numeric
  deliverSamplePrice?: Numeric
  otherOutStockCount?: Numeric
  otherOutStockPrice?: Numeric
}

export interface StockLedgerTotals extends StockBalances {
  /**
   * `StockMovement` declares this field and `stockUnitOutflowCount` too. `StockLedgerRow` extends
   * both interfaces, so the types must stay identical or it no longer compiles.
   */
  stockUnitEnterCount?: Numeric
  enterPrice?: Numeric
  stockUnitOutflowCount?: Numeric
  outflowPrice?: Numeric
}

/** A movement with its value and the balance after it. */
export interface StockLedgerRow extends StockMovement, StockLedgerTotals {
  /** In: 3 stock entry, 50 overflow. Out: 2 stock out, 46 loss. */
  orderType?: Code
  orderType$?: string
  number?: string
  styleType?: Code
  customerName?: string
  productType$?: string
  productName?: string
  colorName?: string
  remark?: string
  stockUnitOverflowCount?: Numeric
  stockUnitLossCount?: Numeric
  stockUnitEnterUnitPrice?: Numeric
  stockUnitOutflowUnitPrice?: Numeric
  stockUnitOverflowUnitPrice?: Numeric
  stockUnitLossUnitPrice?: Numeric
  overflowPrice?: Numeric
  lossPrice?: Numeric
}
