/** The stock of a bh SKU, told in each of its units. */
import type { AvailableStockQuery } from '@/api/stock'
import { defineArea, same } from '../core/index.ts'
import { stockOf } from '../trade/stock.ts'
import { findSku, unitRows } from './products.ts'

export default defineArea({
  routes: {
    'POST /grocery/stock/getStocksBySkuIds': (query: AvailableStockQuery, { company }) =>
      query.skuIds.map((skuId) => {
        const whole = stockOf(company, skuId, query.warehouseId)
        // The stock unit is left out here, as it already heads the list.
        const packs = unitRows(company, findSku(company, skuId)?.sku)
          .filter(({ unitId }) => !same(unitId, whole.unitId))
          .map(({ unitId, unitName, conversionValue }) => {
            // Only full packs count: 125 pieces in packs of 12 make 10. A conversion that is
            // missing or 0 counts as 1, which avoids a division by zero.
            const num = Math.floor(whole.num / (Number(conversionValue) || 1))
            return { unitId, unitName, conversionValue, num }
          })
        // The quantity in the stock unit stays exact, with a conversion of 1 as the base for the
        // others.
        return { skuId, list: [{ ...whole, stockUnit: true, conversionValue: 1 }, ...packs] }
      }),
  },
})
