import type { Id, Numeric } from '@/common/values'
import type { Code, Flag } from './common'
import type { ClothRoll, DocumentHeader, DocumentRecord, OrderItem, ReceiptLine } from './document'
import type { ProductUnits } from './product'

/** Counts in `refundCount` and `refundPieces`. */
export interface SalesReturnLine<Cloth = ClothRoll[]> extends OrderItem<Cloth>, ProductUnits {
  totalMiCount?: Numeric
  totalMaCount?: Numeric
  /** The bh edition's quantity as entered, before any conversion. */
  num?: Numeric
  /** The allowance per roll, on a line that was just taken from a sales order. */
  unifyAddCount?: Numeric
}

export interface SalesReturn<Line = SalesReturnLine> extends DocumentHeader<Line> {
  saleOrderId?: Id
  saleOrderNo?: string
  saleTime?: string
  refundTime?: string
  isTempCustomer?: Flag
  authMerchantId?: Id
  authMerchantName?: string
  agentId?: Id
  agentName?: string
  /** 1 月结, 2 现金, 3 暂欠款. */
  receiveType?: Code
  refundCount?: Numeric
  refundPieces?: Numeric
  totalMiCount?: Numeric
  totalMaCount?: Numeric
  auxiliaryCount?: Numeric
  /** Due to the customer. */
  refundablePrice?: Numeric
  /** Paid back so far, in `receives`. */
  refundPrice?: Numeric
  receives?: ReceiptLine[]
  useMiaConver?: Flag
  priceForAfterConver?: Flag
  specColorModel?: Code
  isAutoEnterStock?: Flag
  hasInStock?: Flag
  /** 0 no take-delivery step, 5 its note is still to be made, 6 the goods are awaited. */
  materialStatus?: Code
  materialStatus$?: string
}

export interface SalesReturnRow extends Omit<SalesReturn, 'id' | 'items'> {
  id: Id
}

export interface SalesReturnTotals {
  totalRefundCount?: Numeric
  totalRefundPieces?: Numeric
  totalRefundablePrice?: Numeric
}

/** A customer's claim against one sales order. It has amounts but no lines. */
export interface SaleComplaint extends DocumentRecord {
  saleOrderId?: Id
  saleOrderNo?: string
  customerId?: Id
  customerName?: string
  salesman?: Id
  salesmanName?: string
  storeId?: Id
  applyTime?: string
  /** What was still owed on the order when it was linked. */
  totalPriceOriginal?: Numeric
  /** Conceded to the customer. */
  preferential?: Numeric
  /** What is owed after the complaint. */
  totalPrice?: Numeric
  /** Taken off the salesman's commission. */
  totalSalesmanPrice?: Numeric
  reason?: string
  pictureList?: string[]
  // Not shown; sent back as read.
  purchaseComplaintId?: Id
  saleRefundId?: Id
  processResult?: Code
  isBatchInput?: Flag
}

export interface SaleComplaintBody extends SaleComplaint {
  items: []
  /** The save is followed by the start of the approval. */
  isStart?: true
}
