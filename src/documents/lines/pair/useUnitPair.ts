import { watch, type Ref } from 'vue'
import { $api } from '@/api'
import type { Product } from '@/api/types/product'
import { dataOf } from '@/common/request/answers'
import { hasId, isBlank, sameValue, type Numeric } from '@/common/values'
import type { Conversion } from '@/components/quantity'
import { holdSave } from '@/components/typeAhead/pendingWork'
import { openedRatio, withQuantity, withUnit, withUnits, type PairLine } from './pair'

/** Keeps a line's `cloth` in step with its product, unit and quantity. */
export function useUnitPair(line: Ref<PairLine>) {
  /** What the main quantity is for one of the line's units, while the goods and their unit are the same. */
  let perUnit = openedRatio(line.value)
  watch([() => line.value.productName, () => line.value.unitName], () => (perUnit = undefined), {
    flush: 'sync',
  })

  /** Fills `stockObj`; empties it while the line has no SKU. */
  async function loadStock() {
    const asked = line.value
    const { skuId } = asked
    asked.stockObj = {}
    if (!hasId(skuId)) return
    const stocks = await dataOf($api.stock.zdgetStocksBySkuIds.post({ skuIds: [skuId] }))
    if (sameValue(asked.skuId, skuId)) asked.stockObj = stocks?.[0] ?? {}
  }

  return {
    /** The identity's `onProduct`. */
    takeProduct: (product: Product) => void (line.value.cloth = withUnits(line.value, product)),

    /** The identity's `onUnit`. */
    followUnit: ({ typed }: { typed: boolean }) =>
      void (line.value.cloth = withUnit(line.value, typed)),

    changeTotalCount(count: Numeric) {
      line.value.totalCount = count
      line.value.cloth = withQuantity(line.value, perUnit)
    },

    saveUnitConversion(conversion: Conversion) {
      if (isBlank(line.value.totalCount)) return
      perUnit = conversion
      line.value.cloth = withQuantity(line.value, perUnit)
    },

    loadStock,

    /** For an editor's `ready`: not every stored line, and none from a pre-order, comes with its stock. */
    loadMissingStock() {
      if (!line.value.stockObj?.unitName) holdSave(loadStock())
    },
  }
}
