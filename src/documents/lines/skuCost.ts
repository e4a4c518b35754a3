import type { Ref } from 'vue'
import type { Sku } from '@/api/types/product'
import { toNumber } from '@/common/decimal'
import { isBlank, isOn, sameValue, type Numeric } from '@/common/values'

/**
 * Prices a line that has no price yet by its SKU. The price that the former colour's SKU gave is let go
 * first; one that the user has typed stays, and so does the 0 of goods that cost nothing.
 */
export function useSkuCost(
  line: Ref<{ unitPrice?: Numeric; sku?: Sku }>,
  fill = (sku: Sku) => {
    if (isBlank(line.value.unitPrice)) line.value.unitPrice = sku.enterUnitPrice ?? ''
  },
) {
  const { unitPrice, sku } = line.value
  const isOpenedWithIt = isOn(unitPrice) && toNumber(unitPrice) === toNumber(sku?.enterUnitPrice)
  let given = isOpenedWithIt ? unitPrice : undefined
  return (sku: Sku) => {
    if (sameValue(line.value.unitPrice, given)) line.value.unitPrice = ''
    const own = line.value.unitPrice
    fill(sku)
    given = line.value.unitPrice === own ? undefined : line.value.unitPrice
  }
}
