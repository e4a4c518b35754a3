import type { PreOrderItem } from '@/api/types/pre-order'
import { add, toNumber } from '@/common/decimal'
import { isBlank } from '@/common/values'

/** What a temporary edit must leave of a line. Purchase pre-orders lock it, but set no floor. */
export function quantityFloor({
  alreadySaleOrderCount: sold,
  alreadyOutProcedureCount,
}: PreOrderItem) {
  if (isBlank(sold) || isBlank(alreadyOutProcedureCount)) return 0
  return Math.max(toNumber(sold), add(sold, alreadyOutProcedureCount))
}
