/*
 * Offers the sort orders for quotations and puts a quotation's two prices and its remark into one
 * text.
 */
import type { Quotation } from '@/api/types/product'
import { dec } from '@/common/decimal'
import type { Numeric } from '@/common/values'

export const QUOTATION_SORTS = [
  { id: 1, name: '最小值正序', sortingFields: [{ field: 'min_price', order: 'asc' }] },
  { id: 2, name: '最小值倒序', sortingFields: [{ field: 'min_price', order: 'desc' }] },
  { id: 3, name: '最大值正序', sortingFields: [{ field: 'max_price', order: 'asc' }] },
  { id: 4, name: '最大值倒序', sortingFields: [{ field: 'max_price', order: 'desc' }] },
]

/**
 * Zero counts as no price, also when written "0.00".
 */
const shown = (price: Numeric) => (dec(price).gt(0) ? `${price}` : '')

/** The highest price comes first, and the remark follows without a gap: "100~80含税". */
export function priceText({ minPrice, maxPrice, remark }: Quotation) {
  const prices = [shown(maxPrice), shown(minPrice)]
  // A lone minimum keeps the tilde: 80 gives ['', '80'] and reads "~80".
  return `${prices.some(Boolean) ? prices.join('~') : ''}${remark ?? ''}`
}
