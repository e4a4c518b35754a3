/** The xb order's lines: grid lines on the page, one line per cell on the wire. */
import type { PreOrderItem } from '@/api/types/pre-order'
import type { SaleOrderItem } from '@/api/types/sales'
import { multiply } from '@/common/decimal'
import { hasId, pick } from '@/common/values'
import { idOrName } from '@/documents'
import { cellOf, flattenCells, groupCells, type GridCell } from '@/documents/lines/grid/cells'
import { GridMode } from '@/documents/lines/grid/mode'
import { BULK } from '@/documents/lines/pricing'
import { lineBody, type ZdLine } from '../zdb'

export type XbLine = SaleOrderItem<GridCell[]>

export const linesOfRecord = (items: ZdLine[], mode: GridMode): XbLine[] =>
  groupCells(items, mode, { shared: ['unitPrice', 'warehouseId', 'remark'] })

/** Pre-order lines are not grouped: each is a line of one cell. */
export const lineOfPreOrder = ({ id: _id, ...line }: PreOrderItem, mode: GridMode): XbLine => ({
  ...line,
  productTypeName: line.productType$,
  clothType: BULK,
  cloth: [cellOf(line, mode)],
})

const unitIdOf = (line: XbLine) => (hasId(line.unitId) ? line.unitId : undefined)

export function linesToSave(lines: XbLine[], mode: GridMode): ZdLine[] {
  if (mode === GridMode.general) {
    return lines.map((line) => ({
      ...lineBody(line),
      totalPieces: line.totalPieces ?? '',
      cloth: { unitId: unitIdOf(line), num: line.totalCount },
    }))
  }
  return flattenCells(lines, mode, (line, { totalCount }, ids) => ({
    ...ids,
    ...idOrName(line, 'productId', 'productName'),
    ...pick(line, ['picture', 'productType', 'remark', 'unitPrice', 'warehouseId']),
    ...pick(line, ['courierNumber', 'recipientInfo']),
    unitId: unitIdOf(line),
    totalCount,
    totalPrice: multiply(totalCount, line.unitPrice),
    cloth: { unitId: unitIdOf(line), num: totalCount },
  }))
}
