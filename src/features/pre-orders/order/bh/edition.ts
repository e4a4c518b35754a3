import { showsColor, showsSpec } from '@/common/companyConfig'
import { isOn } from '@/common/values'
import { emptyFields } from '@/documents'
import { plainCard } from '@/documents/booking'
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
  pieces: ({ configObj }) =>
    isOn(configObj.isBhTotalPieces) ? { label: '匹数', unit: '匹' } : undefined,
  card(line, { configObj }) {
    const card = plainCard(line)
    const axes = [showsSpec(configObj) && line.specName, showsColor(configObj) && line.colorName]
    const hasPieces = isOn(configObj.isBhTotalPieces) && isOn(line.totalPieces)
    return {
      ...card,
      variant: axes.filter(Boolean).join('/'),
      quantity: hasPieces ? `${card.quantity}/${line.totalPieces}匹` : card.quantity,
    }
  },
}
