/** The pre-order's form: how it starts, and what it knows of its conversions. */
import type { CompanyConfig } from '@/api/types/companyConfig'
import { subtract } from '@/common/decimal'
import { formatTime } from '@/common/util'
import { isOn, type Id } from '@/common/values'
import { DocumentStatus, emptyFields } from '@/documents'
import type { PreOrderForm, PreOrderLine } from './edition'

export const newForm = (): PreOrderForm => ({
  ...emptyFields(['salesmanName', 'storeName', 'currencyName']),
  status: DocumentStatus.open,
  orderTime: formatTime(undefined, 2),
  deliveryTime: formatTime(undefined, 2),
  receives: [],
})

/** Every line goes, also one that has nothing left, or was cut below what is already on order. */
export const purchaseItemsOf = (orderId: Id, lines: readonly PreOrderLine[]) =>
  lines.map((line) => ({
    itemId: line.id ?? '',
    orderId,
    purchaseCount: Math.max(0, subtract(line.totalCount, line.alreadyPurchasePreorderCount)),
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
