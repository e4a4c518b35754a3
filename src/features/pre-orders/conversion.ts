/** What the pages know of a pre-order's conversions. */
import type { PreOrderItem } from '@/api/types/pre-order'
import { isOn } from '@/common/values'

/** How far a pre-order has been turned into one kind of document. */
export const Converted = { nothing: 1, partly: 2, fully: 3 } as const

/** The server needs a moment before it reports a conversion. */
export const RELOAD_AFTER_MS = 1000

export const isConverted = (line: PreOrderItem<unknown>) =>
  [
    line.alreadySaleOrderCount,
    line.alreadyPurchasePreorderCount,
    line.alreadyOutProcedureCount,
  ].some(isOn)
