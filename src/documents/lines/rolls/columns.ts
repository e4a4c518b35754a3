/** The inputs of a roll's cell and of a group's head. */
import type { ClothRoll } from '@/api/types/document'
import { numberText } from '@/components/fields'

export interface RollColumn<Roll = ClothRoll> {
  field: keyof Roll & string
  /** The placeholder in a cell, the caption in a group's head. */
  label: string
  keyboard: 'decimal' | 'numeric' | 'text'
  /** Shown before the input while it holds a value. */
  mark?: string
  readonly?: boolean
}

export const countColumn: RollColumn = { field: 'count', label: '明细', keyboard: 'decimal' }
export const enterColumn: RollColumn = { field: 'enterCount', label: '入库', keyboard: 'decimal' }
export const remarkColumn: RollColumn = { field: 'initCount', label: '备注', keyboard: 'text' }
export const piecesColumn: RollColumn = {
  field: 'orderPieces',
  label: '条数',
  keyboard: 'numeric',
  mark: '×',
}

export const vatHead: RollColumn = { field: 'vat', label: '缸号：', keyboard: 'text' }
export const batchHead: RollColumn = { field: 'batch', label: '批号：', keyboard: 'text' }
export const colorDiffHead: RollColumn = {
  field: 'colorDiff',
  label: '色差度(%)：',
  keyboard: 'decimal',
}

/** What stays of a typed text. */
export function cleanEntry(text: string, keyboard: RollColumn['keyboard'], before = '') {
  if (keyboard === 'text') return text
  if (keyboard !== 'numeric') return numberText(text, { signed: true }, before)
  // A slip of the finger must not unfold into a million rolls.
  return numberText(text, { decimals: 0, maxlength: 4 }, before)
}
