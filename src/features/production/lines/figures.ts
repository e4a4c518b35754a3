import { $api } from '@/api'
import type { BomItem } from '@/api/types/production-order'
import { dataOf } from '@/common/request'
import { hasId, pick, sameValue, type Id } from '@/common/values'
import { idOrName } from '@/documents/fields'
import { CUSTOMER_SUPPLIED } from './rules'

/**
 * Writes on a material what the warehouse holds of it, what that costs and how much is occupied.
 * An answer about what the line no longer is, or about another warehouse, is dropped. `noColor`
 * is what the stock query says of a line without a colour.
 */
export function lookUpFigures(
  line: BomItem,
  warehouse: () => Id | undefined,
  noColor: { colorName?: '' } = {},
) {
  const { materialId, colorId, specId } = line
  const warehouseId = warehouse()
  const subject = () =>
    JSON.stringify([warehouse(), pick(line, ['materialId', 'colorId', 'specId'])])
  const asked = subject()

  async function getProductNum() {
    if (!hasId(materialId)) return
    const stock = await dataOf(
      $api.manufactureOrder.productNum.post({
        productId: materialId,
        ...(hasId(colorId) || line.colorName ? idOrName(line, 'colorId', 'colorName') : noColor),
        ...(hasId(specId) ? { specId } : { specName: line.specName ?? '' }),
        warehouseId,
      }),
    )
    if (subject() !== asked) return
    line.stockNum = stock?.num
    // Another way of supply chosen later leaves the cost as it is, until the stock is asked again.
    line.enterUnitPrice = sameValue(line.modeDelivery, CUSTOMER_SUPPLIED)
      ? 0
      : stock?.enterUnitPrice
  }

  async function getUseCount() {
    if (![materialId, colorId, specId].some(hasId)) return void (line.occupyCount = 0)
    const query = { colorId, specId, materialId, warehouseId }
    const use = await dataOf($api.manufactureOrder.useCount.post(query))
    if (subject() === asked) line.occupyCount = use?.occupyCount
  }

  return Promise.all([getProductNum(), getUseCount()])
}
