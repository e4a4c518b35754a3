/** The editor of returned luggage: a colour × spec grid, or in the general mode one SKU. */
import { computed } from 'vue'
import type { ModuleType } from '@/api/types/companyConfig'
import type { Numeric } from '@/common/values'
import { useGrid } from '@/documents/lines/grid/useGrid'
import { GRID_PRODUCT_TYPES, useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity, type IdentityRules } from '@/documents/lines/identity/useLineIdentity'
import { usePrice } from '@/documents/lines/price/usePrice'
import { identityProblem, useLineEditor } from '@/documents/lines/useLineEditor'
import { useLineWarehouse } from '@/documents/lines/useLineWarehouse'
import { blankReturnLine } from '@/documents/returns/lines'
import { pairAmount } from '@/documents/returns/useReturnedPair'
import type { GridLine } from '../document/lines'

/**
 * What differs between a return from a customer and one to a supplier.
 */
interface GridSide {
  moduleType: ModuleType
  /** Sold goods have list prices and a warehouse of their own, and can be deleted in the editor. */
  sold: boolean
  /**
   * Passed on to the product picker of the line.
   */
  rules: IdentityRules
}

export const gridSides = {
  sale: { moduleType: 2, sold: true, rules: { keepsEmptied: true } },
  purchase: {
    moduleType: 3,
    sold: false,
    rules: { picksAllTypes: true },
  },
} satisfies Record<string, GridSide>

/**
 * Builds the editor for one side. `sold` decides whether list prices, the unit kind and the
 * warehouse take part; without it the quantity is written and the price is left alone.
 */
export function useReturnedGrid({ moduleType, sold, rules }: GridSide) {
  const types = useProductTypes(GRID_PRODUCT_TYPES)
  const grid = useGrid({ linksLeads: sold })
  const editor = useLineEditor<GridLine>({
    moduleType,
    blank: blankReturnLine,
    // The caption is written for new and opened lines alike, but the grid is filled here just for
    // an opened one; otherwise it loads when a product is picked.
    ready() {
      editor.write(types.captionOf(line.value))
      if (editor.wasOpened) grid.load(line.value)
    },
    // A problem with the product is reported first; the grid is asked when there is none.
    problem: (edited) => identityProblem(edited) ?? grid.problem(),
    // In grid mode one edited line can become several. In the general mode it stays one, with the
    // total worked out afresh.
    finish: (edited): GridLine | GridLine[] =>
      grid.isOn
        ? grid.linesOf(edited)
        : { ...edited, totalPrice: totalPrice.value, showBase: false },
    appendsRest: true,
  })
  const { line, places } = editor
  // Made for both sides, but its callbacks are wired up below just for sold goods.
  const price = usePrice(editor, 'sale')

  const identity = useLineIdentity(editor, {
    ...rules,
    ...grid.pickerRules,
    edition: 'xb',
    types,
    // The list's prices are for bulk goods in their unit.
    unit: sold && !grid.isOn ? 'kind' : undefined,
    onSku: sold ? price.skuFound : undefined,
    // A picked product reloads the grid without the old line's cells. A typed name has no product
    // behind it, so on the sale side the former product's unit is emptied; a purchase return keeps
    // it.
    onGoods({ field, typed }) {
      if (field !== 'product') return
      if (!typed) grid.load()
      else if (sold) Object.assign(line.value, { unitId: '', unitName: '' })
    },
  })

  // Of the general mode.
  const totalPrice = computed((): number => pairAmount(line.value, 1, places.value.amount))

  // `quantityChanged` takes no argument, so the count has to be on the line before it is called.
  function clothInput(count: Numeric) {
    line.value.totalCount = count
    if (sold) price.quantityChanged()
  }

  // Undefined for a purchase return, so whoever uses it must allow for that.
  const warehouses = sold ? useLineWarehouse(line) : undefined
  return { editor, identity, grid, totalPrice, clothInput, warehouses }
}
