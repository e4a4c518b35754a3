/** The rules that the line editors of bookings share. */
import type { LineIdentity, OrderItem } from '@/api/types/document'
import type { IdentityRules } from '../identity/useLineIdentity'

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

/** How a booked line of one SKU finds its goods. */
export const bookedGoods = {
  isBooking: true,
  keepsPrice: true,
  unit: 'big',
} satisfies IdentityRules
