import type { Id, Numeric } from '@/common/values'
import type { Code, Flag, Pictured } from './common'
import type { DocumentRecord, MoneyLine, PaymentLine, ReceiptLine } from './document'
import type { CurrencyFields } from './finance'

/** An open receivable or payable, and what one receipt or payment writes off it. */
export interface WriteOffLine {
  id: Id
  orderType?: Code
  orderType$?: string
  orderNo?: string
  orderTime?: string
  receivableAmount?: Numeric
  unreceivedAmount?: Numeric
  payableAmount?: Numeric
  unpaidAmount?: Numeric
  lockWipedAmount?: Numeric
  wipedAmount?: Numeric
}

export interface MoneyDocument extends DocumentRecord, MoneyLine, Pictured {
  /** On a payment these name the supplier. */
  customerId?: Id
  customerName?: string
  flowType?: 'IN' | 'OUT'
  isRefund?: Flag
  taxAmount?: Numeric
  discountRemark?: string
  storeId?: Id
  storeName?: string
  /** The booking date. */
  inAccountTime?: string
  /** Booked 1 by day, 2 by month. */
  inAccountTimeType?: Code
  fromOrder?: Flag
  isPrereceive?: Flag
}

export interface Receipt extends MoneyDocument, ReceiptLine, CurrencyFields {
  /** The part of the customer's deposit that is used. */
  usePrereceiveAmount?: Numeric
  printNum?: Numeric
  receivables?: WriteOffLine[]
}

export interface Payment extends MoneyDocument, PaymentLine {
  /** The part of the prepayment to the supplier that is used. */
  usePrepayAmount?: Numeric
  beforeDebt?: Numeric
  payables?: WriteOffLine[]
}

interface NoncoreLine {
  id?: Id
  accountId?: Id
  accountName?: string
  settleAccountId?: Id
  settleAccountName?: string
  hasInvoice?: Flag
  /** The tick box's own value, which travels with the line. */
  hasInvoices?: string[]
  summary?: string
  /** The line's remark, as the server spells it. */
  remart?: string
}

export interface IncomeLine extends NoncoreLine {
  incomeTime?: string
  payer?: string
  incomePrice?: Numeric
}

export interface ExpenseLine extends NoncoreLine {
  payTime?: string
  /** An employee paid it in advance (垫付). */
  isAdvance?: Flag
  isAdvances?: string[]
  receiver?: string
  payPrice?: Numeric
}

/** Income or expense outside the company's trade. */
export interface NoncoreDocument<Line extends NoncoreLine> extends DocumentRecord {
  applicantId?: Id
  applicantName?: string
  storeId?: Id
  storeName?: string
  totalPrice?: Numeric
  items?: Line[]
}

/** A line of an income or expense document as the lists show it, with its document's header. */
export interface NoncoreRow extends NoncoreDocument<NoncoreLine>, IncomeLine, ExpenseLine {
  incomeId?: Id
  expendId?: Id
  /** Unless 0, the document's status; `status` is then the line's own. */
  orderStatus?: Code
}
