import { $api } from '@/api'
import type { Decimal } from '@/common/decimal'
import type { LineEditor } from '@/documents/lines/useLineEditor'
import { useSellingPrice } from '@/documents/lines/useSellingPrice'
import type { ReturnLine } from '@/documents/returns'

/** The price of sold goods. A return tells its editors no customer, so the SKU's own prices apply. */
export const useSoldPrice = <Line extends ReturnLine>(
  editor: LineEditor<Line>,
  quantity?: () => Decimal,
) => useSellingPrice(editor, $api.saleOrder.skuHistoryPrice.post, quantity)
