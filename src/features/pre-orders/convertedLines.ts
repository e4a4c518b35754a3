/** How much of a pre-order's line has been converted. */
import type { PreOrderItem } from '@/api/types/pre-order'
import { dec } from '@/common/decimal'
import { hasId, isOn, type Numeric } from '@/common/values'

export const isConverted = (line: PreOrderItem<unknown>) =>
  [
    line.alreadySaleOrderCount,
    line.alreadyPurchasePreorderCount,
    line.alreadyOutProcedureCount,
  ].some(isOn)

/** A stored line of which less than its whole quantity has been converted. */
export const isShort = ({ id, totalCount }: PreOrderItem<unknown>, converted: Numeric) =>
  hasId(id) && dec(converted).lt(dec(totalCount))
