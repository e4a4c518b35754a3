import type { Id, Numeric } from '@/common/values'
import type { Code, Flag } from './common'
import type { ClothRoll, DocumentHeader, FreightOrder, OrderItem, PaymentLine } from './document'

/** A bought line. What was received travels as `takeCount` and `takePieces`. */
export interface PurchaseItem<Cloth = ClothRoll[]> extends OrderItem<Cloth> {
  supplierProductNumber?: string
  supplierColorNumber?: string
  /** The dye lot of all the line's rolls. */
  vat?: string
}

export interface PurchaseOrder<Line = PurchaseItem<unknown>> extends DocumentHeader<Line> {
  enterTime?: string
  merchandiser?: Id
  /** The settlement method's code. */
  payType?: Code
  takeTotal?: Numeric
  takePieces?: Numeric
  payablePrice?: Numeric
  payPrice?: Numeric
  unpaidPrice?: Numeric
  usePrereceiveAmount?: Numeric
  payables?: PaymentLine[]
  supplierOtherOrder?: FreightOrder
  /** Quantity and pieces are entered on the lines, which have no rolls. */
  isNoCloth?: Flag
  /** The goods are booked into stock with the save. */
  isInStock?: Flag
  hasInStock?: Flag
  /** The freight counts into the cost of the goods. */
  isCostSharing?: Flag
  /** "1" on the update of an order whose goods are in stock already. */
  isEditPriceOnly?: string
  /** Bought for a sale: the goods never enter stock. */
  isSalePurchase?: Flag
  /** What has been returned against this order. */
  refundPrice?: Numeric
  /** 1 when lines carry contract processing. */
  showModel?: Code
}

/** An order as the lists of every edition give it. */
export interface PurchaseOrderRow extends Omit<PurchaseOrder, 'id' | 'items'> {
  id: Id
  /** 1 once the order has become a debt. */
  payableStatus?: Code
  /** 1 paid, 2 partly, 3 not at all. */
  payStatus?: Code
}

/** A row of the lists of purchase lines: the line with its order's header. */
export interface PurchaseLineRow
  extends PurchaseItem<unknown>, Omit<PurchaseOrderRow, keyof PurchaseItem> {
  orderId?: Id
  purchaseOrderId?: Id
}

export interface PurchaseTotals {
  takeTotalSum?: Numeric
  takePiecesSum?: Numeric
  payablePriceSum?: Numeric
}

export type PurchaseLineTotals = Pick<PurchaseItem, 'takeCount' | 'takePieces' | 'totalPrice'>
