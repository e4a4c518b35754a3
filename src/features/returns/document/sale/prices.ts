/** What returned merchandise is priced at. */
import { $api } from '@/api'
import type { SkuPrice } from '@/api/types/product'
import { dataOf } from '@/common/request'
import { hasId, isOn, sameValue } from '@/common/values'
import { placesOf } from '@/documents'
import { auxiliaryFactor } from '@/documents/lines/pair/amounts'
import type { ReturnLine, ReturnState } from '@/documents/returns'
import { pairAmount } from '@/documents/returns/useReturnedPair'

/** Unlike a sale, a return takes the wholesale price whatever its quantity. */
export const refundPrice = (row: SkuPrice) =>
  [row.groupPrice, isOn(row.startCount) ? row.wholesalePrice : 0, row.retailPrice].find(isOn)

/** Gives every catalogue line the customer's present price. */
export async function getSkuPrices(items: readonly ReturnLine[], state: ReturnState) {
  // A line without both ids drops out here. The entry keeps the line object itself, so the prices
  // found below are written straight into the caller's lines.
  const asked = items.flatMap((line) => {
    const { skuId, unitId } = line
    return hasId(skuId) && hasId(unitId) ? { line, skuId, unitId } : []
  })
  // With nothing to ask about, no request is sent and the lines stay as they are.
  if (asked.length === 0) return
  const rows = await dataOf(
    $api.product.remote('getSkuPrice.url_bh', {
      customerId: state.form.customerId,
      skuIds: asked.map(({ skuId }) => skuId),
      unitIds: asked.map(({ unitId }) => unitId),
    }),
  )
  const places = placesOf(state.configObj, 'itemPriceAccuracy')
  // Rows are matched by SKU and unit together, not by position, so a short or reordered answer
  // cannot put a price on the wrong line; a line without a row keeps its figures.
  for (const { line, skuId, unitId } of asked) {
    const row = rows?.find((one) => sameValue(one.skuId, skuId) && sameValue(one.unitId, unitId))
    if (!row) continue
    // If the row yields no price, the old one stays. The unit price must be set first, because the
    // total is worked out from the line.
    line.unitPrice = refundPrice(row) ?? line.unitPrice
    line.totalPrice = pairAmount(line, auxiliaryFactor(line), places)
  }
}
