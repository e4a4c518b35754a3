/** The xb order holds grid lines on the page, and one line per cell on the wire. */
import { countText, productText } from '@/documents'
import { receivedLine, receivedLineBody } from '@/documents/buying/form'
import type { BoughtGridLine } from '@/documents/buying/useGridLine'
import {
  boughtCell,
  cellLines,
  gridCard,
  groupCells,
  unitCloth,
} from '@/documents/lines/grid/cells'
import { GridMode, gridModeOf, gridQuery } from '@/documents/lines/grid/mode'
import type { OrderState, PurchaseOrderEdition } from '../edition'
import { zdbOrder } from '../zdb'

/** The mode that is sent. A stored order does not change it. */
const pageMode = ({ form, configObj }: OrderState) =>
  form.chosenMode ?? gridModeOf(configObj.specColorModel)

export const isColorFirst = (order: OrderState) =>
  order.form.specColorModelShow ?? pageMode(order) === GridMode.colorFirst

/** The mode that the lines are in: a stored order's grid is led by the axis that it was saved with. */
function shownMode(order: OrderState): GridMode {
  if (pageMode(order) === GridMode.general) return GridMode.general
  return isColorFirst(order) ? GridMode.colorFirst : GridMode.specFirst
}

/** What was typed for a line is true of each of its cells. */
const CELL_FIELDS = ['remark', 'supplierProductNumber'] as const

function linesToSave(lines: BoughtGridLine[], mode: GridMode) {
  if (mode !== GridMode.general) {
    return cellLines(lines, mode, {
      fields: CELL_FIELDS,
      quantity: 'takeCount',
      own: (line) => boughtCell(line),
    })
  }
  return lines.map((line) => ({
    ...receivedLineBody(line),
    totalCount: line.totalCount,
    cloth: unitCloth(line, line.totalCount),
  }))
}

export const xbOrder: PurchaseOrderEdition<BoughtGridLine> = {
  ...zdbOrder,
  edition: 'xb',
  listFlag: 'xbPurchaseList',
  lineEditor: '/sub-purchase/pages/xborderItems',

  fieldsOf(record) {
    const saved = gridModeOf(record.specColorModel, GridMode.general)
    return saved === GridMode.general ? {} : { specColorModelShow: saved === GridMode.colorFirst }
  },
  linesOf: (items, order) =>
    groupCells(items.map(receivedLine), shownMode(order), {
      shared: ['unitPrice', ...CELL_FIELDS],
    }),
  editorQuery: (order) => gridQuery(shownMode(order)),
  card: (line, order) => ({
    tag: line.productTypeName,
    title: productText(line),
    quantity: countText(line),
    ...gridCard(line, shownMode(order)),
  }),
  toBody: (lines, order) => ({
    styleType: 3,
    specColorModel: pageMode(order),
    items: linesToSave(lines, shownMode(order)),
  }),
}
