import { defineContract, navigateTo } from '@/platform/navigation'
import type { Edition } from '../edition'
import type { Id } from '../values'

/** Offered by every page that opens the batch conversion page: called once it has converted. */
export const transferOpener = defineContract<{ transferUpdate(): unknown }>('transferOpener')

export type Transfer = { orderIds: Id[] } & (
  | { from: 'preOrder'; type: 'sale' | 'prePurchase' }
  | { from: 'prePurchase'; type: 'purchase' }
  | { from: 'declaration'; type: 'purDemandOrder' }
  | { from: 'declaration'; type: 'distribution'; warehouseId?: Id; warehouseName?: string }
)

export const openTransfer = (edition: Edition, transfer: Transfer) =>
  navigateTo(
    edition === 'default'
      ? '/sub-order/pages/transferOrderItemList'
      : '/sub-order/pages/zdtransferOrderItemList',
    transfer,
  )
