/** The terms in which the editions' action tables are written. */
import { Converted } from '@/common/contracts/transfer'
import { isOn, sameValue } from '@/common/values'
import type { PreOrderState } from './edition'

export const hasOrders = ({ form }: PreOrderState) => Boolean(form.saleOrderIds?.length)

export const hasPurchases = ({ form }: PreOrderState) => Boolean(form.purchasePreorderIds?.length)

export const ordersInBatches = ({ configObj }: PreOrderState) => isOn(configObj.isMultipleToSale)

export const purchasesInBatches = ({ configObj }: PreOrderState) =>
  isOn(configObj.isMultipleSaleToPurchase)

export const ordersAre = ({ form }: PreOrderState, converted: number) =>
  sameValue(form.convertSaleOrderStatus, converted)

export const purchasesAre = ({ form }: PreOrderState, converted: number) =>
  sameValue(form.convertPurchasePreorderStatus, converted)

/** In one step there is one sales order; in batches they go on until nothing is left. */
export const mayConvertToOrders = (order: PreOrderState) =>
  order.may('edit') &&
  !(ordersInBatches(order) ? ordersAre(order, Converted.fully) : hasOrders(order))

export const mayCompleteOrders = (order: PreOrderState) =>
  order.may('edit') && ordersInBatches(order) && ordersAre(order, Converted.partly)
