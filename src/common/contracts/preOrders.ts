import type { SalePreOrder } from '@/api/types/pre-order'
import { defineContract } from '@/platform/navigation'

/** A pre-order list opened with `isChoose` hands the tapped pre-order back whole, lines included. */
export const preOrderPicker = defineContract<{
  returnChooseOrder(preOrder: SalePreOrder): unknown
}>('preOrderPicker')
