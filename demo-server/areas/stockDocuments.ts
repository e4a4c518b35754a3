/** Stock entries and stock outs. Both book stock while they are confirmed. */
import type { ClothRoll } from '@/api/types/document'
import type { StockDocument } from '@/api/types/stock-document'
import type { Id, Numeric } from '@/common/values'
import {
  cycle,
  daysAgo,
  defineArea,
  DocumentKind,
  findDocument,
  refuse,
  same,
} from '../core/index.ts'
import { Status, sum, times, type Company, type Session, type Stored } from '../core/index.ts'
import { seededLine } from '../seeds/lines.ts'
import { completeGoods, stockChanges, viewGoods, type GoodsLine } from '../trade/goods.ts'
import { booksStock, stockLots } from '../trade/stock.ts'
import { customers, suppliers } from './partners.ts'
import { allSkus } from './products.ts'
import { warehouses } from './warehouses.ts'

interface StockPaper extends StockDocument<GoodsLine> {
  /** Only on an entry that was booked from a receiving line. */
  receipt?: { lineId: Id; count: Numeric; complete: boolean; qualityChecked: boolean }
}

function complete(paper: Stored<StockPaper>, session: Session) {
  // The checks run in a fixed order: warehouse, empty cells, missing lines, completed goods,
  // quantities. The first one that fails refuses the save.
  if (!warehouses.find(session.company, paper.warehouseId)) refuse('请选择仓库')
  // Must run before the check for missing lines, so that a grid with nothing but empty cells is
  // refused as having no goods. Cells of 3 and 0 leave one line with a `count` of 3.
  if (session.company.edition === 'xb') {
    // A grid sends each cell's quantity as `totalCount`, and may send empty cells.
    paper.items = paper.items
      ?.map((line) => ({ ...line, count: line.count ?? line.totalCount }))
      .filter(({ count }) => Number(count) !== 0)
  }
  if (!paper.items?.length) refuse('请添加商品')
  completeGoods(paper, session)
  // Written as "not above 0" so that a quantity that is no number is refused too; a test for `<=
  // 0` would let NaN pass.
  if (paper.items.some(({ count }) => !(Number(count) > 0))) refuse('商品数量必须大于0')
  // A paper that names no source type is marked as made by hand. `||=` also replaces 0 and an
  // empty name, and leaves a type that is already set.
  paper.orderType ||= -1
  paper.orderTypeName ||= '手动单'
}

/** Answers spell the operator's name and the product type their own way, and keep no screen fields. */
function view(paper: Stored<StockPaper>, company: Company) {
  // Takes `salesmanName` and the lines out, so that `names` holds the rest of the header and can
  // lend its warehouse name to the lines.
  const { salesmanName, items = [], ...names } = viewGoods(paper, company)
  // Fields set to undefined come after the spread on purpose: they override the value from the
  // paper, and JSON then leaves them out. A line's own picture, warehouse and colour number win,
  // and the fallbacks fill in only where they are missing.
  return {
    ...names,
    salesmanName: undefined,
    saleManName: salesmanName,
    items: items.map((line) => ({
      ...line,
      picture: line.picture || line.skuDetail?.picture,
      type: line.productType,
      typeName: line.productType$,
      warehouseId: line.warehouseId || paper.warehouseId,
      warehouseName: line.warehouseName ?? names.warehouseName,
      ...(company.edition === 'zd' && {
        specNo: line.specName,
        colorNo: line.colorNo || line.colorName,
      }),
      vatList: undefined,
      totalCount: undefined,
      totalPieces: undefined,
    })),
  }
}

/** The goods of its order or return can be booked again. */
function free({ orderId }: Stored<StockPaper>, { company }: Session) {
  // Runs before a paper is removed and resets both flags on the source document itself. A paper
  // without a known `orderId` has nothing to reset.
  const source = findDocument(company, orderId)?.document
  if (source) Object.assign(source, { hasInStock: 0, hasOutStock: 0 })
}

const shared = {
  beforeSave: complete,
  beforeRemove: free,
  view,
  keyword: ['number', 'orderNo', 'customerName'],
}

/**
 * The `orderType` that makes `arrivals` replace the price on the line with that of the lot in
 * `returnedLotId`. If that lot is not found, the change carries no unit price.
 */
const SALES_RETURN = 4

/** What a customer brings back is worth what it was in stock, not the price that it was sold at. */
const arrivals = (entry: StockPaper, company: Company) =>
  stockChanges(entry, company, 1).map((change) =>
    same(entry.orderType, SALES_RETURN)
      ? { ...change, unitPrice: stockLots.find(company, change.returnedLotId)?.unitPrice }
      : change,
  )

/**
 * Booked through `arrivals`, which passes a sign of 1, so a confirmed entry raises stock.
 */
export const stockEntries = new DocumentKind<StockPaper>('stockEntries', {
  ...shared,
  title: '入库单',
  prefix: 'RK',
  typeCode: 3,
  flowKey: 'stockEnter',
  date: 'enterTime',
  effects: [booksStock<StockPaper>(arrivals)],
})

/** What a stock out takes of a roll is told in its line's unit. */
const inStockUnit = (roll: ClothRoll): ClothRoll => {
  // An `outCount` of 0 or none means that the whole roll goes: a roll of 50 without one gives 50,
  // and with an `outCount` of 12 gives 12.
  const count = roll.outCount || roll.count
  // With a coefficient, the amount is converted and stays in `outCount`: 10 at a coefficient of
  // 0.5 takes 5. Without one, the amount moves to `count` and `outCount` is cleared, so it is told
  // only once.
  return roll.coefficient
    ? { ...roll, outCount: times(count, roll.coefficient, 4) }
    : { ...roll, count, outCount: undefined }
}

/**
 * The mirror of `arrivals`, with a sign of -1. Lines without a list of rolls pass unchanged, and
 * the others are copied, so the stored paper keeps the amounts as they were entered.
 */
const departures = (out: StockPaper, company: Company) => {
  const items = out.items?.map((line) =>
    Array.isArray(line.cloth) ? { ...line, cloth: line.cloth.map(inStockUnit) } : line,
  )
  return stockChanges({ ...out, items }, company, -1)
}

export const stockOuts = new DocumentKind<StockPaper>('stockOuts', {
  ...shared,
  title: '出库单',
  prefix: 'CK',
  typeCode: 2,
  flowKey: 'stockOutflow',
  date: 'outflowTime',
  effects: [booksStock(departures)],
})

/**
 * Both kinds offer the same paths under their own base. Because the base is a parameter, one kind
 * can be served under several prefixes and still work on the same documents.
 */
const routesOf = (kind: DocumentKind<StockPaper>, base: string) => ({
  ...kind.routes({
    list: `${base}/list`,
    detail: `${base}/detail`,
    save: `${base}/add`,
    revoke: `${base}/revoke`,
    totals: `${base}/TotalCount`,
  }),
  // One path both removes and saves, and the status in the request decides. A deleted status needs
  // only the paper's id; otherwise the paper is saved, with the checks of `complete`, and answered
  // as its view.
  [`POST ${base}/operation`]: (paper: StockPaper, session: Session) =>
    same(paper.status, Status.deleted)
      ? kind.remove(session, paper.id)
      : kind.view(session.company, kind.save(session, paper)),
})

/** Each entry brings a dye lot of its own, and the stock out after it takes one of its rolls. */
function seedPair(session: Session, index: number, age: number) {
  const { company, user } = session
  // Draws on the last three SKUs only, so the six pairs come back to the same goods and an earlier
  // entry can supply a later stock out.
  const { product, sku } = cycle(allSkus(company).slice(-3), index)
  const warehouseId = warehouses.rows(company)[0]?.id
  // Index 0 gives R21 and index 5 gives R26, so no two entries of this seed share a dye lot.
  const vat = `R${21 + index}`
  const goods = { productId: product.id, skuId: sku.id, picture: sku.picture }
  // The pair of age 0 stays open and the older ones are confirmed. Both papers of a pair use this
  // header and differ only in the time of day.
  const header = (time: string) => ({
    status: age === 0 ? Status.open : Status.confirmed,
    createTime: daysAgo(age, time),
    warehouseId,
    salesman: user.id,
  })

  // Entries bring two, three or four rolls in turn: index 0 gives 88 + 92.5 = 180.5, index 1 gives
  // 270.5 and index 2 gives 357.
  const lengths = [88, 92.5, 90, 86.5].slice(0, 2 + (index % 3))
  const cloth = lengths.map((count) => ({ vat, colorDiff: '100', count, enterCount: count }))
  const count = sum(cloth, (roll) => roll.count)
  const prices = { unitPrice: sku.costPrice, totalPrice: times(count, sku.costPrice) }
  const arrival = header('08:40:00')
  // Goes in before the search for a roll below, since a confirmed entry creates the lots that the
  // search finds. The party is a supplier here and a customer on the stock out, with a
  // `customerType` to match.
  stockEntries.enter(session, {
    ...arrival,
    enterTime: arrival.createTime.slice(0, 16),
    customerType: 2,
    customerId: cycle(suppliers.rows(company).slice(0, 2), index).id,
    items: [{ ...goods, ...prices, cloth, count, pieces: cloth.length }],
  })

  // Takes the last roll of the SKU in this warehouse that still has something on it. An open entry
  // has booked nothing, so its pair depends on rolls from earlier entries.
  const roll = stockLots
    .where(company, { skuId: sku.id, warehouseId })
    .findLast(({ num }) => num > 0)
  // With no roll left, the entry stands alone and no stock out is made.
  if (!roll) return
  // Takes the roll whole: `count` and `outCount` are both what is left on it, and `stockCountId`
  // ties the line to that lot.
  const taken = { stockCountId: roll.id, vat: roll.vat, count: roll.num, outCount: roll.num }
  const departure = header('15:10:00')
  stockOuts.enter(session, {
    ...departure,
    outflowTime: departure.createTime.slice(0, 16),
    customerType: 1,
    customerId: cycle(customers.rows(company), index).id,
    items: [{ ...goods, cloth: [taken], count: roll.num, pieces: 1 }],
  })
}

/** Loose goods: what an entry brings, the stock out after it takes away again. */
function seedLoosePair(session: Session, index: number, age: number) {
  const { company, user } = session
  // Renames the seeded quantity and cost to the fields of a stock line; the rest, with the
  // warehouse, stays in `line`.
  const { totalCount: count, costPrice: unitPrice, ...line } = seededLine(company, index)
  // Builds the fields that both papers share. The line is cloned on each call, so the entry and
  // the stock out own separate copies.
  const paper = (time: string, customerType: number, parties: { id: Id }[]) => ({
    status: age === 0 ? Status.open : Status.confirmed,
    createTime: daysAgo(age, time),
    warehouseId: line.warehouseId,
    salesman: user.id,
    customerType,
    customerId: cycle(parties, index).id,
    items: [structuredClone({ ...line, count, unitPrice, totalPrice: times(count, unitPrice) })],
  })
  // The entry is made first and dated earlier on the same day, so the goods are there when the
  // stock out takes the same quantity.
  const entry = paper('08:40:00', 2, suppliers.rows(company).slice(0, 2))
  stockEntries.enter(session, { ...entry, enterTime: entry.createTime.slice(0, 16) })
  const out = paper('15:10:00', 1, customers.rows(company))
  stockOuts.enter(session, { ...out, outflowTime: out.createTime.slice(0, 16) })
}

const listRoutes = (page: string) => ({
  textile: `/sub-stockenter/pages/${page}`,
  zd: `/sub-stockenter/pages/zd/${page}`,
  xb: `/sub-stockenter/pages/xb/${page}`,
  bh: `/sub-stockenter/pages/bh/${page}`,
})

/**
 * The three prefixes lead to the same two kinds, so a paper saved under one is found under the
 * others. Entries also get a removal path of their own, next to `operation`.
 */
export default defineArea({
  routes: {
    ...routesOf(stockEntries, '/stockEnter'),
    ...routesOf(stockOuts, '/stockOutflow'),
    ...routesOf(stockEntries, '/zdb/stockEnter'),
    ...routesOf(stockOuts, '/zdb/stockOutflow'),
    ...routesOf(stockEntries, '/grocery/stockEnter'),
    ...routesOf(stockOuts, '/grocery/stockOutflow'),
    ...stockEntries.routes({ remove: '/stockEnter/del' }),
  },

  after: ['saleOrders'],
  seed(session) {
    // Cloth is seeded by the roll in the textile edition; the other editions get loose goods.
    const seedOne = session.company.edition === 'textile' ? seedPair : seedLoosePair
    // The ages run from oldest to newest, so each stock out can draw on the entries before it. The
    // last age of 0 makes the pair that is left open.
    for (const [index, age] of [24, 16, 9, 4, 2, 0].entries()) seedOne(session, index, age)
  },

  rights: [
    {
      module: 'stockModule',
      group: 'enterStockOrder',
      suffixed: true,
      name: '入库单',
      actions: ['list', 'add', 'shortEdit'],
    },
    {
      module: 'stockModule',
      group: 'outFlowStockOrder',
      suffixed: true,
      name: '出库单',
      actions: ['add'],
      editions: ['bh'],
    },
  ],
  menus: [
    {
      module: 'stockModule',
      name: '入库记录',
      icon: 'down',
      order: 20,
      route: listRoutes('stockEnterList'),
      needs: 'enterStockOrder.list',
    },
    {
      module: 'stockModule',
      name: '出库记录',
      icon: 'upgrade',
      order: 21,
      route: listRoutes('stockoutList'),
    },
  ],
})
