/** The editor of merchandise that a customer returns. Opening a line asks for no price. */
import { computed } from 'vue'
import type { MerchandiseItem } from '@/api/types/document'
import { isOn, pick } from '@/common/values'
import { follow } from '@/components/typeAhead/settle'
import { lookedUp } from '@/documents/lines/lookedUp'
import { useListedCost, useSkuPrice } from '@/documents/lines/merchandise/skuPrice'
import { useGoods } from '@/documents/lines/merchandise/useGoods'
import { useQuantity } from '@/documents/lines/merchandise/useQuantity'
import { lineAmount } from '@/documents/lines/pricing'
import { metreYardTotals } from '@/documents/lines/rolls/totals'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { blankReturnLine } from '@/documents/returns/lines'
import type { RollLine } from '../../document/lines'
import { refundPrice } from '../../document/sale/prices'

type Line = RollLine & Pick<MerchandiseItem, 'listedPrice'>

// prettier-ignore
const KEPT = [
  'productId', 'productName', 'productNumber', 'productObj', 'productType', 'unitId', 'unitName',
  'unitPrice', 'warehouseId', 'warehouseName', 'clothType', 'clothTypeName',
] as const

export function useSoldGoods() {
  const editor = useLineEditor<Line>({
    blank: () => ({
      ...blankReturnLine(),
      clothTypeName: undefined,
      totalPieces: '',
      costPrice: '',
    }),
    ready() {
      cost.start(isOn(line.value.costPrice))
      quantity.load()
    },
    finish: (edited): Line => ({
      ...edited,
      ...quantity.fields(places.value.count),
      ...totals.value,
      listedPrice: lookup.found(),
      showBase: false,
    }),
    carryOver: (edited) => pick(edited, KEPT),
    restarted: (): void => quantity.load(),
    isEmpty: (): boolean => quantity.entered.value.eq(0),
  })
  const { line, write, flag, places, customerId } = editor

  const cost = useListedCost(line)
  const lookup = lookedUp(line, 'unitPrice', line.value.listedPrice)
  const getSkuPrice = useSkuPrice(line, {
    lookup,
    query: () => ({ customerId }),
    priceOf: refundPrice,
    onRow: cost.take,
  })
  const goods = useGoods(editor, {
    getSkuPrice,
    keepsEmptied: true,
    onChange(change) {
      cost.forget(change)
      if (change.field === 'product' && !change.typed) write(quantity.noPieces())
    },
    onSku(sku, from, isCosted) {
      cost.start(isCosted)
      if (from === 'product' && !isCosted) write({ costPrice: sku.unitPrice || sku.enterUnitPrice })
    },
  })
  const quantity = useQuantity(line, {
    switchCloth: flag('switchCloth'),
    switchBhSellBatch: flag('switchBhSellBatch'),
    onChange: () => follow(getSkuPrice()),
  })

  const totals = computed(() => {
    const { unitName, unitPrice } = line.value
    const rule = {
      unitName,
      priceConverted: flag('priceForAfterConver'),
      places: places.value.count,
    }
    const quantities = metreYardTotals(quantity.entered.value, rule)
    const totalPrice = lineAmount(
      { totalCount: quantities.totalCount, unitPrice },
      places.value.amount,
    )
    return { ...quantities, totalPrice }
  })

  return { editor, goods, quantity, totals }
}
