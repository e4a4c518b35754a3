/** The rules that the line editors of bookings share. */
import type { LineIdentity, OrderItem } from '@/api/types/document'
import type { ProductUnits } from '@/api/types/product'
import { jargon } from '@/common/jargon'
import { hasId, isOn, type Id, type Numeric } from '@/common/values'
import { KEYWORD_SEARCH, useUnitCandidates } from '../identity/candidates'
import type { IdentityRules } from '../identity/useLineIdentity'
import { stockUnitOf } from '../pricing'

export interface BookedLine extends OrderItem<unknown> {
  /** The currency sign that the editor showed. */
  sign?: string
}

export function goodsProblem(line: LineIdentity) {
  if (!line.productName) return '请输入/选择商品'
  return line.unitName ? undefined : '请输入/选择单位'
}

export const lineProblem = (line: BookedLine, quantity = line.totalCount) =>
  goodsProblem(line) ?? (quantity ? undefined : '请输入数量')

/** How every edition finds its goods. */
export const bookingIdentity = (customerId: Id) =>
  ({
    productPaging: { pageSize: 20, firstPage: { pageNo: 1 } },
    axisQuery: () => (customerId ? { customerId } : {}),
    picksAxes: ({ productId }) => hasId(productId),
  }) satisfies IdentityRules

/** A product with several units is booked in its big one. */
const bookingUnitOf = (product: ProductUnits & { isMultUnit?: Numeric | boolean }) =>
  isOn(product.isMultUnit)
    ? { unitId: product.bigUnitId, unitName: product.bigUnitName }
    : stockUnitOf(product)

/** The identity of a line of one SKU: its product type is fixed for the picker, and its price outlasts it. */
export const singleIdentity = (customerId: Id) =>
  ({
    ...bookingIdentity(customerId),
    onlyType: true,
    keepsPrice: true,
    unitOf: bookingUnitOf,
    units: useUnitCandidates(KEYWORD_SEARCH),
  }) satisfies IdentityRules

/** The spec and the colour field list their candidates in rows, the product's own first. */
export const axisHints = () => ({
  specField: { placeholder: '点击这里选择或输入规格', grid: false },
  colorField: { placeholder: `点击这里选择或输入${jargon('colorName')}`, grid: false },
})
