import type { ById } from '@/api/types/common'
import { defineContract } from '@/platform/navigation'

/** Offered by a page that links an order of any kind. The picker's query `name` is its first search text. */
export const orderPicker = defineContract<{
  /** Gets the list row of whichever order the picker lists, despite the name. */
  selectPurchaseOrder(order: ById): unknown
}>('orderPicker')
