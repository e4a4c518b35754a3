/** What the pages know of a pre-order's conversions. */
import type { PreOrderItem } from '@/api/types/pre-order'
import { isOn } from '@/common/values'

export const isConverted = (line: PreOrderItem<unknown>) =>
  [
    line.alreadySaleOrderCount,
    line.alreadyPurchasePreorderCount,
    line.alreadyOutProcedureCount,
  ].some(isOn)
