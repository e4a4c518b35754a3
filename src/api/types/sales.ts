import type { Id, Numeric } from '@/common/values'
import type { Code, CustomValue, Flag } from './common'
import type {
  ClothRoll,
  DocumentHeader,
  FreightOrder,
  MerchandiseItem,
  OrderItem,
  ReceiptLine,
  UnitQuantity,
} from './document'
import type { ProductUnits } from './product'

export interface SaleOrderItem<Cloth = ClothRoll[]> extends OrderItem<Cloth>, ProductUnits {
  /** The quantity in metres and in yards. */
  totalMiCount?: Numeric
  totalMaCount?: Numeric
  freight?: Numeric
  cost?: Numeric
  profitPrice?: Numeric
  profitReducePrice?: Numeric
  /** The allowance added to every roll, and its total. */
  unifyAddCount?: Numeric
  unifyAddAmount?: Numeric
  courierNumber?: string
  recipientInfo?: string
}

export type BhSaleOrderItem = SaleOrderItem & MerchandiseItem

export interface SaleOrder<Line = SaleOrderItem> extends DocumentHeader<Line> {
  saleTime?: string
  isTempCustomer?: Flag
  /** The customer's pickup person. */
  authMerchantId?: Id
  authMerchantName?: string
  agentId?: Id
  agentName?: string
  merchandiser?: Id
  /** The company's parameters of the whole order. */
  customParamsObj?: CustomValue[]
  customerLocation?: string
  /** The settlement method's code. */
  receiveType?: Code
  receiveTypeName?: string
  /** 2 counts each line's freight against its profit. */
  shippingType?: Code
  cost?: Numeric
  totalMiCount?: Numeric
  totalMaCount?: Numeric
  receivablePrice?: Numeric
  receivePrice?: Numeric
  /** What has been returned against this order. */
  refundPrice?: Numeric
  beforeDebt?: Numeric
  receives?: ReceiptLine[]
  supplierOtherOrder?: FreightOrder
  /** Metres and yards are converted. */
  useMiaConver?: Flag
  priceForAfterConver?: Flag
  /** Cut lines count no pieces. */
  cutIsntPieces?: Flag
  isAutoCutStock?: Flag
  isOutStock?: Flag
  /** 1 when lines carry contract processing. */
  showModel?: Code
  auxiliaryCount?: Numeric
  needElectronicSignature?: Flag
  /** 0 none, 1 waiting, 2 signed, 3 withdrawn. */
  signatureStatus?: Code
  /** 1 handwriting, 2 face, 3 both. */
  signType?: Code
  idName?: string
  idNo?: string
  electronicContract?: ElectronicContract
}

/** An order as the lists of every edition give it. */
export interface SaleOrderRow extends Omit<SaleOrder, 'id' | 'items'> {
  id: Id
  unreceivePrice?: Numeric
  profit?: Numeric
  /** The first and the final check of the order. */
  isChecked?: Flag
  isChecked2?: Flag
}

/** The order of the zd and xb editions, whose lines count in a unit pair. */
export type ZdSaleOrder = SaleOrder<SaleOrderItem<UnitQuantity>>

/** A row of the lists of order lines: the line with some of its order's header. */
export interface SaleLineRow extends SaleOrderItem, Pick<SaleOrderRow, HeaderOfLine> {
  saleOrderId?: Id
}

type HeaderOfLine =
  | 'number'
  | 'customerName'
  | 'salesmanName'
  | 'saleTime'
  | 'status'
  | 'approveStatus'
  | 'approveStatus$'
  | 'printNum'
  | 'shareNum'
  | 'isBatchInput'
  | 'currencySign'
  | 'unreceivePrice'

export interface SaleTotals extends QuantityTotals {
  receivablePriceSum?: Numeric
  profitSum?: Numeric
  totalPrice?: Numeric
}

export interface QuantityTotals {
  totalCountSum?: Numeric
  totalPiecesSum?: Numeric
}

export interface HistoryPriceQuery {
  pageSize: number
  skuId?: Id
  unitId?: Id
  customerId?: Id
  clothType?: Code
}

/** What a waybill carries. */
export interface WaybillLine {
  productName?: string
  colorName?: string
  specName?: string
  warehouseName?: string
}

export interface ElectronicContract {
  id?: Id
  number?: string
  customerName?: string
  sourceId?: Id
  sourceNo?: string
  sourceType?: Code
  signType?: Code
  /** 1 waiting, 2 signed, 3 withdrawn. */
  status?: Code
  /** 2 once the goods of a signed contract are received; 0 or 1 until then. */
  consignStatus?: Code
  insertTime?: string
  signingTime?: string
  receiveTime?: string
  /** The signed PDF file. */
  contractAttach?: string
  handwriteImg?: string
  idName?: string
  idNo?: string
}
