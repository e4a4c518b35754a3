import { $api } from '@/api'
import { isZero, type Decimal } from '@/common/decimal'
import { hasId } from '@/common/values'
import type { LineEditor } from '@/documents/lines/useLineEditor'
import { useSellingPrice } from '@/documents/lines/useSellingPrice'
import type { ReturnLine } from '@/documents/returns'

/** The price of sold goods. A return tells its editors no customer, so the SKU's own prices apply. */
export function useSoldPrice<Line extends ReturnLine>(
  editor: LineEditor<Line>,
  quantity?: () => Decimal,
) {
  const price = useSellingPrice(editor, $api.saleOrder.skuHistoryPrice.post, quantity)
  const { skuId, sku, unitPrice } = editor.line.value
  // Goods of an order come without their list, which would tell that a 0 was a gift.
  if (hasId(skuId) && !sku && isZero(unitPrice)) price.history.keepPrice()
  return price
}
