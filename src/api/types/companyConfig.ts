import type { Id, Numeric } from '@/common/values'
import type { Code, Flag } from './common'

/** 1 general (holds every field), 2 sales, 3 purchase, 4 finance. */
export type ModuleType = 1 | 2 | 3 | 4

/** The fields that are 1 or 0. Read them with `isOn`. */
export type ConfigSwitch =
  | 'useSalesman'
  | 'useMerchandiser'
  | 'useSecondUnit'
  | 'showListTotal'
  | 'productNameAndNumberSplit'
  | 'isManualOrderNumber'
  | 'isBhTotalPieces'
  | 'cutIsntPieces'
  | 'hideProductType'
  | 'printAfterConfirm'
  | 'isPrintedNoEdit'
  | 'isMultipleToSale'
  | 'isMultipleSaleToPurchase'
  | 'isMultipleToPurchase'
  | 'isMultipleDeclarationToDistribute'
  | 'refundNeedLink'
  | 'mustFromStock'
  | 'isAutoCutStock'
  | 'stockNegative'
  | 'useOutStock'
  | 'useEnterStock'
  | 'hasReceiptFlow'
  | 'hasDistributionFlow'
  | 'hasPickingFlow'
  | 'simpleTransferFlow'
  | 'orderByCredit'
  | 'orderShowBeforeDebt'
  | 'isQuickOrder'
  | 'quickOrderProduct'
  | 'quickOrderSku'
  | 'autoCreateStockBatchNo'
  | 'isSaleOrderCheckedFlow'
  | 'isPurchaseOrderCheckedFlow'
  | 'isCostSharing'
  | 'discountIsRatio'
  | 'isLevelStandard'
  | 'isProductPermission'

interface Limits {
  lowerLimit?: Numeric
  upperLimit?: Numeric
  /** -1 no limits, 1 absolute, 2 per cent. */
  calType?: Code
}

export interface CompanyConfig extends Partial<Record<ConfigSwitch, Flag>> {
  id?: Id
  companyId?: Id
  moduleType?: number
  /** Decimals of unit prices and of quantities, 0 to 4. */
  unitPriceAccuracy?: number
  totalCountAccuracy?: number
  /** Decimals of line totals and of document totals, 0 to 2. */
  itemPriceAccuracy?: number
  orderPriceAccuracy?: number
  /** 1 neither, 2 spec only, 3 colour only, 4 both. */
  specColor?: Code
  /** -1 general, 0 several colours, 1 several specs. */
  specColorModel?: Code
  /** The `code` of the default pay type. */
  receiveType?: Code
  /** Cost is reckoned 1 per document, 2 per line. */
  costType?: Code
  /** 0 off, 1 checked once, 2 checked twice. */
  saleOrderChecked?: Code
  /** 1 handwriting, 2 face, 3 both. */
  signType?: Code
  outStockType?: Code
  inStockType?: Code
  autoDoneProcedure?: Code
  payableNode?: Code
  receivableNode?: Code
  /** Write-off: 1 automatic, 3 by hand. */
  wipedType?: Code
  financeStartTime?: string
  defaultMaxDiscount?: Numeric
  /** A sales line offers 1 the latest price paid, 2 the product's price. */
  saleUnitPriceType?: Code
  declarationToDistribution?: Code
  printDateFormat?: Code
  printClothType?: Code
  accStmtFont?: Code
  accStmtFontsize?: Numeric
  /** The codes of the fields that exported statements show. */
  accStmtDiys?: Code[]
  /** The pay types in use; `key` is the type's `code`. */
  payTypeInfoObj?: { key: Code; name: string }[]
  msgCloseTime?: Numeric
  /** A password: never log it. */
  productVipCode?: string
  evalPeriodInfoObj?: { months?: Numeric; day?: Numeric }
  newProductRule?: { minCountForNewProduct?: Numeric; maxDayForNewProduct?: Numeric }
  rollupLimitObj?: Limits
  saleUnitPriceLimitInfoObj?: Limits
  purchaseLimitObj?: Limits & {
    minTriggerCount?: Numeric
    upperLimitIsSave?: Flag
    lowerLimitIsSave?: Flag
  }
  itemLine?: unknown
}

/** The features that the company has; an absent one is hidden. */
export type ShowStatus = Partial<
  Record<
    | keyof CompanyConfig
    | 'isUseStore'
    | 'useStock'
    | 'moreCurrency'
    | 'hasGrocery'
    | 'hasGroceryProductScan'
    | 'hasAnalyzeProductPhoto'
    | 'hasSearchImage'
    | 'hasElectronicSignature'
    | 'hasBluetooth'
    | 'hasProxyDelivery'
    | 'showReceivableNode'
    | 'showPayableNode'
    | 'purchaseLimitInfo'
    | 'rollupLimitInfo'
    | 'saleUnitPriceLimitInfo',
    Flag
  >
>
