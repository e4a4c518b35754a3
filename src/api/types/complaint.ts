import type { Id } from '@/common/values'
import type { Code } from './common'
import type { SaleComplaint } from './sales-return'

/** A claim against a supplier or an outside works, which it keeps in the customer's fields. */
export interface PurchaseComplaint extends Omit<SaleComplaint, 'saleOrderId' | 'saleOrderNo'> {
  /** 13 a purchase order, 34 an outsourced order. */
  sourceOrderType?: Code
  sourceOrderType$?: string
  sourceOrderId?: Id
  sourceOrderNo?: string
}

/** A complaint of either side. */
export type Complaint = SaleComplaint & PurchaseComplaint
