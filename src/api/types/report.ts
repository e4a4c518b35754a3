/** The rows and totals of the reports. The server may leave any figure out. */
import type { PageResult } from '@/common/request/types'
import type { Id, Numeric } from '@/common/values'
import type { Code, Flag } from './common'

/**
 * Turns a union of names into an object type with one optional number per name: `Figures<'a' |
 * 'b'>` is `{ a?: Numeric; b?: Numeric }`. Since each key may be missing, code that reads one has
 * to handle undefined before it calculates or formats.
 */
type Figures<Name extends string> = Partial<Record<Name, Numeric>>
/**
 * The same construction for strings. The names are passed as literals, so the keys are known
 * statically, which is what lets the interfaces below extend it.
 */
type Texts<Name extends string> = Partial<Record<Name, string>>

export type FlowType = 'IN' | 'OUT'

// prettier-ignore
export type PartyFigures = Figures<
  | 'totalCount' | 'totalPieces'
  | 'receivablePrice' | 'receivePrice' | 'unreceivePrice'
  | 'payablePrice' | 'payPrice' | 'unpaidPrice'
  | 'refundablePrice' | 'refundPrice' | 'unrefundPrice'
>

/**
 * Repeats the keys of `PartyFigures` for a single party, so one column definition can read both a
 * row and the totals.
 */
export interface PartyRow extends PartyFigures, Texts<'customerName' | 'supplierName'> {
  /** The way the money goes: a return among sales is "OUT", one among purchases "IN". */
  flowType?: FlowType
}

/**
 * The totals lie on the page object itself, beside the fields of `PageResult`, and not in an
 * object of their own. A name added to `PartyFigures` must therefore not clash with a paging
 * field.
 */
export type PartyPage = PageResult<PartyRow> & PartyFigures

/**
 * Also the base of `ProductSalesRow` and `LineCommissionTotals`, so a name added here appears in
 * both.
 */
export type ProductSalesTotals = Figures<'totalCount' | 'totalPieces' | 'totalPrice'>

export type ProductSalesRow = ProductSalesTotals &
  Texts<'productName' | 'productNumber'> &
  Figures<'stockNum' | 'inventoryValue'>

// prettier-ignore
type NetSales = Figures<
  | 'totalActualSalesCount' | 'totalActualSalesPrice' | 'totalActualCost' | 'totalSalesGrossProfit'
  | 'totalSaleCount' | 'totalRefundCount' | 'totalSalePrice' | 'totalRefundPrice'
  | 'totalSaleDiscountPrice'
>

/**
 * The margin is `totalGrossMargin` here but `grossMargin` on `SaleStatRow`, so a footer can't look
 * it up by the row's key. The `NetSales` names are the same in both.
 */
export type SaleStatTotals = NetSales & Figures<'totalGrossMargin'>

// prettier-ignore
export type SaleStatRow = NetSales & { productId?: Id } & Texts<'productName' | 'unitName'> & Figures<
  | 'actualSalesUnitPrice' | 'refundUnitPrice' | 'refundProportion' | 'actualUnitCost'
  | 'grossMargin' | 'unitGrossProfit' | 'saleUnitPrice' | 'unitCost' | 'totalSaleCost'
  | 'refundUnitCost' | 'totalRefundCost'
  // Worked out by the page.
  | 'saleProportion'
>

// prettier-ignore
export type SaleStatLineTotals = Figures<
  | 'totalCount' | 'totalPrice' | 'totalCostPrice' | 'grossProfitPrice' | 'grossMargin'
  | 'saleCount' | 'refundCount' | 'salePrice' | 'refundPrice' | 'saleDiscountPrice'
  | 'saleCostPrice' | 'refundCostPrice'
>

/** Here `salesman` is a name. */
// prettier-ignore
export type SaleStatLine = { orderId: Id; orderType?: Code } & Texts<
  | 'orderType$' | 'number' | 'customerName' | 'salesman' | 'statTime' | 'productName'
  | 'productNumber' | 'colorName' | 'creatorName' | 'saleUnitName' | 'unitName' | 'remark'
> & Figures<
  | 'saleUnitPrice' | 'saleCount' | 'saleCostUnitPrice' | 'unitPrice' | 'totalCount'
  | 'costUnitPrice' | 'totalPrice' | 'costPrice' | 'profitReducePrice' | 'freight'
  | 'grossProfitPrice' | 'grossMargin'
>

// prettier-ignore
export type PerformanceRow = { salesman?: Id; creatorId?: Id } & Texts<
  'salesmanName' | 'creatorName' | 'status$'
> & Figures<
  | 'salePrice' | 'refundPrice' | 'netSales' | 'saleDiscount' | 'discount' | 'complaint'
  | 'deposit' | 'hedgingAmount' | 'receiveAmount'
>

// prettier-ignore
export type ReceiptStatRow = { id: Id } & Texts<
  | 'customerName' | 'salesmanName' | 'number' | 'orderType$' | 'accountName' | 'creatorName'
  | 'remark' | 'receiveTime'
> & Figures<'receiveAmount' | 'taxAmount' | 'discount' | 'usePrereceiveAmount'>

// prettier-ignore
export type SoldLine = Texts<
  | 'customerName' | 'employeeName' | 'orderNo' | 'storeName' | 'productName' | 'colorName'
  | 'specName' | 'unitName' | 'orderTime'
> & Figures<'totalCount' | 'totalPieces' | 'unitPrice' | 'totalPrice'>

/**
 * `ProfitRow` includes these names too. `totalPrice` also comes to it from `SoldLine`, and the two
 * merge without conflict because both are an optional `Numeric`.
 */
export type ProfitTotals = Figures<
  'totalPrice' | 'totalCostPrice' | 'totalProfitPrice' | 'totalProfitReducePrice'
>

/** A salesman, a customer, a product or a line, by the entry that answers it. */
// prettier-ignore
export type ProfitRow = SoldLine & ProfitTotals & Figures<
  'saleCount' | 'freight' | 'costUnitPrice' | 'costPrice' | 'profitReducePrice' | 'profitPrice'
> & {
  /** 1 a sale, -1 a return. */
  type?: Code
  /**
   * Optional here, though required on `SaleStatLine`, so check it before opening the document.
   */
  orderId?: Id
  styleType?: Code
}

/**
 * Each of these totals has a key of the same name on `LineCommissionRow`, three of them through
 * `SoldLine`.
 */
export type LineCommissionTotals = ProductSalesTotals & Figures<'commissionPrice'>
export type LineCommissionRow = SoldLine & Figures<'commissionPrice'>

/**
 * Included whole in `OrderCommissionRow`, so a name added here becomes a field of each row as
 * well.
 */
export type OrderCommissionTotals = Figures<'receivablePrice' | 'receivePrice' | 'commissionPrice'>

// prettier-ignore
export type OrderCommissionRow = OrderCommissionTotals & Texts<
  | 'customerName' | 'employeeName' | 'orderNo' | 'number' | 'productNumbers' | 'receiveType$'
  | 'receiveStatus$' | 'orderTime'
>

/**
 * Money in and money out have separate names here, whereas a row has a single amount and tells the
 * direction by `flowType`.
 */
export type FlowTotals = Figures<'receiveTotal' | 'payTotal' | 'balance'>

export interface Flow extends Texts<'settleName' | 'accountName'> {
  flowType?: FlowType
  accountId?: Id
}

/**
 * Has no `id`, unlike `FlowRow`, so a list key has to be built from other fields.
 */
export type FlowCategoryRow = Flow & Figures<'totalAmount'>

export interface FlowRow extends Flow, Texts<'createTime' | 'customerName' | 'orderNo' | 'remark'> {
  id: Id
  amount?: Numeric
  orderType?: Code
  /**
   * The type doesn't tie this to `orderType`: either may be present without the other.
   */
  orderId?: Id
}

export type PayrollSummary = { employeeId?: Id } & Texts<'employeeName' | 'jobNo' | 'roleNames'> &
  Figures<'costTotal' | 'lossTotal' | 'settleTotal'>

// prettier-ignore
export type FinishedWork = Texts<
  | 'procedureCode' | 'procedureName' | 'orderProcedureNumber' | 'orderNumber' | 'productName'
  | 'unitName' | 'approveTime'
> & Figures<'lossCount'>

// prettier-ignore
export type PayrollLine = FinishedWork & Texts<
  'employeeName' | 'roleNames' | 'storeName' | 'warehouseName' | 'specName' | 'colorName'
> & Figures<'finishCount' | 'reworkCount' | 'cost' | 'totalCost'> & {
  /** Whether the unit wage is fixed. */
  confirmCost?: Flag
}

/**
 * Shares the work and its `lossCount` with `PayrollLine`, but has no employee or wage fields.
 */
export type LossDeductionLine = FinishedWork & Texts<'lossRemark'> & Figures<'lossPrice'>
