import type { Named } from '@/api/types/common'
import type { ReceiptLine } from '@/api/types/document'
import { dec, round, subtract, toFixed } from '@/common/decimal'
import type { Numeric } from '@/common/values'

/** What both popups take. A payment is edited under a receipt's field names too. */
export interface ReceiptChoices {
  typeName?: '收' | '付'
  salesmanList: readonly Named[]
  settleList: readonly Named[]
  readonly?: boolean
  noDiscount?: boolean
}

/** The list row that money is booked for. */
export interface OpenDocument {
  number?: string
  customerName?: string
  supplierName?: string
  receivablePrice?: Numeric
  unreceivePrice?: Numeric
  payablePrice?: Numeric
  unpaidPrice?: Numeric
  currencySign?: string | null
}

/** "一键结清". The server is sent this one as text. */
export const settlingAmount = (open: Numeric, line: ReceiptLine) =>
  toFixed(subtract(open, line.discount), 2)

/** "一键抹零". */
export const settlingDiscount = (open: Numeric, line: ReceiptLine) =>
  round(subtract(open, line.receiveAmount), 2)

/** More than the open amount may be booked. */
export function receiptFault({ receiveAmount, discount }: ReceiptLine) {
  const amounts = [dec(receiveAmount), dec(discount)]
  if (amounts.some((amount) => amount.lt(0))) return '请填写正确的金额'
  return amounts.every((amount) => amount.eq(0)) ? '请填写金额' : undefined
}
