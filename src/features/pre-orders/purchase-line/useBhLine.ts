/** The bh pre-purchase line: purchase price and stock, without barcode, batch or detail rows. */
import { computed } from 'vue'
import { showsColor, showsSpec } from '@/common/companyConfig'
import { multiply, toFixed, toNumber } from '@/common/decimal'
import { sameValue } from '@/common/values'
import { useSwitches } from '@/components/settings'
import { blankBoughtLine, buyingRules } from '@/documents/buying/line'
import type { BoughtGoodsLine as Line } from '@/documents/buying/useBoughtGoods'
import { useSkuPrice } from '@/documents/lines/merchandise/skuPrice'
import { showOpenedStock, useSkuStock } from '@/documents/lines/merchandise/skuStock'
import { useGoods } from '@/documents/lines/merchandise/useGoods'
import { tickedParams } from '@/documents/lines/params'
import { namedProblem, useLineEditor } from '@/documents/lines/useLineEditor'

// The keys are those of the zd editor.
// prettier-ignore
const SWITCHES = [
  'cgd_zdorderItems_gys', 'cgd_zdorderItems_gg', 'cgd_zdorderItems_ys', 'cgd_zdorderItems_stock',
  'switchProParams', 'switchPrePurchaseParams',
] as const

const PROCESSING = 'cgd_zdorderItems_djg'

/**
 * The editor comes first because stock and goods work on its line. Its callbacks in turn use
 * `editor`, `amount` and `getstockObj`, which are declared later, so they must not run before this
 * function has passed those declarations.
 */
export function useBhLine() {
  const editor = useLineEditor<Line>({
    moduleType: 3,
    blank: () => ({ ...blankBoughtLine(), totalPieces: '', stockObj: {} }),
    ready: () => showOpenedStock(editor, getstockObj),
    problem: namedProblem,
    // The derived fields follow the spread and so replace what the line held. With two decimals, 3
    // at 1.5 gives the text "4.50" as `totalPrice` and the number 4.5 as `productPrice`.
    finish: (edited): Line => ({
      ...edited,
      ...tickedParams(edited),
      productPrice: toNumber(amount.value),
      totalPrice: amount.value,
      showBase: false,
    }),
  })
  const { line, places, configObj, query } = editor

  /** A text with exactly the company's decimals. */
  const amount = computed(() =>
    toFixed(multiply(line.value.totalCount, line.value.unitPrice), places.value.amount),
  )

  const switches = useSwitches(() => {
    const used = {
      cgd_zdorderItems_gg: showsSpec(configObj.value),
      cgd_zdorderItems_ys: showsColor(configObj.value),
    }
    // Only an explicit false drops a switch. A key that is not in `used` reads as undefined and
    // stays.
    return SWITCHES.filter((key) => Reflect.get(used, key) !== false)
  })
  // Nothing here shows that switch, but the editors that share its key follow the document.
  if (editor.wasOpened && query.showModel)
    useSwitches([PROCESSING]).set(PROCESSING, sameValue(query.showModel, 1))

  // One stock loader serves both paths: `ready` uses it for an opened line, and the goods logic
  // gets it for goods chosen later.
  const getstockObj = useSkuStock(line)
  const goods = useGoods(editor, {
    ...buyingRules(line),
    getSkuPrice: useSkuPrice(line, { priceOf: (row) => row.purchasePrice }),
    getstockObj,
  })

  return { editor, goods, switches, amount }
}
