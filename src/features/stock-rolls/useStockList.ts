/** The stock rolls of the line's SKU under a search text and a warehouse. */
import { computed, shallowReactive, shallowRef } from 'vue'
import { $api } from '@/api'
import type { Named } from '@/api/types/common'
import type { ClothRoll } from '@/api/types/document'
import type { SkuRolls } from '@/api/types/warehouse'
import { createTurns } from '@/common/async'
import type { StockRollRequest } from '@/common/contracts/stockRolls'
import { dataOf } from '@/common/request/answers'
import { session } from '@/common/session'
import type { Conversion } from './conversion'
import { listGroups, type ListedRoll } from './listedRolls'

interface StockListOptions {
  /**
   * Handed to `listGroups` along with the stock.
   */
  takenElsewhere?: ClothRoll[]
  /** Awaited before each request; when it fails, so does the load. */
  before?: () => unknown
  /**
   * Called with the rolls of all groups, and only for the latest load.
   */
  onLoaded?: (rolls: ListedRoll[]) => void
}

export function useStockList(
  request: StockRollRequest,
  conversion: Readonly<Conversion>,
  options: StockListOptions = {},
) {
  const filter = shallowReactive({
    keyword: '',
    warehouseId: request.soleWarehouseId ?? '',
    warehouseName: request.soleWarehouseName ?? '',
  })
  const sku = shallowRef<SkuRolls>()
  /** What to show while there are no groups. */
  const state = shallowRef<'loading' | 'empty' | 'failed'>('loading')
  // Derived rather than stored, so a change in a reactive `conversion` can regroup the rolls
  // without a new request.
  const groups = computed(() =>
    listGroups(sku.value?.productSkuDiffs ?? [], conversion, options.takenElsewhere),
  )
  const turns = createTurns()

  // The turn is taken before anything is awaited, so the order of the calls decides, not that of
  // the answers. If the answer for "G0" arrives after "G01" was searched, it is dropped. An
  // outdated load that fails leaves `state` alone but still rejects.
  async function load() {
    const isLatest = turns.take()
    state.value = 'loading'
    try {
      await options.before?.()
      const stock = await dataOf(
        $api.bufferstock.get.post({
          companyId: session.companyId,
          skuId: request.skuId,
          keyword: filter.keyword || undefined,
          warehouseId: filter.warehouseId || undefined,
        }),
      )
      if (!isLatest()) return
      sku.value = stock?.productSkus?.[0]
      // Set even when rolls were found, since it only shows while there are no groups.
      state.value = 'empty'
      // Inside the `try`, so an error thrown by the callback also ends in "failed".
      options.onLoaded?.(groups.value.flatMap(({ rolls }) => rolls))
    } catch (error) {
      if (isLatest()) state.value = 'failed'
      throw error
    }
  }

  /** The rolls on show may still answer an earlier filter. */
  const hasFailed = () => state.value === 'failed'

  // The same text again sends nothing, except after a failure, where it serves as a retry.
  function search(keyword: string) {
    if (keyword === filter.keyword && !hasFailed()) return
    filter.keyword = keyword
    return load()
  }

  function chooseWarehouse({ id, name }: Named) {
    // Compared as texts: 1 equals "1", and a missing id equals the empty one, which stands for no
    // warehouse filter.
    if (String(id ?? '') === String(filter.warehouseId ?? '') && !hasFailed()) return
    Object.assign(filter, { warehouseId: id, warehouseName: name })
    return load()
  }

  const title = computed(() => {
    // Missing parts keep their slash: "A1", no name and "Red" give "A1//Red".
    const { productNumber, productName, colorName } = sku.value ?? {}
    return sku.value ? [productNumber, productName, colorName].join('/') : ''
  })

  return { request, conversion, filter, state, groups, title, load, search, chooseWarehouse }
}

export type StockList = ReturnType<typeof useStockList>
