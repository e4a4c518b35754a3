/** The zd sales line editor: the shared pieces, and the rules that tie them together. */
import { computed } from 'vue'
import { $api } from '@/api'
import type { UnitQuantity } from '@/api/types/document'
import type { SaleOrderItem } from '@/api/types/sales'
import { multiply, toNumber } from '@/common/decimal'
import { isBlank, pick, sameValue, type Numeric } from '@/common/values'
import type { Conversion } from '@/components/quantity'
import { useSwitches } from '@/components/settings'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity } from '@/documents/lines/identity/useLineIdentity'
import {
  auxiliaryFactor,
  offersAuxiliaryCount,
  offersProcessing,
  pairAmounts,
} from '@/documents/lines/pair/amounts'
import { blankPair, completed } from '@/documents/lines/pair/pair'
import { axisSwitches, followProcessing } from '@/documents/lines/pair/switches'
import { useUnitPair } from '@/documents/lines/pair/useUnitPair'
import { tickedParams } from '@/documents/lines/params'
import { usePrice } from '@/documents/lines/price/usePrice'
import { lineProfit } from '@/documents/lines/pricing'
import { namedProblem, nameOf, useLineEditor } from '@/documents/lines/useLineEditor'
import { useLineWarehouse } from '@/documents/lines/useLineWarehouse'
import { blankLine, costOf, revived } from '../zdb'

type Line = SaleOrderItem<UnitQuantity>

const PROCESSING = 'xsd_zdorderItems_djg' as const

// prettier-ignore
const useLineSwitches = () => useSwitches([
  ...axisSwitches('xsd_zdorderItems_gg', 'xsd_zdorderItems_ys'),
  'xsd_zdorderItems_ck', 'xsd_zdorderItems_xdlx', 'xsd_zdorderItems_dwzh', 'xsd_zdorderItems_stock',
  'xsd_zdorderItems_costPrice', 'switchSellPlaceCount', 'switchProParams', 'switchOtherParams',
  ...(offersProcessing() ? [PROCESSING] : []),
  ...(offersAuxiliaryCount() ? ['xsd_zdorderItems_fzsl' as const] : []),
])

// prettier-ignore
const carriedOver = (line: Line): Line => ({
  ...pick(line, [
    'productId', 'productName', 'productNumber', 'productObj', 'productType', 'productTypeName',
    'unitId', 'unitName', 'warehouseId', 'warehouseName', 'clothType', 'clothTypeName', 'unitPrice',
    'costPrice',
  ]),
  // The stock units are the product's, and nothing would bring them a second time.
  cloth: { ...line.cloth, num: '', otherUnitNum: '' },
})

/**
 * Choosing goods first clears the stock and the cost of the former ones; the SKU found then brings
 * its own cost, stock and price. Quantity changes go through the pair before the price is told.
 */
export function useZdLine() {
  const types = useProductTypes()
  const switches = useLineSwitches()
  const editor = useLineEditor<Line>({
    blank: () => ({ ...blankLine(), auxiliaryCount: '', stockObj: {}, cloth: blankPair() }),
    ready,
    problem: namedProblem,
    finish,
    carryOver: carriedOver,
    // Judged by the quantity alone: a line with goods chosen but a total of 0 still counts as
    // empty.
    isEmpty: ({ totalCount }) => toNumber(totalCount) === 0,
  })
  const { line, write, places, query } = editor

  // Has to stand above the identity, which reads `pair.takeProduct` and `pair.followUnit` as soon
  // as it is created.
  const pair = useUnitPair(line)
  const price = usePrice(editor, 'pairSale', { history: $api.zdsaleOrder.skuHistoryPrice.post })
  const identity = useLineIdentity(editor, {
    edition: 'zd',
    types,
    keepsEmptied: true,
    onGoods: () => write({ stockObj: {}, costPrice: '' }),
    onProduct: pair.takeProduct,
    onUnit: pair.followUnit,
    onSku(sku) {
      write({ costPrice: costOf(sku) })
      // Both loads are returned as one promise, so the caller can wait for the stock as well as
      // the price.
      return Promise.all([pair.loadStock(), price.skuFound()])
    },
  })

  const amounts = computed(() => pairAmounts(line.value, places.value.amount))
  /** Nothing while the cost is unknown: no order stores it, and goods booked in rolls have 0 metres. */
  const profit = computed(() => {
    const { costPrice, cloth } = line.value
    if (isBlank(costPrice) || !toNumber(cloth?.num)) return undefined
    const costed = multiply(cloth?.num, auxiliaryFactor(line.value))
    return lineProfit(amounts.value.totalPrice, costed, costPrice, places.value.amount)
  })

  // A new line needs nothing here, as `blank` has filled it. A line opened for reading does not
  // load its missing stock.
  function ready() {
    if (!editor.wasOpened) return
    write(revived(line.value, types))
    // Not through `switched`, which would zero the figures that are to be shown.
    if (query.showModel) switches.set(PROCESSING, sameValue(query.showModel, 1))
    if (!editor.readonly) pair.loadMissingStock()
  }

  function finish(edited: Line): Line {
    // The amounts are worked out afresh and replace those on the edited line, so a stale total is
    // not saved.
    const worked = { ...nameOf(edited), ...amounts.value, ...tickedParams(edited) }
    return { ...edited, ...worked, cloth: completed(edited), showBase: false }
  }

  return {
    editor,
    identity,
    switches,
    warehouses: useLineWarehouse(line),
    price,
    amounts,
    profit,
    // Only the processing switch has consequences for the figures. The callback lets
    // `followProcessing` turn the switch on again.
    switched: (key: string, on: boolean) =>
      key === PROCESSING && followProcessing(line.value, on, () => switches.set(PROCESSING, true)),
    // The pair is changed first, because the price must be judged by the new count.
    changeTotalCount(count: Numeric) {
      pair.changeTotalCount(count)
      price.quantityChanged()
    },
    // A new conversion can alter the quantities too, so the price is told afterwards here as well.
    saveUnitConversion(conversion: Conversion) {
      pair.saveUnitConversion(conversion)
      price.quantityChanged()
    },
  }
}
