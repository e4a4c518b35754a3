import type { CustomValue } from '@/api/types/common'
import type { OrderItem } from '@/api/types/document'

/** A stored value may come without the mark; only unticking drops it. */
export const ticked = (params?: CustomValue[] | null) =>
  (params ?? []).filter(({ checked }) => checked !== false)

/** The two parameter lists as a line is handed back with them. */
export const tickedParams = (
  line: Pick<OrderItem, 'customParamsObj' | 'productCustomParamsObj'>,
) => ({
  customParamsObj: ticked(line.customParamsObj),
  productCustomParamsObj: ticked(line.productCustomParamsObj),
})
