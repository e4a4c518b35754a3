/** The bh purchase line editor: the shared pieces, and the rules that tie them together. */
import { computed } from 'vue'
import { showsColor, showsSpec } from '@/common/companyConfig'
import { multiply, round, toFixed } from '@/common/decimal'
import { rightsOf } from '@/common/rights'
import { isOn, pick } from '@/common/values'
import { useSwitches } from '@/components/settings'
import { useBoughtGoods, type BoughtGoodsLine as Line } from '@/documents/buying/useBoughtGoods'
import { showOpenedStock } from '@/documents/lines/merchandise/skuStock'
import { useQuantity } from '@/documents/lines/merchandise/useQuantity'
import { tickedParams } from '@/documents/lines/params'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { blankLine } from './line'

// The keys are those of the zd editor.
// prettier-ignore
const SWITCHES = [
  'cgd_zdorderItems_tm', 'cgd_zdorderItems_gys', 'cgd_zdorderItems_gg', 'cgd_zdorderItems_ys',
  'cgd_zdorderItems_ph', 'cgd_zdorderItems_stock', 'switchProParams', 'switchPurchaseParams',
] as const

// prettier-ignore
const KEPT = [
  'productId', 'productName', 'productNumber', 'productObj', 'unitId', 'unitName',
] as const

/**
 * The callbacks given to `useLineEditor` name `quantity` and `totals`, which are declared further
 * down. That works only as long as they run after this function has passed those declarations.
 */
export function usePurchaseLine() {
  const editor = useLineEditor<Line>({
    moduleType: 3,
    blank: blankLine,
    ready,
    finish,
    carryOver: (edited) => pick(edited, KEPT),
    // The stated return types here and below keep the type of `editor` from depending on
    // `quantity`, which is itself typed by the editor's line.
    restarted: (): void => quantity.load(),
    // What counts is the entered quantity: at 0 the line is empty even if a product has been
    // chosen.
    isEmpty: (): boolean => quantity.entered.value.eq(0),
  })
  const { line, flag, places, configObj, showForm } = editor
  const { warehouseId = '' } = editor.query

  const switches = useSwitches(() =>
    SWITCHES.filter((key) => {
      if (key === 'cgd_zdorderItems_tm') return isOn(showForm.value.hasGroceryProductScan)
      if (key === 'cgd_zdorderItems_gg') return showsSpec(configObj.value)
      // Colour depends on the company's configuration; the keys that are not named in this filter
      // are offered regardless.
      return key !== 'cgd_zdorderItems_ys' || showsColor(configObj.value)
    }),
  )
  const quantity = useQuantity(line, {
    switchCloth: flag('switchCloth'),
    switchBhSellBatch: flag('switchBhSellBatch'),
  })
  const { goods, intake, getstockObj } = useBoughtGoods(editor, { quantity, warehouseId })

  /** The amount is a text with exactly the company's decimals. */
  const totals = computed(() => {
    // Rounded before it is multiplied, so that the amount fits the count that is stored. With one
    // decimal for counts, 2.46 at a price of 10 becomes 2.5 and costs 25, not 24.6.
    const totalCount = round(quantity.entered.value, places.value.count)
    const amount = multiply(totalCount, line.value.unitPrice)
    return { totalCount, totalPrice: toFixed(amount, places.value.amount) }
  })

  function ready() {
    quantity.load()
    intake.prefill()
    showOpenedStock(editor, getstockObj)
  }

  function finish(edited: Line): Line {
    // Later spreads win: `totals` replaces a field of the same name from `quantity.fields`, and
    // both replace what the edited line still carries.
    const figures = { ...quantity.fields(places.value.count), ...totals.value }
    return { ...edited, ...figures, ...tickedParams(edited), showBase: false }
  }

  const showsPrices = rightsOf({ module: 'purchaseModule', group: 'purchaseOrder-bh' })('unitPrice')
  return { editor, showsPrices, warehouseId, switches, goods, intake, quantity, totals }
}
