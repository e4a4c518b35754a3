/** The editor of bought luggage: a colour × spec grid, or in the general mode one SKU. */
import { computed } from 'vue'
import type { PurchaseItem } from '@/api/types/purchase'
import type { GridCell } from '../lines/grid/cells'
import { useGrid } from '../lines/grid/useGrid'
import { GRID_PRODUCT_TYPES, useProductTypes } from '../lines/identity/productTypes'
import { useLineIdentity } from '../lines/identity/useLineIdentity'
import { tickedParams } from '../lines/params'
import { lineAmount } from '../lines/pricing'
import { identityProblem, nameOf, useLineEditor } from '../lines/useLineEditor'
import { placesOf } from '../money/totals'
import { blankBoughtLine, buyingRules } from './line'

export type BoughtGridLine = PurchaseItem<GridCell[]>

export interface GridLineRules {
  /** The grid's amounts take the decimals of the company's order totals. */
  rounds?: boolean
  /** A product that has only a number is named by it. */
  numberNames?: boolean
}

export function useGridLine({ rounds, numberNames }: GridLineRules) {
  const types = useProductTypes(GRID_PRODUCT_TYPES)
  // Reads `editor`, which is declared only after the grid, so it is passed as a function: a call
  // before `useLineEditor` has returned would throw.
  const gridPlaces = (): number => placesOf(editor.configObj.value, 'orderPriceAccuracy')
  const grid = useGrid({ places: rounds ? gridPlaces : undefined })
  const editor = useLineEditor<BoughtGridLine>({
    moduleType: 3,
    blank: blankBoughtLine,
    ready,
    // The line is named before the check, just as in `finish`, so both work on the same name. The
    // grid is asked only when the identity has no problem.
    problem: (edited): string | undefined => identityProblem(named(edited)) ?? grid.problem(),
    finish,
    appendsRest: true,
  })
  const { line, places } = editor

  const buying = buyingRules(line)
  const identity = useLineIdentity(editor, {
    ...buying,
    ...grid.pickerRules,
    edition: 'xb',
    types,
    // This handler replaces the one spread in from `buying`, so it has to call that one itself, or
    // the former product's supplier number would stay on the line.
    onGoods(change) {
      buying.onGoods(change)
      // Only a product chosen from the list reloads the grid; typing a name or changing another
      // field does not.
      if (change.field === 'product' && !change.typed) grid.load()
    },
  })

  /** Of the general mode. */
  const totalPrice = computed(() => {
    const { totalCount, unitPrice } = line.value
    return lineAmount({ totalCount, unitPrice }, places.value.amount)
  })

  // Returns a copy, so the name does not appear in the line that is still being edited.
  const named = (edited: BoughtGridLine) =>
    numberNames ? { ...edited, ...nameOf(edited) } : edited

  // A new line has nothing to restore. A reopened one gets its type caption back and passes itself
  // to the grid, unlike the bare load after a choice.
  function ready() {
    if (!editor.wasOpened) return
    Object.assign(line.value, types.captionOf(line.value))
    grid.load(line.value)
  }

  // The grid may turn one edited line into several and is not given the computed `totalPrice`,
  // which belongs to the single SKU of the general mode.
  function finish(edited: BoughtGridLine): BoughtGridLine | BoughtGridLine[] {
    const finished = { ...named(edited), ...tickedParams(edited), showBase: false }
    return grid.isOn ? grid.linesOf(finished) : { ...finished, totalPrice: totalPrice.value }
  }

  return { editor, identity, grid, totalPrice }
}
