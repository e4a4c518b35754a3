/** The bh pre-order line: the sales editor's price, stock and units, without batch and warehouse. */
import type { MerchandiseItem } from '@/api/types/document'
import type { PreOrderItem } from '@/api/types/pre-order'
import type { Numeric } from '@/common/values'
import { holdSave } from '@/components/typeAhead/pendingWork'
import { useBookingEditor } from '@/documents/lines/booking/useBookingEditor'
import { sellingPrice, useSkuPrice } from '@/documents/lines/merchandise/skuPrice'
import { showOpenedStock, useSkuStock } from '@/documents/lines/merchandise/skuStock'
import { useGoods } from '@/documents/lines/merchandise/useGoods'

type Line = MerchandiseItem & Pick<PreOrderItem, 'sign'>

/**
 * Joins the booking editor, the SKU price and the stock around one shared `line`. The goods block
 * gets both lookups, so a choice of goods can refresh them.
 */
export function useBhLine() {
  const booking = useBookingEditor<Line>({
    newFields: () => ({ sign: '￥', stockObj: {}, totalPrice: 0 }),
    // Uses `booking` and `getstockObj`, which are assigned further down, so it can run only once
    // both exist.
    ready(): void {
      booking.takeSign()
      showOpenedStock(booking.editor, getstockObj)
    },
  })
  const { line, customerId } = booking.editor

  const getSkuPrice = useSkuPrice(line, {
    query: () => ({ customerId }),
    // Reads the count when the row is priced, not when the query is built.
    priceOf: (row) => sellingPrice(row, line.value.totalCount),
  })
  const getstockObj = useSkuStock(line)
  const goods = useGoods(booking.editor, {
    isBooking: true,
    names: 'number',
    getSkuPrice,
    getstockObj,
    // A typed product has no catalogue price, so the former product's price is cleared; changes of
    // other fields keep it.
    onGoods({ field, typed }) {
      if (field === 'product' && typed) line.value.unitPrice = ''
    },
  })

  // The count is written before the price is asked for, because `priceOf` reads it from the line.
  function changeCount(totalCount: Numeric) {
    line.value.totalCount = totalCount
    holdSave(getSkuPrice('quantity'))
  }

  return { booking, goods, changeCount }
}
