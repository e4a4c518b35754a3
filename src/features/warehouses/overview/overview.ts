/** The texts and sums of the stock overviews. */
import type { Named } from '@/api/types/common'
import type { ProductStock, SkuStock, StockGroup, UnitStockSum } from '@/api/types/stock'
import { sumBy, toFixed, toNumber } from '@/common/decimal'
import { getListItem2, groupMerge } from '@/common/operationUtils'
import { joined } from '@/common/texts'
import { sameValue, type Id } from '@/common/values'

export interface OverviewRow extends ProductStock {
  colorArr?: string[]
  /** Every SKU's colour, repeats included. */
  colorArrText?: string
  specArr?: string[]
}

const namesOf = ({ skuList }: ProductStock, field: 'colorName' | 'specName') =>
  groupMerge(skuList ?? [], field)

/**
 * For SKUs in red, red and blue, colorArr holds two names and colorArrText three.
 */
export function withColours(row: ProductStock): OverviewRow {
  const colours = namesOf(row, 'colorName')
  return { ...row, colorArr: [...new Set(colours)], colorArrText: colours.join('、') }
}

/**
 * A product without a picture borrows that of the first SKU that has one.
 */
export const withColoursAndSpecs = (row: ProductStock): OverviewRow => ({
  ...row,
  picture: row.picture || row.skuList?.find((sku) => sku.picture)?.picture,
  colorArr: [...new Set(namesOf(row, 'colorName'))],
  specArr: [...new Set(namesOf(row, 'specName'))],
})

/**
 * The number is added only when it says more than the name: name A with number A7 reads A(A7),
 * with number A just A.
 */
export const productTitle = ({ name, number }: ProductStock) =>
  joined(name, number && number !== name ? `(${number})` : '')

/**
 * Whatever is neither 1 nor 2 reads 胚布.
 */
export function typeCaption({ type }: ProductStock) {
  if (sameValue(type, 1)) return '成品'
  return sameValue(type, 2) ? '市场普货' : '胚布'
}

/** Only top-level categories are known; a category filter captions every row. */
export const categoryName = (categories: readonly Named[] = [], chosenId: unknown, ownId?: Id) =>
  getListItem2(categories, chosenId || ownId)

/**
 * Adds all units together. The figure is exact; it takes four decimals whenever the plain binary
 * sum has more, so 0.1 and 0.2 read 0.3000.
 */
export function totalQuantity(sums: readonly UnitStockSum[]) {
  const exact = sumBy(sums, ({ numSum }) => numSum)
  // Serves only to see how many decimals binary addition leaves; the figure shown comes from the
  // exact sum. 0.25 and 0.5 give 0.75, which is short enough to stay as it is.
  const plain = sums.reduce((total, { numSum }) => total + toNumber(numSum), 0)
  return /\.\d{5}/.test(String(plain)) ? toFixed(exact, 4) : exact
}

export const colourCaption = ({ colorName, colorNo }: SkuStock) =>
  joined(colorName, colorNo && `/${colorNo}`)

/**
 * Reads the first entry of infoList only. The second quantity needs a unit name to appear, as in
 * 2箱/50个.
 */
export function pairQuantity({ infoList }: SkuStock) {
  const { num, unitName, otherUnitNum, otherUnitName } = infoList?.[0] ?? {}
  return joined(num, unitName, otherUnitName && joined('/', otherUnitNum, otherUnitName))
}

/**
 * A length of 30米 with 2 pieces reads 30米×2; a single piece gets no factor.
 */
export const rollLengths = ({ clothList }: StockGroup) =>
  (clothList ?? []).map(({ count, unitName, pieces }) =>
    joined(count, unitName, toNumber(pieces) > 1 ? `×${pieces}` : ''),
  )
