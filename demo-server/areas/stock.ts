/** The opening stock. How documents change it is in trade/stock.ts. */
import type { Product } from '@/api/types/product'
import { cycle, daysAgo, defineArea, sum, times } from '../core/index.ts'
import type { Draft, Edition, Session } from '../core/index.ts'
import { bookStock, stockLots, type StockChange } from '../trade/stock.ts'
import { allSkus, products } from './products.ts'
import { warehouses } from './warehouses.ts'

/**
 * Books the stock that exists before any document, for the seed and for bh products saved with
 * stock counts. Both go through `bookOpening`, which gives the changes a common source and passes
 * them to `bookStock`. Fabric is held as rolls, so each length becomes a lot of its own instead of
 * being added up.
 */
export const rolls = (lengths: number[], vat: string) =>
  lengths.map((num) => ({ num, vat, isRoll: true }))

/** What each SKU starts with in the main warehouse and in the shop. */
// prettier-ignore
const opening: Record<Edition, [main: StockChange[], shop: StockChange[]]> = {
  textile: [[...rolls([100, 98.5, 102, 96, 105, 99, 101.5, 97], 'G01'), ...rolls([100, 95.5, 103, 98, 104, 100], 'G02')], rolls([60, 45.5], 'G01')],
  zd: [[{ num: 30000, otherUnitNum: 300 }], [{ num: 2000, otherUnitNum: 20 }]],
  xb: [[{ num: 400 }], [{ num: 30 }]],
  bh: [[{ num: 1200, batch: 'P01' }, { num: 600, batch: 'P02' }], [{ num: 120, batch: 'P01' }]],
}

/**
 * All changes of one call share a single source id and so belong to one opening entry.
 */
export function bookOpening(session: Session, orderTime: string, changes: StockChange[]) {
  const source = { sourceId: session.company.nextId(), sourceNo: '期初库存', orderTime }
  bookStock(session, { ...source, sourceType: -1, sourceType$: '手动单' }, changes)
}

/** A bh SKU that has never had stock gets the "初始库存" of its barcode rows. */
function saveBhProduct(draft: Draft<Product>, session: Session) {
  // Saved first, because the stock is booked on the ids of the stored SKUs.
  const { id, skus = [] } = products.save(session, draft)
  // SKUs that already have lots are left out, so editing a product doesn't add their counts again.
  // Counts are converted to the base unit: 5 at 12 each and 3 without a conversion value give 63.
  const changes = skus
    .filter((sku) => stockLots.where(session.company, { skuId: sku.id }).length === 0)
    .map(({ id: skuId, barCodes = [] }) => ({
      skuId,
      num: sum(barCodes, (row) => times(row.stockCount, row.conversionValue || 1)),
      unitPrice: barCodes[0]?.purchasePrice,
    }))
  bookOpening(session, daysAgo(0), changes)
  return id
}

export default defineArea({
  routes: {
    'POST /grocery/bhProduct/add': saveBhProduct,
    'POST /grocery/bhProduct/update': saveBhProduct,
  },

  after: ['products', 'warehouses'],
  seed(session) {
    const { company } = session
    const changes = allSkus(company).flatMap(({ sku }) =>
      opening[company.edition].flatMap((lots, index) => {
        // The index chooses the warehouse: the main lots go to the first, the shop's to the
        // second.
        const warehouseId = cycle(warehouses.rows(company), index).id
        // Copied because the same opening lots are used for every SKU.
        return lots.map((lot) => ({ ...lot, skuId: sku.id, warehouseId }))
      }),
    )
    bookOpening(session, daysAgo(90), changes)
  },
})
