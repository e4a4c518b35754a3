import type { Id, Numeric } from '@/common/values'
import type { Code, Flag } from './common'
import type { DocumentHeader, OrderItem, ReceiptLine } from './document'

export interface DeclarationItem extends OrderItem {
  /** The SKU's lowest selling price. */
  minUnitPrice?: Numeric
  /** The salesman's commission, in percent despite its name. */
  commissionPrice?: Numeric
  customerRequire?: string
  boxRequire?: string
  alreadyDistributionCount?: Numeric
  alreadyDistributionPieces?: Numeric
  /** What is still open. */
  saleQuantity?: Numeric
}

/** An order that a salesman files for a customer (报单). Its warehouse is where it is picked. */
export interface Declaration extends DocumentHeader<DeclarationItem> {
  orderTime?: string
  deliveryTime?: string
  authMerchantId?: Id
  authMerchantName?: string
  /** The id of a pay type. */
  receiveType?: Code
  receiveTypeName?: string
  /** The goods are held until the customer gives notice. */
  noticeSend?: Flag
  receives?: ReceiptLine[]
  receivePrice?: Numeric
  /** "0" until a picking note has been made. */
  saleDistributionId?: Id
  saleDistributionIds?: Id[]
  /** 2 partly turned into picking notes, 3 finished. */
  convertSaleDistributionStatus?: Code
  convertSaleDistributionStatus$?: string
  /** Turned into purchase demands: 0 not, 2 partly, 1 fully; `finishType` is its caption. */
  isFinish?: Code
  finishType?: string
}

export type DeclarationLineRow = Omit<Declaration, 'items'> &
  DeclarationItem & { saleDeclarationId: Id }

export interface DeclarationTotals {
  grandTotalCount?: Numeric
  grandTotalPieces?: Numeric
  grandTotalPrice?: Numeric
}
