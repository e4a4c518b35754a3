/** The xb sales line editor: a colour × spec grid, or in the general mode one SKU. */
import { computed } from 'vue'
import { $api } from '@/api'
import type { SaleOrderItem } from '@/api/types/sales'
import { isBlank } from '@/common/values'
import { useSwitches } from '@/components/settings'
import { placesOf } from '@/documents'
import type { GridCell } from '@/documents/lines/grid/cells'
import { useGrid } from '@/documents/lines/grid/useGrid'
import { GRID_PRODUCT_TYPES, useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity, type IdentityChange } from '@/documents/lines/identity/useLineIdentity'
import { usePrice } from '@/documents/lines/price/usePrice'
import { lineAmount, lineProfit } from '@/documents/lines/pricing'
import { namedProblem, nameOf, useLineEditor } from '@/documents/lines/useLineEditor'
import { useLineWarehouse } from '@/documents/lines/useLineWarehouse'
import { blankLine, costOf, revived } from '../zdb'

type Line = SaleOrderItem<GridCell[]>

/** A cell's line has no SKU to cost, and is saved without parameters. */
const GENERAL_SWITCHES = ['switchSellcostPrice', 'switchProParams', 'switchOtherParams'] as const

export function useXbLine() {
  const types = useProductTypes(GRID_PRODUCT_TYPES)
  const grid = useGrid({
    places: (): number => placesOf(editor.configObj.value, 'orderPriceAccuracy'),
    linksLeads: true,
  })
  const editor = useLineEditor<Line>({
    blank: blankLine,
    ready,
    problem: (edited): string | undefined => namedProblem(edited) ?? grid.problem(),
    finish,
    appendsRest: true,
  })
  const { line, write, places } = editor

  const price = usePrice(editor, 'sale', { history: $api.zdsaleOrder.skuHistoryPrice.post })
  const identity = useLineIdentity(editor, {
    edition: 'xb',
    types,
    keepsEmptied: true,
    ...grid.pickerRules,
    onGoods: forgetSku,
    onSku(sku) {
      write({ costPrice: costOf(sku) })
      return price.skuFound()
    },
  })

  /** Of the general mode. */
  const amounts = computed(() => {
    const { totalCount, unitPrice, costPrice } = line.value
    const totalPrice = lineAmount({ totalCount, unitPrice }, places.value.amount)
    // An order does not store the cost. Without it the whole amount would pass for profit.
    const profitPrice = isBlank(costPrice)
      ? undefined
      : lineProfit(totalPrice, totalCount, costPrice, places.value.amount)
    return { totalPrice, profitPrice }
  })

  function ready() {
    if (!editor.wasOpened) return
    write(revived(line.value, types))
    grid.load(line.value)
  }

  function finish(edited: Line): Line | Line[] {
    const named = { ...edited, ...nameOf(edited), showBase: false }
    return grid.isOn ? grid.linesOf(named) : { ...named, totalPrice: amounts.value.totalPrice }
  }

  /** The quantities stay when the product is only renamed by hand. */
  function forgetSku({ field, typed }: IdentityChange) {
    if (field !== 'product') return
    write({ costPrice: '', ...(typed && { unitId: '', unitName: '' }) })
    if (!typed) grid.load()
  }

  return {
    editor,
    identity,
    grid,
    price,
    amounts,
    switches: useSwitches(['switchSellWarehouse', ...(grid.isOn ? [] : GENERAL_SWITCHES)]),
    warehouses: useLineWarehouse(line),
  }
}
