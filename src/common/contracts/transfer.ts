import { defineContract, navigateTo } from '@/platform/navigation'
import type { Edition } from '../edition'
import type { Id } from '../values'

/** How far a booking has been turned into one kind of document. */
export const Converted = { nothing: 1, partly: 2, fully: 3 } as const

/** The server needs a moment before it reports a conversion. */
export const RELOAD_AFTER_MS = 1000

/** Offered by every page that opens the batch conversion page: called once it has converted. */
export const transferOpener = defineContract<{ transferUpdate(): unknown }>('transferOpener')

export type Transfer = { orderIds: Id[] } & (
  | { from: 'preOrder'; type: 'sale' | 'prePurchase' }
  | { from: 'prePurchase'; type: 'purchase' }
  | {
      from: 'declaration'
      type: 'distribution' | 'purDemandOrder'
      warehouseId?: Id
      warehouseName?: string
    }
)

export const openTransfer = (edition: Edition, transfer: Transfer) =>
  navigateTo(
    edition === 'default'
      ? '/sub-order/pages/transferOrderItemList'
      : '/sub-order/pages/zdtransferOrderItemList',
    transfer,
  )
