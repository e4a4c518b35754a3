/*
 * Ties a line editor to a grid that holds the line's quantities. The editor calls `ready` to fill
 * the grid from the line, asks the grid for problems, and has it turn the edited line into one or
 * several lines at the end.
 */
import { useGrid } from '@/documents/lines/grid/useGrid'
import { GRID_PRODUCT_TYPES, useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity } from '@/documents/lines/identity/useLineIdentity'
import { identityProblem, useLineEditor } from '@/documents/lines/useLineEditor'
import type { GridStockLine as Line } from '../editions/xb'
import { blankLine } from './looseLine'

export function useXbLine() {
  const types = useProductTypes(GRID_PRODUCT_TYPES)
  const grid = useGrid({ emptiesWithLeads: true })
  const editor = useLineEditor<Line>({
    blank: blankLine,
    ready,
    // The grid is asked only when the identity has no problem, so one message shows at a time.
    problem: (edited): string | undefined => identityProblem(edited) ?? grid.problem(),
    finish: (edited): Line | Line[] => (editor.readonly ? edited : grid.linesOf(edited)),
    appendsRest: true,
  })
  const identity = useLineIdentity(editor, {
    ...grid.pickerRules,
    edition: 'xb',
    types,
    keepsPrice: true,
    onGoods({ field, typed }) {
      if (field === 'product' && !typed) grid.load()
    },
  })

  // Puts the caption on the line before the grid reads that line.
  function ready() {
    const line = editor.line.value
    Object.assign(line, types.captionOf(line))
    grid.load(line)
  }

  return { editor, identity, grid }
}
