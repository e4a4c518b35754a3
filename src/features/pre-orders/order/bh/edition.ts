/*
 * Describes the bh edition of the pre-order as data and small callbacks: its extra form fields,
 * what it sends on saving, and how prices, pieces and cards are shown.
 */
import { isOn } from '@/common/values'
import { emptyFields } from '@/documents'
import { goodsCard } from '../../goodsCard'
import type { PreOrderEdition } from '../edition'

export const bhPreOrder: PreOrderEdition = {
  name: 'bh',
  detail: 'getGrocery',
  newFields: {
    ...emptyFields(['approveStatus', 'attachUrl', 'isMultipleToSale', 'isMultipleSaleToPurchase']),
    ...emptyFields(['convertSaleOrderStatus', 'convertPurchasePreorderStatus']),
    saleOrderIds: [],
    purchasePreorderIds: [],
  },
  manualNumber: true,
  sendsRequestId: true,
  sendsPieces: true,
  showsPrices: (order) => order.may('unitPrice'),
  // Depends on the same company switch as the pieces on the goods card, so the two appear
  // together.
  pieces: ({ configObj }) =>
    isOn(configObj.isBhTotalPieces) ? { label: '匹数', unit: '匹' } : undefined,
  card: (line, { configObj }) => goodsCard(line, configObj),
}
