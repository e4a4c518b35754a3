import { defineContract, navigateTo } from '@/platform/navigation'
import type { Id } from '../values'

/** How far a booking has been turned into one kind of document. */
export const Converted = { nothing: 1, partly: 2, fully: 3 } as const

/** Offered by every page that opens the batch conversion page: called once it has converted. */
export const transferOpener = defineContract<{ transferUpdate(): unknown }>('transferOpener')

type Transfer = { orderIds: Id[] } & (
  | { from: 'preOrder'; type: 'sale' | 'prePurchase' }
  | { from: 'prePurchase'; type: 'purchase' }
  | {
      from: 'declaration'
      type: 'distribution' | 'purDemandOrder'
      warehouseId?: Id
      warehouseName?: string
    }
)

/** Opens one of the two batch conversion pages: for goods with specs, or without. */
export const openTransfer = (page: string, transfer: Transfer) => navigateTo(page, transfer)
