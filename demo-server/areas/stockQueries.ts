/** What there is in stock: by product, by SKU, by dye lot and by batch. */
import { defineArea, groupBy, minus, paged, plus, same, sum, times } from '../core/index.ts'
import type { Company, ListQuery, Session } from '../core/index.ts'
import { stockUnitsPer } from '../trade/goods.ts'
import { preOrders } from '../trade/preOrders.ts'
import { purchasePreOrders } from '../trade/prePurchases.ts'
import { stockOf } from '../trade/stock.ts'
import {
  figuresOf,
  flowOf,
  lotsOf,
  movementsOf,
  unitPriceOf,
  type Lot,
} from '../trade/stockSearch.ts'
import { productTypeName, units } from './catalogue.ts'
import { suppliers } from './partners.ts'
import { findSku, products } from './products.ts'

/**
 * A group holds at least one lot, which lets the row builders read the first lot without a check.
 */
type Lots = [Lot, ...Lot[]]

/** A route that groups the lots asked for and answers a page of one row to a group. */
const grouped =
  (fields: (keyof Lot)[], toRow: (lots: Lots, company: Company, query: ListQuery) => object) =>
  (query: ListQuery, { company }: Session) => {
    // The filters of the query are applied here, before grouping. `toRow` still gets the query,
    // for builders that look up more than the lots.
    const groups = groupBy(lotsOf(company, query), (lot) => fields.map((field) => lot[field]))
    // Only paging and order are handed on, since the filters have done their work. A row is built
    // for every group before the page is cut, so `orderBy` can sort by computed fields.
    const { pageNo, pageSize, orderBy } = query
    return paged(
      groups.map((lots) => toRow(lots, company, query)),
      { pageNo, pageSize, orderBy },
    )
  }

/**
 * Goes from the lot to its product and on to the supplier. A product without a known supplier
 * gives an empty name.
 */
const supplierOf = (company: Company, { productId }: Lot) =>
  suppliers.find(company, products.get(company, productId).supplierId)?.name ?? ''

/**
 * Keeps amounts in different units apart, so metres are not added to pieces.
 */
const byUnit = (lots: Lot[]) => groupBy(lots, (lot) => lot.unitId).map(figuresOf)

const productRows = grouped(['productId'], (lots, company, { warehouseId }) => {
  const [{ productId, productName, productNumber }] = lots
  const product = products.view(company, products.get(company, productId))
  const { name, number, type, picture, createTime, skus: skuList, prCateIdsList } = product
  const stock = figuresOf(lots)
  // What came in and went out is searched by product and warehouse alone; other filters of the
  // query narrow the stock figures but not these two.
  const { enter, outflow } = flowOf(movementsOf(company, { productId, warehouseId }))
  // These values stand on the row itself, where an `orderBy` can name them, while `infoList`
  // repeats the amounts in its own spelling.
  const sortKeys = {
    productName,
    productNumber,
    createTime,
    stockNum: stock.num,
    inStockNum: enter.num,
    outStockNum: outflow.num,
  }
  const infoList = [{ ...stock, totalEnter: enter.num, totalOutflow: outflow.num }]
  return {
    ...sortKeys,
    productId,
    name,
    number,
    type,
    picture,
    skuList,
    infoList,
    cateId: prCateIdsList?.[0]?.[0],
  }
})

const skuRows = grouped(['skuId'], (lots, company) => {
  const [{ skuId, colorName, specName }] = lots
  // The order of the spreads matters: `stockOf` describes the SKU as a whole, and the figures
  // after it replace its amounts with those of the lots asked for.
  const stock = {
    ...stockOf(company, skuId),
    ...figuresOf(lots),
    otherUnitNum: sum(lots, (lot) => lot.otherUnitNum),
  }
  const colorNo = findSku(company, skuId)?.sku.colorNo ?? ''
  // The colour number is sent under both `colorNo` and `color`, and the stock both on the row and
  // as the one entry of `infoList`.
  return { ...stock, skuId, colorName, colorNo, color: colorNo, specName, infoList: [stock] }
})

const dyeLotRows = grouped(['warehouseId', 'vat', 'batch'], (lots, company) => {
  // The id and the time of entry are those of the first lot, which stands for the whole dye lot.
  const [{ id, warehouseName, vat, batch, enterTime, unitName }] = lots
  // Loose lots count in the totals of the row but are left out of both lists of rolls.
  const rolls = lots.filter((lot) => lot.isRoll)
  const stock = figuresOf(lots)
  const place = { id, warehouseName, vat, batch, enterTime, colorScale: 0, defective: 0 }
  // `clothDatas` names each roll, while `clothList` gathers equal lengths: rolls of 50, 50 and 48
  // give 50 with 2 pieces and 48 with 1.
  return {
    ...place,
    ...stock,
    unitPrice: unitPriceOf(lots),
    stockPrice: stock.totalPrice,
    supplierName: supplierOf(company, lots[0]),
    clothDatas: rolls.map(({ num, remark }) => ({ num, remark })),
    clothList: groupBy(rolls, (roll) => roll.num).map((alike) => ({
      count: alike[0].num,
      unitName,
      pieces: alike.length,
    })),
  }
})

/**
 * The part that `textileLines` and `bhLines` have in common. The lots must be of one SKU, as the
 * names and the picture come from the first.
 */
function stockLine(lots: Lots, company: Company) {
  const [{ skuId, colorName, specName }] = lots
  const picture = findSku(company, skuId)?.sku.picture
  const goods = { skuId, colorName, specName, picture }
  return { ...figuresOf(lots), ...goods, costPrice: unitPriceOf(lots) }
}

/** The virtual stock is what will be left once all bookings have come and gone. */
function textileLines(query: ListQuery, session: Session) {
  // Takes the open lines once and returns a function that adds up what is booked for a lot's SKU.
  // `field` names the quantity, as purchases and sales keep theirs under different names.
  const onOrder = (lines: Record<string, unknown>[], field: string) => (lot: Lot) =>
    sum(lines, ({ skuId, unitName, [field]: open }) => {
      // Bookings are matched by SKU alone, so they count in full whichever warehouse the query
      // asks for.
      if (!same(skuId, lot.skuId)) return 0
      // Bookings may be in another unit than the stock: 3 open rolls at 20 stock units each add
      // 60.
      return times(Number(open), stockUnitsPer(String(unitName), skuId, session.company))
    })
  // Read afresh for each request, so the answer follows the bookings as they stand now.
  const coming = onOrder(purchasePreOrders.lines(session.company), 'purchaseQuantity')
  const going = onOrder(preOrders.lines(session.company), 'saleQuantity')

  // With 100 in stock, 40 on order and 30 promised to customers, the virtual stock is 100 + 40 -
  // 30 = 110. It falls below zero when more is promised than is there or coming.
  return grouped(['skuId'], (lots, company) => ({
    ...stockLine(lots, company),
    name: lots[0].productName,
    number: lots[0].productNumber,
    type$: productTypeName(company, lots[0].productType),
    supplierNames: supplierOf(company, lots[0]),
    warehouseNames: [...new Set(lots.map((lot) => lot.warehouseName))].join('、'),
    virtualInventoryCount: minus(plus(figuresOf(lots).num, coming(lots[0])), going(lots[0])),
    purchaseOrderQuantityCount: coming(lots[0]),
    saleOrderQuantityCount: going(lots[0]),
    noOutflowNum: 0,
  }))(query, session)
}

/**
 * The warehouse and the batch are part of the key, so one SKU can fill several rows here, unlike
 * in `textileLines`.
 */
const bhLines = grouped(['skuId', 'warehouseId', 'batch'], (lots, company) => {
  const [{ skuId, unitId, productName, productNumber, warehouseId, warehouseName, batch }] = lots
  const barCodes = findSku(company, skuId)?.sku.barCodes ?? []
  const names = { productName, productNumber, warehouseId, warehouseName, batch }
  // The retail price is that of the bar code row in the lot's own unit and stays undefined if
  // there is none. `infoList` gives every unit with its conversion, whatever unit the lot is in.
  return {
    ...stockLine(lots, company),
    ...names,
    retailPrice: barCodes.find((row) => same(row.unitId, unitId))?.retailPrice,
    infoList: barCodes.map((row) => ({
      unitName: units.find(company, row.unitId)?.name,
      conversionValue: row.conversionValue,
    })),
  }
})

/**
 * The SKU is not part of the key, so a row adds up whatever goods the query leaves in that batch.
 */
const batchRows = grouped(['warehouseId', 'batch'], (lots) => {
  const [{ batch, warehouseId, warehouseName }] = lots
  return { ...figuresOf(lots), batch, warehouseId, warehouseName }
})

/**
 * The paths for totals read `lotsOf` directly and skip `grouped`, so their sums cover the whole
 * query and not one page.
 */
export default defineArea({
  routes: {
    'POST /app/stock/products': productRows,
    'POST /zdb/app/stock/products': productRows,
    'POST /stock/sku': skuRows,
    'POST /zdb/stock/sku': skuRows,
    'POST /stock/skuDiff': dyeLotRows,
    'POST /stock/skuDiff2': dyeLotRows,
    'POST /stock/stockList': textileLines,
    'POST /grocery/stock/stockList': bhLines,
    'POST /grocery/stock/batchList': batchRows,
    'POST /stock/TotalCount': (query: ListQuery, { company }) => ({
      sum: byUnit(lotsOf(company, query)).map(({ num, pieces, unitId, unitName }) => ({
        numSum: num,
        piecesSum: pieces,
        unitId,
        unitName,
      })),
    }),
    'POST /zdb/product/stockAggr': (query: ListQuery, { company }) => ({
      stockNum: figuresOf(lotsOf(company, query)).num,
    }),
    'POST /stock/stockListTotal': (query: ListQuery, { company }) => {
      // One sum over the lots found, without a split by unit.
      const { num, pieces, totalPrice } = figuresOf(lotsOf(company, query))
      return { totalNum: num, totalPieces: pieces, totalPrice }
    },
    'POST /grocery/stock/totalCount': (query: ListQuery, { company }) => {
      // The lots are read once and used twice, so the overall figures and the figures by unit
      // describe the same stock.
      const lots = lotsOf(company, query)
      return { ...figuresOf(lots), data: byUnit(lots) }
    },
  },

  rights: [
    {
      module: 'stockModule',
      group: 'productStock',
      suffixed: true,
      name: '商品库存',
      actions: ['list', 'price'],
      sales: ['list'],
    },
  ],
  menus: [
    {
      module: 'stockModule',
      name: '库存总览',
      icon: 'bar-chart-o',
      order: 10,
      needs: 'productStock.list',
      route: {
        textile: '/sub-warehouse/pages/commoditystocks',
        zd: '/sub-warehouse/pages/zdcommoditystocks',
        xb: '/sub-warehouse/pages/zdcommoditystocks',
      },
    },
    {
      module: 'stockModule',
      name: '库存列表',
      icon: 'notes-o',
      order: 11,
      needs: 'productStock.list',
      route: {
        textile: '/sub-warehouse/pages/commodityStockList',
        bh: '/sub-warehouse/pages/bhcommodityStockList',
      },
    },
  ],
})
