/** What the unit and the batch of a line are chosen from. */
import type { Ref } from 'vue'
import { $api } from '@/api'
import type { Unit } from '@/api/types/catalogue'
import type { LineIdentity } from '@/api/types/document'
import type { SkuBarCode, SkuUnits } from '@/api/types/product'
import type { StockBatch } from '@/api/types/stock'
import { toNumber } from '@/common/decimal'
import type { ListQuery } from '@/common/request'
import { dataOf } from '@/common/request/answers'
import { hasId, sameValue, type Id } from '@/common/values'
import { useCandidates } from '@/components/typeAhead'
import { CANDIDATE_PAGE_SIZE as pageSize } from '../identity/candidates'

/** Every unit but the stock unit names the stock unit, to show how many of it it holds. */
const unitsOfSku = (units: SkuUnits | null) =>
  (units?.skuBarCodePriceList ?? []).map(({ unitId = '', unitName = '', conversionValue }) => ({
    id: unitId,
    name: unitName,
    conversionValue,
    stockUnitName: sameValue(unitId, units?.stockUnitId) ? undefined : units?.stockUnitName,
  }))

type GoodsUnit = Unit & Pick<SkuBarCode, 'conversionValue'>

/** How many of the SKU's stock unit this one holds. */
export const unitSizeOf = (units: readonly GoodsUnit[], unitId?: Id) =>
  toNumber(units.find(({ id }) => sameValue(id, unitId))?.conversionValue) || 1

/** The SKU's units, else the product's, else all the company's. */
export function useGoodsUnits(line: Ref<LineIdentity>) {
  return useCandidates<GoodsUnit>(
    async (query) => {
      const { skuId, productId } = line.value
      if (hasId(skuId)) {
        const units = await dataOf($api.unit.getSkuBarCodeList.post({ skuIds: [skuId], productId }))
        return { code: 0, data: unitsOfSku(units) }
      }
      if (hasId(productId)) return $api.unit.getProductUnitList.post({ productId })
      return $api.unit.list.post(query)
    },
    {
      pageSize,
      firstPage: { pageIndex: 1 },
      query: () => ({ status: 1 }),
      of: () => [line.value.productId, line.value.skuId],
    },
  )
}

export function useBatchCandidates(line: Ref<LineIdentity>, more?: () => ListQuery) {
  return useCandidates<StockBatch>(
    async (query) => {
      const page = await dataOf($api.stock.batchListGrocery.post(query))
      return { code: 0, data: { ...page, data: (page?.data ?? []).filter(({ batch }) => batch) } }
    },
    {
      pageSize,
      textField: 'batch',
      when: () => hasId(line.value.skuId),
      query: () => ({ skuId: line.value.skuId, status: 1, ...more?.() }),
    },
  )
}
