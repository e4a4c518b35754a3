/** The list price of goods that nobody buys: in overflow and loss reports. */
import type { Ref } from 'vue'
import type { Sku } from '@/api/types/product'
import { toNumber, type Decimal } from '@/common/decimal'
import { isBlank, type Numeric } from '@/common/values'
import { bulkOrCut, clothTypeUnit, hasOwnUnit, listedPrice, type MeasuredLine } from './pricing'
import { useLinePrice } from './useLinePrice'

export function useStockPrice(
  line: Ref<MeasuredLine & { unitPrice?: Numeric; totalCount?: Numeric; sku?: Sku }>,
  quantity: () => Decimal,
) {
  const clothType = () => bulkOrCut(line.value.clothType)
  const priceFor = (count: Decimal) => listedPrice(line.value.sku, clothType(), count)
  const price = useLinePrice(line, () => priceFor(line.value.totalCount), clothType)

  function takeListedPrice() {
    const listed = priceFor(quantity())
    if (!isBlank(listed) && price.mayReplace()) price.take(listed)
  }

  /** For a SKU that has just been found. */
  function priceSku() {
    // 3 rolls whose colour is corrected are not 3 metres.
    if (toNumber(line.value.clothType) > 0 && !hasOwnUnit(line.value))
      Object.assign(line.value, clothTypeUnit(line.value.productObj, clothType()))
    if (!price.isUsers()) takeListedPrice()
  }

  return { clothType, takeListedPrice, priceSku }
}
