import type { Ref } from 'vue'
import type { Sku } from '@/api/types/product'
import { isOn, type Numeric } from '@/common/values'
import { lookedUp } from './lookedUp'

/** Prices a line by its SKU. A price that the user has typed stays, and so does the 0 of goods that cost nothing. */
export function useSkuCost(
  line: Ref<{ unitPrice?: Numeric; sku?: Sku }>,
  costOf = ({ enterUnitPrice }: Sku) => enterUnitPrice,
) {
  const { unitPrice, sku } = line.value
  const cost = lookedUp(line, 'unitPrice', isOn(unitPrice) ? sku?.enterUnitPrice : undefined)
  return (found: Sku) => void (cost.isUsers() || cost.take(costOf(found) ?? ''))
}
