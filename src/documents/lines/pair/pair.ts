/** A zd line counts in its own unit, and books stock in the product's main and second unit. */
import type { OrderItem, UnitQuantity } from '@/api/types/document'
import type { Product } from '@/api/types/product'
import type { AvailableStock } from '@/api/types/warehouse'
import { divide } from '@/common/decimal'
import { joinWith, quantityText } from '@/common/texts'
import { METRES_PER_YARD, YARDS_PER_METRE } from '@/common/util'
import { hasId, isBlank, isOn, type Numeric } from '@/common/values'
import { convertQuantity, type Conversion } from '@/components/quantity'
import { isMetreUnit, isYardUnit } from '../rolls/totals'

export type PairLine = OrderItem<UnitQuantity>

export const blankPair = (quantity: Numeric = ''): UnitQuantity => ({
  unitId: '',
  unitName: '',
  num: quantity,
  otherUnitId: '',
  otherUnitName: '',
  otherUnitNum: quantity,
})

/** The side of the pair that counts in the line's own unit, if one does. */
export function sideOf({ unitName, cloth }: PairLine) {
  if (!unitName) return undefined
  if (unitName === cloth?.unitName) return 'num'
  return unitName === cloth?.otherUnitName ? 'otherUnitNum' : undefined
}

/** A chosen product brings both its units. A line that keeps its yards has them booked in metres. */
export function withUnits(line: PairLine, product: Product): UnitQuantity {
  const cloth = {
    ...line.cloth,
    unitId: product.stockUnitId,
    unitName: product.stockUnitName,
    otherUnitId: product.otherUnitId,
    otherUnitName: product.otherUnitName,
  }
  const conversion = sideOf(line) === 'num' && metreYardFactor({ ...line, cloth })
  if (conversion && !isBlank(cloth.num)) cloth.num = convertQuantity(cloth.num, conversion)
  return cloth
}

/** A main unit without a name follows the line's unit; a typed one follows further typing too. */
export function withUnit({ unitId, unitName, cloth }: PairLine, typed: boolean): UnitQuantity {
  const follows = !cloth?.unitName || (typed && !hasId(cloth.unitId))
  return { ...cloth, ...(follows && { unitId, unitName }) }
}

/** The quantity goes to the side in the line's unit, and by `perUnit`, if known, to the main one. */
export function withQuantity(line: PairLine, perUnit?: Conversion): UnitQuantity {
  const { totalCount, cloth } = line
  const side = sideOf(line)
  const num = perUnit && (isBlank(totalCount) ? '' : convertQuantity(totalCount, perUnit))
  return { ...cloth, ...(side && { [side]: totalCount }), ...(perUnit && { num }) }
}

/** 5 packs of an order for 20, which were 2,000 pieces, are 500 pieces. */
export function openedRatio(line: PairLine): Conversion | undefined {
  const { totalCount, cloth } = line
  if (sideOf(line) === 'num' || !isOn(totalCount) || !isOn(cloth?.num)) return undefined
  return { coefficient: divide(cloth?.num, totalCount), digit: 2 }
}

function metreYardFactor({ unitName, cloth }: PairLine): Conversion | undefined {
  const stockUnit = cloth?.unitName
  if (isYardUnit(unitName) && isMetreUnit(stockUnit))
    return { coefficient: METRES_PER_YARD, digit: 2 }
  if (isMetreUnit(unitName) && isYardUnit(stockUnit))
    return { coefficient: YARDS_PER_METRE, digit: 2 }
  return undefined
}

/** On "确定": a quantity typed before its units were known would otherwise leave the stock as it was. */
export function completed(line: PairLine) {
  const { totalCount, cloth } = line
  if (isBlank(totalCount)) return cloth
  const typed = Object.entries(cloth ?? {}).filter(([, value]) => !isBlank(value))
  return { ...withQuantity(line, metreYardFactor(line)), ...Object.fromEntries(typed) }
}

/** "120米/3卷". */
export function pairStockText(stock?: AvailableStock) {
  if (!stock?.unitName) return ''
  const second = isOn(stock.otherUnitNum)
    ? `/${stock.otherUnitNum}${stock.otherUnitName ?? ''}`
    : ''
  return `${quantityText(stock.num, stock.unitName)}${second}`
}

/** For a line's card. */
export function pairText({ num, unitName, otherUnitNum, otherUnitName }: UnitQuantity = {}) {
  const second = isOn(otherUnitNum) ? `； 副数量：${otherUnitNum}${otherUnitName ?? ''}` : ''
  return `主数量：${num || 0}${unitName ?? ''}${second}`
}

export const specAndColor = ({ specName, colorName }: PairLine) =>
  joinWith('/', specName, colorName)
