/** The opening stock. How documents change it is in trade/stock.ts. */
import { cycle, daysAgo, defineArea, type Edition } from '../core/index.ts'
import { bookStock, type StockChange } from '../trade/stock.ts'
import { allSkus } from './products.ts'
import { warehouses } from './warehouses.ts'

const rolls = (lengths: number[], vat: string) => lengths.map((num) => ({ num, vat, isRoll: true }))

/** What each SKU starts with in the main warehouse and in the shop. */
// prettier-ignore
const opening: Record<Edition, [main: StockChange[], shop: StockChange[]]> = {
  textile: [[...rolls([100, 98.5, 102, 96, 105, 99, 101.5, 97], 'G01'), ...rolls([100, 95.5, 103, 98, 104, 100], 'G02')], rolls([60, 45.5], 'G01')],
  zd: [[{ num: 30000, otherUnitNum: 300 }], [{ num: 2000, otherUnitNum: 20 }]],
  xb: [[{ num: 400 }], [{ num: 30 }]],
  bh: [[{ num: 1200, batch: 'P01' }, { num: 600, batch: 'P02' }], [{ num: 120, batch: 'P01' }]],
}

export default defineArea({
  after: ['products', 'warehouses'],
  seed(session) {
    const { company } = session
    const changes = allSkus(company).flatMap(({ sku }) =>
      opening[company.edition].flatMap((lots, index) => {
        const warehouseId = cycle(warehouses.rows(company), index).id
        return lots.map((lot) => ({ ...lot, skuId: sku.id, warehouseId }))
      }),
    )
    const source = { sourceId: company.nextId(), sourceNo: '期初库存', orderTime: daysAgo(90) }
    bookStock(session, { ...source, sourceType: -1, sourceType$: '手动单' }, changes)
  },
})
