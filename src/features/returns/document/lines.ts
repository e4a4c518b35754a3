/** Returned lines as both sides show and send them. */
import type { ClothRoll } from '@/api/types/document'
import { showsColor, showsSpec } from '@/common/companyConfig'
import { jargon } from '@/common/jargon'
import { joinWith, piecesText } from '@/common/texts'
import { isOn, sameValue } from '@/common/values'
import { colorText, productBody, type LineCardView } from '@/documents'
import { cellLines, unitCloth, type boughtCell, type GridCell } from '@/documents/lines/grid/cells'
import { GridMode } from '@/documents/lines/grid/mode'
import { shownUnit } from '@/documents/lines/metreYard'
import { withoutEmpty } from '@/documents/lines/rolls/roll'
import { plainCard, returnedLineBody, type ReturnLine, type ReturnState } from '@/documents/returns'

export type RollLine = ReturnLine<ClothRoll[]>
export type GridLine = ReturnLine<GridCell[]>
type Fields = readonly (keyof ReturnLine)[]

/**
 * A line without a count reads `数量：0`, and the unit is left off where `shownUnit` gives none.
 */
const countedText = (line: ReturnLine, { form }: ReturnState) =>
  `数量：${line.totalCount || 0}${shownUnit(line.unitName, form) ?? ''}`

/**
 * Rolls of 30 and 28.5 read `数量明细：30、28.5`. A line without `cloth` keeps that row with nothing
 * after the colon, and the caller's own details follow it.
 */
export const rollCard = (
  line: RollLine,
  state: ReturnState,
  details: string[] = [],
): LineCardView => ({
  ...plainCard(line),
  tag: line.productTypeName,
  variant: colorText(line),
  quantity: `${countedText(line, state)} ${jargon('xima-pishu')}：${piecesText(line.totalPieces || 0)}`,
  details: [`数量明细：${(line.cloth ?? []).map((roll) => roll.count).join('、')}`, ...details],
})

export function goodsCard(line: ReturnLine, state: ReturnState): LineCardView {
  const { configObj } = state
  // Both must hold: the company counts pieces and the line has some. With 3 pieces `/3匹` follows
  // the quantity; with 0 nothing does.
  const hasPieces = sameValue(configObj.isBhTotalPieces, 1) && isOn(line.totalPieces)
  return {
    ...plainCard(line),
    variant: joinWith(
      '/',
      showsSpec(configObj) && line.specName,
      showsColor(configObj) && line.colorName,
    ),
    quantity: countedText(line, state) + (hasPieces ? `/${line.totalPieces}匹` : ''),
  }
}

/** A line of the two editions that count pieces, and may keep name and number apart. */
export const piecedBody = (
  line: ReturnLine,
  { configObj }: ReturnState,
  fields: Fields = [],
): ReturnLine => ({
  ...returnedLineBody(line, fields),
  ...productBody(line, configObj),
  refundPieces: line.totalPieces,
})

/**
 * Spread order matters: the specs are blanked after `piecedBody` has filled in the line, so a spec
 * that it copied cannot get through.
 */
export const rollBody = (line: RollLine, state: ReturnState, fields: Fields = []): ReturnLine => ({
  ...piecedBody(line, state, fields),
  // Cloth has no specs.
  specId: undefined,
  specName: undefined,
  cloth: withoutEmpty(line.cloth),
})

interface GridWriting {
  /** Of a line in the general mode, and of each cell in the others. */
  lineFields?: Fields
  /**
   * Sent besides the remark, which goes with the cells in any case.
   */
  cellFields?: readonly 'warehouseId'[]
  /**
   * Handed to `cellLines` alone, so it has no effect in the general mode.
   */
  own?: typeof boughtCell
}

/**
 * The mode must be the one that the lines were grouped by, since it decides how they are read. In
 * the general mode a line stays one line and its total is wrapped by `unitCloth`; otherwise
 * `cellLines` makes the lines from the cells and puts each quantity under `refundCount`.
 */
export function gridBody(lines: GridLine[], mode: GridMode, writing: GridWriting): ReturnLine[] {
  const { lineFields, cellFields = [], own } = writing
  if (mode === GridMode.general) {
    return lines.map((line) => ({
      ...returnedLineBody(line, lineFields),
      cloth: unitCloth(line, line.totalCount),
    }))
  }
  return cellLines(lines, mode, {
    fields: ['remark', ...cellFields],
    quantity: 'refundCount',
    own,
  })
}
