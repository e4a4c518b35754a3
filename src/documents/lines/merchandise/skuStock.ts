/** What there is of a SKU, spread over its units. */
import type { Ref } from 'vue'
import { $api } from '@/api'
import type { MerchandiseItem } from '@/api/types/document'
import type { AvailableStock } from '@/api/types/warehouse'
import { createTurns } from '@/common/async'
import { dec, floor, sumBy, toNumber } from '@/common/decimal'
import { dataOf } from '@/common/request/answers'
import { quantityText } from '@/common/texts'
import { hasId, isOn, sameValue, type Id } from '@/common/values'
import { holdSave } from '@/components/typeAhead/pendingWork'

interface OpenedLine {
  wasOpened: boolean
  readonly: boolean
  line: Ref<MerchandiseItem>
}

/** Gives `getstockObj`. Without `warehouseId` the stock of all warehouses is asked for. */
export function useSkuStock(line: Ref<MerchandiseItem>, warehouseId?: () => Id | undefined) {
  const turns = createTurns()

  return async function getstockObj() {
    const { skuId } = line.value
    if (!hasId(skuId)) return
    const isLatest = turns.take()
    const query = { skuIds: [skuId], warehouseId: warehouseId?.() }
    const stocks = await dataOf($api.stock.getBHStocksBySkuIds.post(query))
    if (isLatest() && sameValue(skuId, line.value.skuId)) line.value.stockObj = stocks?.[0] ?? {}
  }
}

/** For an editor's `ready`: a stored line comes without its stock. */
export function showOpenedStock(
  { wasOpened, readonly, line }: OpenedLine,
  getstockObj: () => unknown,
) {
  if (wasOpened && !readonly && !line.value.stockObj?.list) holdSave(getstockObj())
}

/** "2箱6个": the largest unit first, each as often as it fits. */
function spreadText(rows: readonly AvailableStock[], total: AvailableStock) {
  const units = rows
    .filter(({ conversionValue }) => isOn(conversionValue))
    .toSorted((a, b) => toNumber(b.conversionValue) - toNumber(a.conversionValue))
  let rest = dec(total.num)
  let text = ''
  for (const { conversionValue, unitName } of units) {
    const num = floor(rest.div(dec(conversionValue)), 0)
    if (num <= 0) continue
    text += quantityText(num, unitName)
    rest = rest.mod(dec(conversionValue))
  }
  return text
}

/** "2箱6个（30个）", and "/3匹" behind it where the company counts pieces. */
export function toStockText(stockObj: MerchandiseItem['stockObj'], withPieces: boolean) {
  const rows = stockObj?.list ?? []
  const total = rows.length === 1 ? rows[0] : rows.find(({ stockUnit }) => isOn(stockUnit))
  if (!total) return ''
  const whole = quantityText(total.num, total.unitName)
  const text = rows.length === 1 ? whole : `${spreadText(rows, total)}（${whole}）`
  return withPieces ? `${text}/${sumBy(rows, (row) => row.pieces)}匹` : text
}
