/** Metres and yards of a whole document, in the editions that convert them. */
import type { Flag } from '@/api/types/common'
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { MerchandiseItem } from '@/api/types/document'
import { round, sumBy, toNumber, type Decimal } from '@/common/decimal'
import { isOn, pick, type Numeric } from '@/common/values'
import { placesOf } from '../money/totals'
import { isMetreUnit, isYardUnit, metreYardTotals } from './rolls/totals'

export interface MetreYardSwitches {
  /** Lines in metres or yards are counted in both. */
  useMiaConver?: Flag
  /** Their price is for the unit that they are converted to. */
  priceForAfterConver?: Flag
}

interface MetresAndYards {
  totalMiCount?: Numeric
  totalMaCount?: Numeric
}

/** With conversion off the metres and yards are left as they are. */
export function quantitiesOf(
  quantity: Decimal,
  unitName: string | undefined,
  rule: MetreYardSwitches,
  config: CompanyConfig,
) {
  const places = placesOf(config, 'totalCountAccuracy')
  if (!isOn(rule.useMiaConver)) return { totalCount: round(quantity, places) }
  const priceConverted = isOn(rule.priceForAfterConver)
  return metreYardTotals(quantity, { unitName, priceConverted, places })
}

export function metreYardSums(lines: readonly MetresAndYards[], config: CompanyConfig) {
  const places = placesOf(config, 'totalCountAccuracy')
  const metres = sumBy(lines, (line) => line.totalMiCount)
  const yards = sumBy(lines, (line) => line.totalMaCount)
  return { totalMiCount: round(metres, places), totalMaCount: round(yards, places) }
}

/** The metres and yards of a stored line. Its quantity and amount stay as they were saved. */
export function storedMetreYard(
  quantity: Numeric,
  unitName: string | undefined,
  config: CompanyConfig,
) {
  const places = placesOf(config, 'totalCountAccuracy')
  return pick(metreYardTotals(quantity, { unitName, places }), ['totalMiCount', 'totalMaCount'])
}

/** The quantity as it was entered. Priced after conversion, `totalCount` is the converted one. */
export function enteredQuantity(
  line: MetresAndYards & Pick<MerchandiseItem, 'num' | 'unitName' | 'totalCount'>,
  form: MetreYardSwitches,
) {
  if (toNumber(line.num) !== 0) return line.num
  if (isOn(form.priceForAfterConver)) {
    if (isMetreUnit(line.unitName)) return line.totalMiCount || line.totalCount
    if (isYardUnit(line.unitName)) return line.totalMaCount || line.totalCount
  }
  return line.totalCount
}

/** Priced after conversion, a metre line's quantity is in yards and a yard line's in metres. */
export function shownUnit(
  unitName: string | undefined,
  { priceForAfterConver }: MetreYardSwitches,
) {
  if (!isOn(priceForAfterConver)) return unitName
  if (isMetreUnit(unitName)) return '码'
  return isYardUnit(unitName) ? '米' : unitName
}

export const pricingNotice = (converted: boolean) =>
  converted ? '已按转换后的单位计价，请核对单价' : '已按原单位计价，请核对单价'
