import type { Id, Numeric } from '@/common/values'
import type { Code, Flag } from './common'
import type { ClothRoll, DocumentHeader, OrderItem, PaymentLine, ReceiptLine } from './document'

export interface PreOrderItem<Cloth = ClothRoll[]> extends OrderItem<Cloth> {
  supplierProductNumber?: string
  /** The currency sign that the editor showed. */
  sign?: string
  alreadySaleOrderCount?: Numeric
  alreadyPurchasePreorderCount?: Numeric
  alreadyOutProcedureCount?: Numeric
  /** What the stock lists still count as on order (在订量). */
  saleQuantity?: Numeric
}

export interface SalePreOrder<Line = PreOrderItem> extends DocumentHeader<Line> {
  orderTime?: string
  deliveryTime?: string
  /** The deposits. */
  receives?: ReceiptLine[]
  receivePrice?: Numeric
  saleOrderIds?: Id[]
  saleOrderId?: Id
  purchasePreorderIds?: Id[]
  purchasePreorderId?: Id
  outProcedureIds?: Id[]
  // Conversion states: 1 nothing converted, 2 partly, 3 fully or closed by hand.
  convertSaleOrderStatus?: Code
  convertSaleOrderStatus$?: string
  convertPurchasePreorderStatus?: Code
  convertPurchasePreorderStatus$?: string
  convertOutProcedureStatus?: Code
  convertOutProcedureStatus$?: string
  convertOutProcedurePurchasePreorderStatus?: Code
  convertOutProcedurePurchasePreorderStatus$?: string
  isToOrder?: Flag
  isMultipleToSale?: Flag
  isMultipleSaleToPurchase?: Flag
}

export interface PrePurchaseItem<Cloth = unknown> extends OrderItem<Cloth> {
  supplierProductNumber?: string
  alreadyPurchaseOrderCount?: Numeric
  /** What the stock lists still count as on order (在订量). */
  purchaseQuantity?: Numeric
}

export interface PrePurchase<Line = PrePurchaseItem> extends DocumentHeader<Line> {
  orderTime?: string
  deliveryTime?: string
  merchandiser?: Id
  payType?: Code
  isInStock?: Flag
  usePrereceiveAmount?: Numeric
  payablePrice?: Numeric
  payPrice?: Numeric
  /** The deposits. */
  pays?: PaymentLine[]
  orderRequirements?: string
  /** 1 when lines carry contract processing. */
  showModel?: Code
  purchaseOrderIds?: Id[]
  purchaseOrderId?: Id
  /** 1 nothing converted, 2 partly, 3 fully or closed by hand. */
  convertPurchaseOrderStatus?: Code
  convertPurchaseOrderStatus$?: string
  isToOrder?: Flag
}

export interface PrePurchaseRow extends Omit<PrePurchase, 'id' | 'items'> {
  id: Id
  receivablePrice?: Numeric
  unreceivePrice?: Numeric
}

/** A line of a pre-order, a purchase pre-order or a declaration that is offered for conversion. */
export interface ConvertibleLine {
  /** The document that holds the line. */
  id: Id
  itemId: Id
  productNumber?: string
  productName?: string
  colorName?: string
  specName?: string
  unitName?: string
  totalCount?: Numeric
  totalPieces?: Numeric
  /** Already turned into sales orders, purchase orders or picking notes, by the kind of source. */
  alreadyCount?: Numeric
  alreadyPieces?: Numeric
  alreadyDemandCount?: Numeric
  alreadyPurchasePreorderCount?: Numeric
}
