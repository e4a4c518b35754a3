import type { PageResult } from '@/common/request/types'
import type { Id, Numeric } from '@/common/values'
import type { Code } from './common'
import type { DebtFigures, Partner } from './partner'

/** A party on the receivables or the payables list, with its figures for the period. */
export interface DebtRow extends Partner {
  lastReceive?: Numeric
  totalSale?: Numeric
  totalReceipt?: Numeric
  lastPay?: Numeric
  totalPurchase?: Numeric
  totalPay?: Numeric
  beforeDebt?: Numeric
  currentDebt?: Numeric
  totalDebt?: Numeric
}

export type DebtPage = PageResult<DebtRow> & DebtFigures

/** A line of a customer's or a supplier's statement. */
export interface StatementLine {
  /** The document's type; 0 is the opening debt. */
  orderType?: Code
  orderType$?: string
  orderId?: Id
  orderNo?: string
  orderTime?: string
  styleType?: Code
  customerName?: string
  currencySign?: string
  originAmount?: Numeric
  receivableAmount?: Numeric
  /** The opening debt on its line; on a return, what was refunded. */
  amount?: Numeric
  /** Added by the page: the day, on the first line of each day. */
  orderDate$?: string
}

export interface StatementTotals extends DebtFigures {
  periodDebtAmount?: Numeric
}
