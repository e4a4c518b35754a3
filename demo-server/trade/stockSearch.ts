/** The lots and movements that a stock query asks for, and their sums. */
import type { Id, Numeric } from '@/common/values'
import { products } from '../areas/products.ts'
import { lineageOf, warehouses } from '../areas/warehouses.ts'
import { decimal, isId, same, select, sum, times } from '../core/index.ts'
import type { Company, ListQuery } from '../core/index.ts'
import { stockLots, stockMovements } from './stock.ts'

/**
 * What the view of the stock collections adds. All are optional, because a product, unit or
 * warehouse may not be found.
 */
interface Names {
  productName?: string
  productNumber?: string
  productType?: Id
  colorName?: string
  specName?: string
  unitId?: Id
  unitName?: string
  warehouseName?: string
}

/**
 * The part that lots and movements have in common, so that one search and one set of sums serve
 * both.
 */
interface Goods extends Names {
  productId: Id
  warehouseId: Id
  num: number
  pieces: number
  unitPrice: Numeric
}

export type Lot = ReturnType<typeof lotsOf>[number]
export type Moved = ReturnType<typeof movementsOf>[number]

/**
 * Rows whose product name could not be found are dropped before the filters run. The query's own
 * order is replaced by an empty one; `movementsOf` sorts its rows afterwards.
 */
function matching<T extends Goods>(company: Company, rows: T[], query: ListQuery, date: string) {
  const productOf = (row: T) => products.view(company, products.get(company, row.productId))
  return select<T & Names>(
    rows.filter((row) => row.productName),
    { ...query, orderBy: [] },
    {
      date,
      filters: {
        type: (row, type) => same(row.productType, type),
        // Here 2 stands for a disabled product.
        status: (row, status) => same(productOf(row).status, 1) === same(status, 1),
        // The list may hold ids or lists of ids, so it is flattened one level: `[[1, 4], [7]]`
        // matches 4.
        cateId: (row, id) =>
          (productOf(row).prCateIdsList ?? []).flat().some((own) => same(own, id)),
        // Without a valid id every row passes. With one, a row whose warehouse is not found fails.
        warehouseId(row, id) {
          const warehouse = warehouses.find(company, row.warehouseId)
          return !isId(id) || (!!warehouse && lineageOf(warehouse).includes(id))
        },
      },
    },
  )
}

/** Lots that have run out are left out, unless `selectType` is 2. */
export const lotsOf = (company: Company, query: ListQuery) =>
  matching(company, stockLots.select(company), query, 'enterTime').filter(
    (lot) => lot.num !== 0 || same(query.selectType, 2),
  )

/** Oldest first. */
export const movementsOf = (company: Company, query: ListQuery) =>
  matching(company, stockMovements.select(company), query, 'orderTime').sort((a, b) =>
    a.orderTime.localeCompare(b.orderTime),
  )

/**
 * Products keep finer places here, and `figuresOf` multiplies the sum by 1 to bring it to the
 * usual ones, so rounding does not add up row by row.
 */
const worthOf = (rows: Goods[]) => sum(rows, (row) => times(row.num, row.unitPrice, 8))

/**
 * The unit is that of the first row, and undefined when there are no rows.
 */
export const figuresOf = (rows: Goods[]) => ({
  num: sum(rows, (row) => row.num),
  pieces: sum(rows, (row) => row.pieces),
  totalPrice: times(worthOf(rows), 1),
  unitId: rows[0]?.unitId,
  unitName: rows[0]?.unitName,
})

/** What a stock unit of goods that came in at several prices costs. */
export function unitPriceOf(rows: [Goods, ...Goods[]]) {
  // An average weighted by quantity: 10 at 2 and 30 at 4 give 140 / 40 = 3.5. Quantities that
  // cancel out to 0 cannot be divided by, so the first row's price stands in.
  const num = sum(rows, (row) => row.num)
  return num ? decimal(worthOf(rows)).div(num).round(4).toNumber() : rows[0].unitPrice
}

/**
 * Outgoing `num` changes sign so that quantity and value read as positive. A movement with a `num`
 * of 0 is in neither group.
 */
export const flowOf = (movements: Moved[]) => ({
  enter: figuresOf(movements.filter(({ num }) => num > 0)),
  outflow: figuresOf(movements.flatMap((row) => (row.num < 0 ? { ...row, num: -row.num } : []))),
})
