/** What line editors ask of the stock: available quantities, and choosing, splitting and merging rolls. */
import type { AvailableStockQuery, RollSplit } from '@/api/stock'
import type { UnitConversion } from '@/api/types/catalogue'
import type { ConversionSource } from '@/api/unitConvert'
import type { Id } from '@/common/values'
import { Collection, defineArea, groupBy, isId, minus, refuse, same } from '../core/index.ts'
import { decimal, sum, times, type Session, type Stored } from '../core/index.ts'
import { stockUnitsPer } from '../trade/goods.ts'
import { stockLots, stockOf, type StockLot } from '../trade/stock.ts'
import { findSku } from './products.ts'
import { warehouses } from './warehouses.ts'

/**
 * Keeps conversions that were entered by hand. The detail route prefers them to the coefficient
 * that it works out itself.
 */
const conversions = new Collection<ConversionSource & { toUnitList: UnitConversion[] }>(
  'unitConversions',
)

function choose(query: { skuId: Id; warehouseId?: Id; keyword?: string }, { company }: Session) {
  const { skuId, warehouseId, keyword = '' } = query
  const found = findSku(company, skuId)
  // Only a real id narrows the search to one warehouse. Lots at exactly 0 are left out, while one
  // below zero stays in; the keyword may match the dye lot or the batch.
  const lots = stockLots
    .where(company, isId(warehouseId) ? { skuId, warehouseId } : { skuId })
    .filter((lot) => lot.num !== 0 && [lot.vat, lot.batch].some((text) => text.includes(keyword)))
  // An unknown SKU or one without matching lots is answered with an empty list, not refused.
  if (!found || lots.length === 0) return { productSkus: [] }

  const { unitName } = stockOf(company, skuId)
  const groups = groupBy(lots, (lot) => [lot.warehouseId, lot.vat, lot.batch])
  // One entry for each dye lot and batch in a warehouse. Its rolls share a `stockId`, the id of
  // the first lot, while `stockCountId` tells them apart and is what `scan` and `merge` take.
  const productSkuDiffs = groups.map((group) => {
    const [{ warehouseId: id, vat, batch }] = group
    return {
      warehouseId: id,
      warehouseName: warehouses.find(company, id)?.name,
      vat,
      batch,
      totalCount: sum(group, (lot) => lot.num),
      totalPieces: sum(group, (lot) => lot.pieces),
      stockCloths: group.map((lot) => ({
        stockCountId: lot.id,
        stockId: group[0].id,
        count: lot.num,
        lockCount: 0,
        lockType: 0,
        unitName,
        vat,
        batch,
        unitPrice: lot.unitPrice,
        warehouseId: id,
        remark: lot.remark,
      })),
    }
  })
  const { product, sku } = found
  const names = { productNumber: product.number, productName: product.name }
  return { productSkus: [{ ...names, colorName: sku.colorName, productSkuDiffs }] }
}

/**
 * The new roll inherits price, dye lot, batch and warehouse from the lot it is copied from, and
 * counts as one piece whatever that lot held.
 */
const addRollLike = (session: Session, lot: Stored<StockLot>, num: number) =>
  stockLots.add(session, { ...lot, num, pieces: 1, isRoll: true })

/** What is not cut off stays on the old roll. */
function split({ clothId, items }: RollSplit, session: Session) {
  const lot = stockLots.get(session.company, clothId)
  // A roll of 50 cut into 2 pieces of 12 and 1 of 6 leaves 50 - 24 - 6 = 20.
  const rest = minus(
    lot.num,
    sum(items, (item) => times(item.count, item.pieces, 4)),
  )
  // Checked before the first piece is added, so a refused split leaves the stock as it was. Using
  // up the roll to exactly 0 is allowed.
  if (rest < 0) refuse('拆分数量不能大于库存数量')
  // Every piece becomes a lot of its own: 2 pieces of 12 add two rolls, not one of 24.
  for (const { count, pieces } of items) {
    for (let piece = 0; piece < Number(pieces); piece++) addRollLike(session, lot, Number(count))
  }
  // The old roll counts as one piece while something is left on it, and as none at 0.
  Object.assign(lot, { num: rest, pieces: Number(rest > 0) })
}

function merge({ stockCountIds }: { stockCountIds: Id[] }, session: Session) {
  const lots = stockCountIds.map((id) => stockLots.get(session.company, id))
  const [first, second] = lots
  if (!first || !second) refuse('请至少选择两匹合并')
  // The merged roll can lie in one place only, so every lot is compared with the first.
  if (lots.some((lot) => !same(lot.warehouseId, first.warehouseId)))
    refuse('不同仓库的布匹不能合并')
  const num = sum(lots, (lot) => lot.num)
  const value = sum(lots, (lot) => times(lot.num, lot.unitPrice, 8))
  // The price is weighted by length, which keeps the value of the stock: 30 at 10 and 20 at 15
  // make 600 / 50 = 12. With nothing on the rolls there is no division, and the first roll's price
  // stays.
  const unitPrice = num ? decimal(value).div(num).round(6).toNumber() : first.unitPrice
  // Dye lot, batch and warehouse come from the first roll chosen, so the order of the ids matters.
  const merged = addRollLike(session, { ...first, unitPrice }, num)
  // The old rolls are emptied, not removed, so papers that name them still find them. This comes
  // after the sums, which need their amounts.
  for (const lot of lots) Object.assign(lot, { num: 0, pieces: 0 })
  return merged.id
}

function scan({ stockCountId }: { stockCountId: Id }, { company }: Session) {
  const lot = stockLots.find(company, stockCountId)
  // A roll that was merged or cut up completely still exists with 0 on it, and is refused like an
  // unknown one.
  if (!lot || lot.num <= 0) refuse('该布匹不在库存中')
  const { id, skuId, vat, batch, num } = lot
  return {
    stockCountId: id,
    stockId: id,
    skuId,
    vat,
    batch,
    num,
    unitName: stockOf(company, skuId).unitName,
  }
}

/**
 * Answers follow the order of `skuIds`. Only the first warehouse of the list is used, and without
 * one the SKU is looked up with no warehouse given.
 */
const available = ({ skuIds, warehouseIds }: AvailableStockQuery, { company }: Session) =>
  skuIds.map((skuId) => stockOf(company, skuId, warehouseIds?.[0]))

export default defineArea({
  routes: {
    'POST /stock/getStocksBySkuIds': available,
    'POST /zdb/stock/getStocksBySkuIds': available,
    'POST /stock/choose': choose,
    'GET /stock/scan': scan,
    'POST /stock/cloth/split': split,
    'POST /stock/cloth/merge': merge,
    ...conversions.routes({ add: '/unitConvert/add' }),
    'POST /unitConvert/detail': ({ skuId, fromUnitName }: ConversionSource, { company }) => {
      // The last conversion stored for this SKU and unit wins over earlier ones. With none stored,
      // a single one to the stock unit is worked out, or an empty list is given if the goods are
      // already in that unit.
      const stored = conversions.where(company, { skuId, fromUnitName }).at(-1)
      if (stored) return stored.toUnitList
      const toUnitName = stockOf(company, skuId).unitName
      const coefficient = stockUnitsPer(fromUnitName, skuId, company)
      return toUnitName === fromUnitName ? [] : [{ toUnitName, coefficient, isDivision: 0 }]
    },
  },
})
