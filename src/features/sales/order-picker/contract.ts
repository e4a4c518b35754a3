import type { SaleOrderRow } from '@/api/types/sales'
import { defineContract } from '@/platform/navigation'

/**
 * Offered by a page that links a sales order. The picker takes the query `name`, its first search
 * text, and in the default edition `receiveStatusList`.
 */
export const orderPicker = defineContract<{
  /** Gets the sales order's row, despite the name. */
  selectPurchaseOrder(order: SaleOrderRow): unknown
}>('orderPicker')
