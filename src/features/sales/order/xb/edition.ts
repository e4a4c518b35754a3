/*
 * Defines the xb sales order as the shared zdb edition with its own rights, pages and grid lines.
 * The mode in the form's `specColorModel` groups stored cells into lines, shapes the cards and the
 * editor query, and splits the lines into cells again for saving. Lines must therefore be saved in
 * the mode in which they were built.
 */
import { countText, outWarehouseText, productText } from '@/documents'
import { gridCard } from '@/documents/lines/grid/cells'
import { GridMode, gridModeOf, gridQuery } from '@/documents/lines/grid/mode'
import type { OrderForm, SalesOrderEdition } from '../edition'
import { piecesOf, zdbOrder, type ZdLine } from '../zdb'
import { lineOfPreOrder, linesOfRecord, linesToSave, type XbLine } from './lines'

export const modeOf = (form: OrderForm) => gridModeOf(form.specColorModel)

/** An order that names no mode is shown as a grid, led by the axis that the page has. */
function modeOfRecord(record: OrderForm, form: OrderForm) {
  // General mode leads by no axis, so spec first replaces it; a page that is colour first stays
  // so.
  const held = modeOf(form)
  return gridModeOf(record.specColorModel, held === GridMode.general ? GridMode.specFirst : held)
}

export const xbOrder: SalesOrderEdition<XbLine, never, ZdLine> = {
  ...zdbOrder,
  rights: { module: 'saleModule', group: 'saleOrder-xb' },
  listFlag: 'xbOrderList',
  lineEditor: '/pages/tabbar/saleOrder/sub/xborderItems',
  preOrderList: '/sub-order/pages/xbPreOrderList',
  saveQuestion: '您确定确认销售吗？确认后，本单金额将入账；',

  fieldsOf: (record, form) => ({ specColorModel: modeOfRecord(record, form) }),
  linesOf: (record, { form }) => linesOfRecord(record.items ?? [], modeOf(form)),
  linesOfPreOrder: (lines, { form }) => lines.map((line) => lineOfPreOrder(line, modeOf(form))),
  editorQuery: (form) => gridQuery(modeOf(form)),
  card: (line, { form }) => ({
    title: productText(line),
    quantity: countText(line),
    ...gridCard(line, modeOf(form), [outWarehouseText(line)]),
  }),

  // `piecesOf` gives null when a line has no pieces, and that goes out as an empty string.
  toBody: ({ form, items }) => ({
    styleType: 3,
    specColorModel: modeOf(form),
    totalPieces: piecesOf(items) || '',
    items: linesToSave(items, modeOf(form)),
  }),
}
