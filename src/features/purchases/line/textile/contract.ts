import { defineContract } from '@/platform/navigation'

/** What the textile order offers its line editor besides its lines. */
export const rollOrder = defineContract<{
  /** Quantity and pieces are typed, and there are no rolls. */
  isNoCloth(): boolean
  isInStock(): boolean
  /** For this order only: the phone's default stays. */
  setInStock(on: boolean): unknown
}>('rollOrder')
