import type { CompanyConfig } from '@/api/types/companyConfig'
import type { PurchaseOrderRow } from '@/api/types/purchase'
import { sameValue } from '@/common/values'

/** Where debts arise at stock entry (`payableNode` 2), an order must have become one first. */
export const isPayable = (order: PurchaseOrderRow, { payableNode }: CompanyConfig) =>
  sameValue(order.status, 1) &&
  (sameValue(order.payableStatus, 1) || !sameValue(payableNode, 2)) &&
  Number(order.payStatus) > 1
