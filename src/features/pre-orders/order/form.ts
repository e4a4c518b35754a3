/** The pre-order's form: how it starts, what it adds up to, and what is sent of it. */
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { Currency } from '@/api/types/finance'
import { round, subtract, sumBy } from '@/common/decimal'
import { formatTime } from '@/common/util'
import { isBlank, isOn, type Id } from '@/common/values'
import { DocumentStatus, emptyFields } from '@/documents'
import type { PreOrderForm, PreOrderLine } from './edition'

export const newForm = (): PreOrderForm => ({
  ...emptyFields(['salesmanName', 'storeName', 'currencyName']),
  status: DocumentStatus.open,
  orderTime: formatTime(undefined, 2),
  deliveryTime: formatTime(undefined, 2),
  receives: [],
})

/** A booking carries no exchange rate. */
export const bookingCurrency = ({ id, name, sign }: Currency) => ({
  currencyId: id,
  currencyName: name,
  currencySign: sign,
})

/** Quantities are not rounded. */
export const totalsOf = (lines: readonly PreOrderLine[], pricePlaces = 2) => ({
  totalCount: sumBy(lines, (line) => line.totalCount),
  totalPieces: sumBy(lines, (line) => line.totalPieces),
  totalPrice: round(
    sumBy(lines, (line) => line.totalPrice),
    pricePlaces,
  ),
})

/** What a plain save replaces in the form. A save that reopens sends both as they were read. */
export const editedFields = (form: PreOrderForm, lines: readonly PreOrderLine[]) => ({
  items: lines.map(({ id, ...line }) => (isBlank(id) ? line : { id, ...line })),
  receivePrice: round(
    sumBy(form.receives ?? [], (row) => row.receiveAmount),
    2,
  ),
})

/** Every line goes, also one that has nothing left. */
export const purchaseItemsOf = (orderId: Id, lines: readonly PreOrderLine[]) =>
  lines.map((line) => ({
    itemId: line.id ?? '',
    orderId,
    purchaseCount: subtract(line.totalCount, line.alreadyPurchasePreorderCount),
  }))

/** A copy has been turned into nothing yet. */
export const unconvertedFields = (): PreOrderForm => ({
  ...emptyFields(['saleOrderId', 'purchasePreorderId']),
  ...emptyFields(['convertSaleOrderStatus', 'convertSaleOrderStatus$']),
  ...emptyFields(['convertPurchasePreorderStatus', 'convertPurchasePreorderStatus$']),
  ...emptyFields(['convertOutProcedureStatus', 'convertOutProcedureStatus$']),
  convertOutProcedurePurchasePreorderStatus: undefined,
  convertOutProcedurePurchasePreorderStatus$: undefined,
  isToOrder: undefined,
  saleOrderIds: [],
  purchasePreorderIds: [],
  outProcedureIds: [],
})

export function forgetConversions(line: PreOrderLine) {
  delete line.alreadySaleOrderCount
  delete line.alreadyPurchasePreorderCount
  delete line.alreadyOutProcedureCount
  delete line.saleQuantity
}

/** The rows of a line card, for companies that convert line by line. */
export function convertedRows(line: PreOrderLine, config: CompanyConfig) {
  if (!isOn(config.isMultipleToSale) && !isOn(config.isMultipleSaleToPurchase)) return []
  const unit = line.unitName ?? ''
  return [
    `已转销售单：${line.alreadySaleOrderCount || 0}${unit}`,
    `已转采购订货：${line.alreadyPurchasePreorderCount || 0}${unit}`,
  ]
}
