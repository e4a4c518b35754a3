/** The new rolls that one roll is cut into. */
import type { RollSplit } from '@/api/stock'
import { round, toNumber } from '@/common/decimal'
import type { Numeric } from '@/common/values'
import { toLineUnit, toRollUnit, type Conversion } from './conversion'

export interface SplitRow {
  /** The length in the roll's unit, and in the line's. */
  count: Numeric
  switchCount: Numeric
  pieces: Numeric
}

export const blankSplitRow = (): SplitRow => ({ count: '', switchCount: '', pieces: '' })

/** What a text typed into one column makes of the row. */
export function typeSplit(
  column: keyof SplitRow,
  text: string,
  conversion: Conversion,
  unitName?: string,
): Partial<SplitRow> {
  if (column === 'pieces') return { pieces: text.endsWith('.') ? text : text && round(text, 0) }
  return column === 'count'
    ? { count: text, switchCount: text && toLineUnit(conversion, unitName, text) }
    : { switchCount: text, count: text && toRollUnit(conversion, unitName, text) }
}

export const splitItems = (rows: readonly SplitRow[]): RollSplit['items'] =>
  rows
    .map((row) => ({ count: toNumber(row.count), pieces: toNumber(row.pieces) || 1 }))
    .filter(({ count }) => count > 0)
