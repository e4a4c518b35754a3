/** The xb order's lines: grid lines on the page, one line per cell on the wire. */
import type { PreOrderItem } from '@/api/types/pre-order'
import type { SaleOrderItem } from '@/api/types/sales'
import { lineBody } from '@/documents'
import {
  cellLines,
  cellOf,
  groupCells,
  unitCloth,
  type GridCell,
} from '@/documents/lines/grid/cells'
import { GridMode } from '@/documents/lines/grid/mode'
import { BULK } from '@/documents/lines/pricing'
import { LINE_FIELDS, type ZdLine } from '../zdb'

export type XbLine = SaleOrderItem<GridCell[]>

/** What a grid line gives to each of its cells. */
const CELL_FIELDS = ['remark', 'warehouseId', 'courierNumber', 'recipientInfo'] as const

export const linesOfRecord = (items: ZdLine[], mode: GridMode): XbLine[] =>
  groupCells(items, mode, { shared: ['unitPrice', ...CELL_FIELDS] })

/** Pre-order lines are not grouped: each is a line of one cell. */
export const lineOfPreOrder = ({ id: _id, ...line }: PreOrderItem, mode: GridMode): XbLine => ({
  ...line,
  productTypeName: line.productType$,
  clothType: BULK,
  cloth: [cellOf(line, mode)],
})

export function linesToSave(lines: XbLine[], mode: GridMode): ZdLine[] {
  if (mode === GridMode.general) {
    return lines.map((line) => ({
      ...lineBody(line, LINE_FIELDS),
      totalPieces: line.totalPieces ?? '',
      cloth: unitCloth(line, line.totalCount),
    }))
  }
  return cellLines(lines, mode, { fields: CELL_FIELDS })
}
