/** The editor of merchandise that a customer returns. Opening a line asks for no price. */
import { computed } from 'vue'
import { pick } from '@/common/values'
import { holdSave } from '@/components/typeAhead/pendingWork'
import { useSkuPrice } from '@/documents/lines/merchandise/skuPrice'
import { useGoods } from '@/documents/lines/merchandise/useGoods'
import { useQuantity } from '@/documents/lines/merchandise/useQuantity'
import { lineAmount } from '@/documents/lines/pricing'
import { metreYardTotals } from '@/documents/lines/rolls/totals'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { blankReturnLine } from '@/documents/returns/lines'
import type { RollLine as Line } from '../../document/lines'
import { refundPrice } from '../../document/sale/prices'

// prettier-ignore
const KEPT = [
  'productId', 'productName', 'productNumber', 'productObj', 'productType', 'unitId', 'unitName',
  'unitPrice', 'warehouseId', 'warehouseName', 'clothType', 'clothTypeName',
] as const

/**
 * Ties the line editor, the goods picker, the quantity and the price lookup to one shared line.
 * The parts refer to each other through callbacks, some of which name constants declared further
 * down, so those must not run before the setup has passed them.
 */
export function useSoldGoods() {
  const editor = useLineEditor<Line>({
    blank: () => ({
      ...blankReturnLine(),
      clothTypeName: undefined,
      totalPieces: '',
      costPrice: '',
    }),
    ready: (): void => quantity.load(),
    // Later spreads win: the converted totals replace fields of the same name from the quantity,
    // and both replace what the edited line held.
    finish: (edited): Line => ({
      ...edited,
      ...quantity.fields(places.value.count),
      ...totals.value,
      showBase: false,
    }),
    // The next line starts with these fields alone, so the quantity, the rolls and the cost are
    // not carried over.
    carryOver: (edited) => pick(edited, KEPT),
    restarted: (): void => quantity.load(),
    isEmpty: (): boolean => quantity.entered.value.eq(0),
  })
  const { line, write, flag, places, customerId } = editor

  const getSkuPrice = useSkuPrice(line, {
    query: () => ({ customerId }),
    priceOf: refundPrice,
    takesCost: true,
  })
  const goods = useGoods(editor, {
    getSkuPrice,
    keepsEmptied: true,
    // A cost belongs to the goods it was found for, so another product or a typed entry empties
    // it. The pieces are reset just when a product is picked, not when its name is typed.
    onGoods({ field, typed }) {
      if (field === 'product' || typed) write({ costPrice: '' })
      if (field === 'product' && !typed) write(quantity.noPieces())
    },
    // Picking a product takes its unit price as the cost, or `enterUnitPrice` if that is 0 or
    // empty. A SKU found in another way leaves the cost alone.
    onSku({ unitPrice, enterUnitPrice }, from) {
      if (from === 'product') write({ costPrice: unitPrice || enterUnitPrice })
    },
  })
  const quantity = useQuantity(line, {
    switchCloth: flag('switchCloth'),
    switchBhSellBatch: flag('switchBhSellBatch'),
    // The reason 'quantity' matters: a new quantity may move the price but must leave a cost that
    // was typed.
    onChange: () => holdSave(getSkuPrice('quantity')),
  })

  const totals = computed(() => {
    const { unitName, unitPrice } = line.value
    const rule = {
      unitName,
      priceConverted: flag('priceForAfterConver'),
      places: places.value.count,
    }
    // The amount below uses the count that comes out of this conversion, not the one entered, so
    // the two steps cannot change places.
    const quantities = metreYardTotals(quantity.entered.value, rule)
    const totalPrice = lineAmount(
      { totalCount: quantities.totalCount, unitPrice },
      places.value.amount,
    )
    return { ...quantities, totalPrice }
  })

  return { editor, goods, quantity, totals }
}
