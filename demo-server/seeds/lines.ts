import { allSkus } from '../areas/products.ts'
import { warehouses } from '../areas/warehouses.ts'
import { cycle, sum, times, type Company } from '../core/index.ts'
import type { GoodsLine } from '../trade/goods.ts'
import { stockLots } from '../trade/stock.ts'

/**
 * A believable line in the edition's shape, at the selling price; each `index` gives another.
 * Textile lines take whole rolls that are in the main warehouse; a line that is not booked
 * yet takes the last ones, which no other seed sells.
 */
export function seededLine(company: Company, index: number, booked = true): GoodsLine {
  const { product, sku } = cycle(allSkus(company), index)
  const warehouseId = warehouses.rows(company)[0]?.id
  const unitId = product.stockUnitId
  const size = cycle([2, 1, 3, 1, 2], index)
  const { id: skuId, colorId, specId, unitPrice, costPrice, picture } = sku
  const line = { productId: product.id, skuId, colorId, specId, unitId, warehouseId, clothType: 1 }
  const priced = (totalCount: number, rest: GoodsLine) => {
    const totalPrice = times(totalCount, unitPrice)
    return { ...line, picture, unitPrice, costPrice, totalCount, totalPrice, ...rest }
  }

  switch (company.edition) {
    case 'textile': {
      const inStock = stockLots.where(company, { skuId, warehouseId }).filter(({ num }) => num > 0)
      const cloth = (booked ? inStock.slice(0, size) : inStock.slice(-size)).map(
        ({ id, num, vat }) => {
          return { stockCountId: id, vat, count: num, outCount: num, coefficient: 1, warehouseId }
        },
      )
      return priced(
        sum(cloth, (roll) => roll.count),
        { cloth, totalPieces: cloth.length },
      )
    }
    case 'zd': {
      const second = { otherUnitId: product.otherUnitId, otherUnitNum: size * 10 }
      return priced(size * 1000, { cloth: { unitId, num: size * 1000, ...second } })
    }
    case 'xb':
      return priced(size * 12, { cloth: { unitId, num: size * 12 } })
    case 'bh':
      return priced(size * 60, { cloth: [], batch: 'P01', barCode: sku.barCodes?.[0]?.barCode })
  }
}
