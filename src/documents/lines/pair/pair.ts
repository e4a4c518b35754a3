/** A zd line counts in its own unit, and books stock in the product's main and second unit. */
import type { OrderItem, UnitQuantity } from '@/api/types/document'
import type { Product } from '@/api/types/product'
import type { AvailableStock } from '@/api/types/warehouse'
import { divide, multiply, round } from '@/common/decimal'
import { joinWith, quantityText } from '@/common/texts'
import { hasId, isBlank, isOn, sameValue, type Numeric } from '@/common/values'

export interface PairLine extends OrderItem<UnitQuantity> {
  /** How an order counted the goods that now come back. */
  ordered?: Pick<PairLine, 'productId' | 'unitName' | 'totalCount' | 'cloth'>
}

export const blankPair = (quantity: Numeric = ''): UnitQuantity => ({
  unitId: '',
  unitName: '',
  num: quantity,
  otherUnitId: '',
  otherUnitName: '',
  otherUnitNum: quantity,
})

export const pairUnitsOf = (product: Product): UnitQuantity => ({
  unitId: product.stockUnitId,
  unitName: product.stockUnitName,
  otherUnitId: product.otherUnitId,
  otherUnitName: product.otherUnitName,
})

export const SIDES = ['num', 'otherUnitNum'] as const
export type Side = (typeof SIDES)[number]

export const otherSide = (side: Side): Side => (side === 'num' ? 'otherUnitNum' : 'num')

/** The side of the pair that counts in the line's own unit, if one does. */
export function sideOf({ unitName, cloth }: PairLine): Side | undefined {
  if (!unitName) return undefined
  if (unitName === cloth?.unitName) return 'num'
  return unitName === cloth?.otherUnitName ? 'otherUnitNum' : undefined
}

/**
 * 5 packs of an order for 20, which were 2,000 pieces, are 500 pieces. In a unit that the order lacks, the
 * second quantity goes by the main one, to which the line's own is converted.
 */
export function partOfOrder({ ordered, ...line }: PairLine, side: Side): Numeric {
  if (!ordered || ordered.productId !== line.productId) return undefined
  const all = ordered.cloth?.[side]
  const own = sideOf(line)
  const isConverted = !own && line.unitName !== ordered.unitName
  if (isConverted && side === 'num') return undefined
  const count = isConverted ? line.cloth?.num : line.totalCount
  const whole = isConverted ? ordered.cloth?.num : own ? ordered.cloth?.[own] : ordered.totalCount
  if (!isOn(all) || !isOn(whole)) return undefined
  if (isBlank(count)) return ''
  if (sameValue(count, whole)) return all
  return round(divide(multiply(all, count), whole), 2)
}

/** An empty main unit follows the line's unit; a typed one follows further typing too. */
export function mainUnitAfter({ unitId, unitName, cloth }: PairLine, typed: boolean): UnitQuantity {
  const follows = !cloth?.unitName || (typed && !hasId(cloth.unitId))
  return follows ? { unitId, unitName } : {}
}

/** Goods that the catalogue lacks are booked in the line's unit, unless the user says otherwise. */
export const isBookedInUnit = (line: PairLine, formerUnit?: string) =>
  !hasId(line.productId) && line.cloth?.unitName === formerUnit && sideOf(line) !== 'otherUnitNum'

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
