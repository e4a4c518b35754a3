/*
 * Holds the textile edition's settings as plain data, which `useTextilePreOrder` spreads and
 * extends with the rules of its temporary edit.
 */
import type { PreOrderItem } from '@/api/types/pre-order'
import { jargon } from '@/common/jargon'
import { clothCard } from '@/documents/booking'
import type { PreOrderEdition } from '../edition'

export const textilePreOrder: PreOrderEdition<PreOrderItem> = {
  name: 'default',
  newFields: {
    approveStatus: '-1',
    saleOrderIds: [],
    purchasePreorderIds: [],
    outProcedureIds: [],
  },
  manualNumber: true,
  sendsRequestId: true,
  sendsPieces: true,
  showsPrices: (order) => order.may('unitPrice'),
  // Returns a value whatever the state, so the total pieces are shown on each textile pre-order.
  pieces: () => ({ label: jargon('xima-pishu'), unit: jargon('xima-pi') }),
  card: clothCard,
}
