import { $api } from '@/api'
import type { Sku } from '@/api/types/product'
import type { Decimal } from '@/common/decimal'
import { useHistoryPrice } from '@/documents/lines/useHistoryPrice'
import type { LineEditor } from '@/documents/lines/useLineEditor'
import { useSellingPrice } from '@/documents/lines/useSellingPrice'
import type { ReturnLine } from '@/documents/returns'

/** The price of sold goods. A return tells its editors no customer, so the SKU's own prices apply. */
export function useSoldPrice<Line extends ReturnLine>(
  { line, customerId }: LineEditor<Line>,
  quantity: () => Decimal = () => line.value.totalCount,
) {
  const history = useHistoryPrice(line, customerId, $api.saleOrder.skuHistoryPrice.post)
  const selling = useSellingPrice(line, history, quantity)
  return {
    ...selling,
    takeSku: (_sku: Sku, isPriced: boolean) => selling.priceSku(customerId, isPriced),
  }
}
