/*
 * Gives a picking line its starting values, the first reason to refuse it and the bulk price tier
 * it reaches. With tiers from 0 and 100, a quantity of 120 gets the second.
 */
import type { PickingLine } from '@/api/saleDistribution'
import type { Sku } from '@/api/types/product'
import { dec, toNumber } from '@/common/decimal'
import type { Numeric } from '@/common/values'
import { emptyFields } from '@/documents/fields'

/**
 * Called anew for each line, so that no two lines share a cloth array.
 */
export const blankLine = (): PickingLine => ({
  ...emptyFields(['unitPrice', 'totalCount', 'totalPieces', 'placeCount', 'placePieces']),
  ...emptyFields(['packSize', 'remark']),
  productType: 1,
  productTypeName: '成品',
  cloth: [],
})

/**
 * Names one fault at a time: goods, then unit, then quantity.
 */
export function lineFault({ productName, unitName }: PickingLine, totalCount: number) {
  if (!productName) return '请输入/选择商品'
  if (!unitName) return '请输入/选择单位'
  return totalCount === 0 ? '请输入数量' : undefined
}

/** The highest bulk tier that the quantity reaches; nothing below them all. */
export const reachedTier = ({ bulkPrices }: Sku, quantity: Numeric) =>
  bulkPrices
    ?.toSorted((a, b) => toNumber(a.startNum) - toNumber(b.startNum))
    .findLast((tier) => dec(tier.startNum).lte(dec(quantity)))
