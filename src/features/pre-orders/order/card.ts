import { productText } from '@/documents'
import type { PreOrderLine } from './edition'

/** What the line cards of all editions start from. */
export const plainCard = (line: PreOrderLine) => ({
  tag: line.productTypeName || line.productType$,
  title: productText(line),
  note: line.clothTypeName,
  quantity: `数量：${line.totalCount || 0}${line.unitName ?? ''}`,
})
