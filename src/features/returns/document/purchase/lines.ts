/** The lines of a purchase return in each edition: as they arrive, are shown and are sent. */
import { boughtCell, gridCard, groupCells } from '@/documents/lines/grid/cells'
import { GridMode, gridModeOf, gridQuery } from '@/documents/lines/grid/mode'
import {
  countedLine,
  plainCard,
  type ReturnLine,
  type ReturnLines,
  type ReturnState,
} from '@/documents/returns'
import {
  goodsCard,
  gridBody,
  piecedBody,
  rollBody,
  rollCard,
  type GridLine,
  type RollLine,
} from '../lines'

/**
 * Takes first the count to go by, then the lines: `refund` for a stored return, `take` for an
 * order. A missing `cloth` becomes an empty list, so that later steps find an array.
 */
const withRolls = (by: 'refund' | 'take') => (items: RollLine[]) =>
  items.map((line) => ({ ...countedLine(line, by), cloth: line.cloth ?? [] }))

export const rollLines: ReturnLines<RollLine> = {
  editor: '/sub-purchaseReturn/pages/orderItems',
  ofRecord: withRolls('refund'),
  ofOrder: withRolls('take'),
  // The wrapper passes two arguments on purpose: `rollCard` has a third, `details`, which anything
  // more from the caller would otherwise fill.
  card: (line, state) => rollCard(line, state),
  toBody: (lines, state) => lines.map((line) => rollBody(line, state)),
}

/** The company's mode, or that of an order linked on this page. A stored return's own is not read. */
export const modeOf = ({ form, configObj }: Pick<ReturnState, 'form' | 'configObj'>) =>
  gridModeOf(form.specColorModel, gridModeOf(configObj.specColorModel))

const SHARED = ['unitPrice', 'remark'] as const

export const gridLines: ReturnLines<GridLine> = {
  editor: '/sub-purchaseReturn/pages/xborderItems',
  // Worked out at each call, because linking an order can change the mode.
  editorQuery: (state) => gridQuery(modeOf(state)),
  ofRecord: (items, state) =>
    groupCells(
      items.map((line) => countedLine(line, 'refund')),
      modeOf(state),
      { shared: SHARED },
    ),
  // An order read in the colour-first mode also shares its warehouse among the grouped cells; a
  // stored return does not, nor does an order in another mode.
  ofOrder: (items, state) =>
    groupCells(
      items.map((line) => countedLine(line, 'take')),
      modeOf(state),
      { shared: modeOf(state) === GridMode.colorFirst ? [...SHARED, 'warehouseId'] : SHARED },
    ),
  // `gridCard` comes second, so what it sets replaces the plain card's.
  card: (line, state) => ({ ...plainCard(line), ...gridCard(line, modeOf(state)) }),
  toBody: (lines, state) => gridBody(lines, modeOf(state), { own: boughtCell }),
}

export const goodsLines: ReturnLines<ReturnLine> = {
  editor: '/sub-purchaseReturn/pages/bhorderItems',
  ofRecord: (items) => items.map((line) => countedLine(line, 'refund')),
  ofOrder: (items) => items.map((line) => countedLine(line, 'take')),
  // Blanked after the spread, which drops a note that the card brought along.
  card: (line, state) => ({ ...goodsCard(line, state), note: undefined }),
  toBody: (lines, state) => lines.map((line) => piecedBody(line, state)),
}
