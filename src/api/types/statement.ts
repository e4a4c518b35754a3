import type { Id, Numeric } from '@/common/values'
import type { Code } from './common'
import type { DebtFigures } from './partner'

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
}

export interface StatementTotals extends DebtFigures {
  periodDebtAmount?: Numeric
}
