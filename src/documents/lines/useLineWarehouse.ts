import { computed, shallowRef, type Ref } from 'vue'
import { $api } from '@/api'
import type { Named } from '@/api/types/common'
import type { OrderItem } from '@/api/types/document'
import type { AvailableStock, Warehouse } from '@/api/types/warehouse'
import { createTurns } from '@/common/async'
import { reportError } from '@/common/errors'
import { loadTopWarehouses } from '@/common/queries'
import { dataOf } from '@/common/request/answers'
import { quantityText } from '@/common/texts'
import { hasId, sameValue, type Id } from '@/common/values'

export type WarehouseLine = Pick<OrderItem, 'warehouseId' | 'warehouseName' | 'skuId' | 'stockList'>

type StockQuery = { skuIds: Id[]; warehouseIds?: Id[] }

interface WarehouseRules {
  /** A line without a warehouse takes the first. */
  presets?: boolean
  /** The user has chosen another one. */
  onChange?: () => unknown
}

/** The warehouses a line can choose from; `WarehouseField` shows them. */
export function useLineWarehouse(
  line: Ref<WarehouseLine>,
  { presets = true, onChange }: WarehouseRules = {},
) {
  const list = shallowRef<Warehouse[]>([])

  const put = ({ id, name }: Named) =>
    Object.assign(line.value, { warehouseId: id, warehouseName: name })

  function choose(warehouse: Named) {
    if (sameValue(warehouse.id, line.value.warehouseId)) return
    put(warehouse)
    return onChange?.()
  }

  async function load() {
    list.value = await loadTopWarehouses()
    const [first] = list.value
    if (presets && first && !hasId(line.value.warehouseId)) put(first)
  }
  const loaded = load().catch(reportError)

  /** With one warehouse there is nothing to choose. */
  const isSingle = computed(
    () => list.value.filter(({ status }) => sameValue(status, 1)).length === 1,
  )
  return { list, loaded, isSingle, choose }
}

export type LineWarehouse = ReturnType<typeof useLineWarehouse>

/** Gives the function that fills a line's `stockList`. Without SKUs nothing is asked. */
export function useStockList<Line extends WarehouseLine>(
  line: Ref<Line>,
  queryOf: (line: Line) => StockQuery,
) {
  const turns = createTurns()

  return async function loadStock() {
    const asked = line.value
    const query = queryOf(asked)
    const isLatest = turns.take()
    asked.stockList = []
    if (query.skuIds.length === 0) return
    const stocks = await dataOf($api.stock.getStocksBySkuIds.post(query))
    if (isLatest()) asked.stockList = stocks ?? []
  }
}

/** The stock of a textile line's own SKU, in its warehouse. */
export const useAvailableStock = (
  line: Ref<WarehouseLine>,
  warehouseOf = () => line.value.warehouseId,
) =>
  useStockList(line, ({ skuId }) => ({
    skuIds: [skuId].filter(hasId),
    warehouseIds: [warehouseOf()].filter(hasId),
  }))

export const stockText = (stockList?: AvailableStock[] | null) =>
  (stockList ?? []).map(({ num, unitName }) => quantityText(num, unitName)).join('/')
