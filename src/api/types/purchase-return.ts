import type { Id, Numeric } from '@/common/values'
import type { Code, Flag } from './common'
import type { DocumentHeader, OrderItem, PaymentLine } from './document'

/** Goods sent back to a supplier. Its lines count in `refundCount` and `refundPieces`. */
export interface PurchaseReturn<Line = OrderItem<unknown>> extends DocumentHeader<Line> {
  purchaseOrderId?: Id
  purchaseOrderNo?: string
  refundTime?: string
  /** The pay type is sent as `receiveType` and read as `payType`. */
  receiveType?: Code
  payType?: Code
  refundTotal?: Numeric
  refundPieces?: Numeric
  /** Due from the supplier. */
  refundablePrice?: Numeric
  /** Received back so far, in `payables`. */
  refundPrice?: Numeric
  payables?: PaymentLine[]
  /** The goods leave stock with the save: the default edition's name for it, and the bh edition's. */
  isAutoCutStock?: Flag
  isOutStock?: Flag
  hasOutStock?: Flag
  /** 0 no picking step, 1 its note is still to be made, 2 the goods are being picked. */
  materialStatus?: Code
  materialStatus$?: string
  /** The save is followed by the start of the approval. */
  isStart?: true
}

export interface PurchaseReturnRow extends Omit<PurchaseReturn, 'id' | 'items'> {
  id: Id
}

export interface PurchaseReturnTotals {
  grandRefundTotal?: Numeric
  totalRefundPieces?: Numeric
  totalRefundablePrice?: Numeric
}
