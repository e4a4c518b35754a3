/** Metres and yards of a whole order, in the editions that convert them. */
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { SaleOrderItem } from '@/api/types/sales'
import { round, sumBy, type Decimal } from '@/common/decimal'
import { isOn } from '@/common/values'
import { placesOf } from '@/documents'
import { metreYardTotals } from '@/documents/lines/rolls/totals'
import type { OrderForm } from './edition'

export type Conversion = Pick<OrderForm, 'useMiaConver' | 'priceForAfterConver'>

/** With conversion off the metres and yards are left as they are. */
export function quantitiesOf(
  quantity: Decimal,
  unitName: string | undefined,
  rule: Conversion,
  config: CompanyConfig,
) {
  const places = placesOf(config, 'totalCountAccuracy')
  // Returns the count alone, so a caller that merges the result into a line keeps that line's
  // metres and yards.
  if (!isOn(rule.useMiaConver)) return { totalCount: round(quantity, places) }
  // Reached only with conversion on; `priceForAfterConver` by itself has no effect on the
  // quantities.
  const priceConverted = isOn(rule.priceForAfterConver)
  return metreYardTotals(quantity, { unitName, priceConverted, places })
}

/**
 * Rounds after adding, not line by line: at two places, 1.004 + 1.004 gives 2.01, where rounded
 * lines would give 2.00. Both sums use the accuracy of the total count.
 */
export function metreYardSums(lines: readonly SaleOrderItem[], config: CompanyConfig) {
  const places = placesOf(config, 'totalCountAccuracy')
  const metres = sumBy(lines, (line) => line.totalMiCount)
  const yards = sumBy(lines, (line) => line.totalMaCount)
  return { totalMiCount: round(metres, places), totalMaCount: round(yards, places) }
}

export const pricingNotice = (converted: boolean) =>
  converted ? '已按转换后的单位计价，请核对单价' : '已按原单位计价，请核对单价'
