/** The book stock that is to be counted, and count sheets. A completed count sets the stock. */
import type { CountItem, CountRoll, CountSheet } from '@/api/stockTaking'
import { cycle, daysAgo, defineArea, DocumentKind, groupBy, isId, minus } from '../core/index.ts'
import { page, refuse, same, select, Status, sum, times } from '../core/index.ts'
import type { Company, ListQuery, Session, Stored } from '../core/index.ts'
import { completeGoods, viewGoods } from '../trade/goods.ts'
import { booksStock, stockLots, stockOf, type StockChange } from '../trade/stock.ts'
import { productTypeName } from './catalogue.ts'
import { findSku } from './products.ts'
import { warehouses } from './warehouses.ts'

/**
 * Decides for the whole area between counting single rolls and counting one quantity per item.
 * Book rows, the figures on a sheet and the corrections all depend on it.
 */
const countsRolls = (company: Company) => company.edition === 'textile'
/**
 * A missing list counts as length 0.
 */
const lengthOf = (rolls?: CountRoll[] | null) => sum(rolls ?? [], (roll) => roll.count)

/** A row for each SKU, warehouse, batch and dye vat. */
function bookRows(company: Company, { productName: keyword, ...query }: ListQuery): CountItem[] {
  // Used-up lots are left out; a lot below zero stays in, as it needs correcting too.
  const lots = stockLots.select(company).filter(({ num }) => num !== 0)
  // The page sends its search text as productName, but it is to match the product number as well,
  // so it is passed on as a keyword over both fields.
  const found = select(lots, { ...query, keyword }, { keyword: ['productName', 'productNumber'] })
  return groupBy(found, (lot) => [lot.skuId, lot.warehouseId, lot.batch, lot.vat]).map((alike) => {
    // The fields with an underscore are figures of the first lot alone. They are taken out so that
    // place does not carry them into a row that stands for several lots.
    const [{ id, skuId, unitPrice, num: _num, pieces: _pieces, isRoll: _isRoll, ...place }] = alike
    const { product, sku } = findSku(company, skuId) ?? {}
    // The stockCountId ties each roll to its lot. rollChanges uses it to find the lot again when
    // the count is completed.
    const rolls = alike.map((lot) => ({
      count: lot.num,
      clothNum: 0,
      diffNum: 0,
      stockCountId: lot.id,
    }))
    return {
      ...place,
      id,
      skuId,
      stockId: id,
      productType$: productTypeName(company, product?.type),
      colorNo: sku?.colorNo,
      picture: sku?.picture,
      purchasePrice: unitPrice,
      totalCount: sum(alike, (lot) => lot.num),
      totalPieces: sum(alike, (lot) => lot.pieces),
      clothObj: countsRolls(company) ? rolls : undefined,
    }
  })
}

/** An entry arrives with the book figures of its whole line; its own are worked out here. */
function ownFigures({ countList: _book, realCountList: _counted, ...entry }: CountItem): CountItem {
  // Book rolls of 50 and 48 give 98; counted at 50 and 46 they give 96, and so a difference of -2.
  const [totalCount, realCount] = [lengthOf(entry.clothObj), lengthOf(entry.realClothObj)]
  const totalDiffNum = minus(realCount, totalCount)
  return { ...entry, totalCount, totalPieces: entry.clothObj?.length ?? 0, realCount, totalDiffNum }
}

/**
 * The header's sums read the items' realCount and totalDiffNum, so for rolls ownFigures has to
 * come before them. Where no rolls are counted, the items' figures are taken as they were sent.
 */
function complete(sheet: Stored<CountSheet>, session: Session) {
  const { company } = session
  if (!sheet.items?.length) refuse('请添加商品')
  if (sheet.items.some((item) => !warehouses.find(company, item.warehouseId))) refuse('请选择仓库')
  if (countsRolls(company)) sheet.items = sheet.items.map(ownFigures)
  completeGoods(sheet, session)
  sheet.realCount = sum(sheet.items, (item) => item.realCount)
  sheet.totalDiffNum = sum(sheet.items, (item) => item.totalDiffNum)
  sheet.warehouses = [...new Set(sheet.items.map((item) => item.warehouseName))].join('，')
}

/**
 * Each book roll takes its counted length, or goes. A typed length stands for a book roll as long
 * as there is one left, of that length if possible. An entry that was not counted stays as it is.
 */
function rollChanges(entry: CountItem, company: Company): StockChange[] {
  const { skuId, warehouseId, vat, batch, clothObj, realClothObj } = entry
  // Without this, an entry that nobody counted would lose all its book rolls further down.
  if (!realClothObj?.length) return []
  const lots = (clothObj ?? []).map(({ stockCountId }) => stockLots.get(company, stockCountId))
  // The ids are turned into strings to match the lots' ids. Rolls without an id also leave an
  // entry here, but it matches no lot.
  const lengths = new Map(realClothObj.map((roll) => [`${roll.stockCountId}`, Number(roll.count)]))
  // Lengths that were typed in by hand, without a book roll to belong to.
  const typed = realClothObj.flatMap((roll) => (isId(roll.stockCountId) ? [] : Number(roll.count)))
  // Equal lengths are matched first. With book rolls of 50 and 48 and typed lengths of 48 and 47,
  // the 48 finds its own roll and the 50 becomes 47, a single change of -3. Without the first pass
  // both rolls would change, by -2 and by -1.
  for (const exactly of [true, false]) {
    // The filter runs anew in each pass, so a roll that got its length in the first is not given
    // another in the second.
    for (const { id, num } of lots.filter((lot) => !lengths.has(lot.id))) {
      const at = typed.findIndex((length) => !exactly || length === num)
      // The splice uses a typed length up; what is still in the list afterwards had no book roll
      // left.
      if (at >= 0) lengths.set(id, typed.splice(at, 1)[0] ?? 0)
    }
  }
  // A lot without a length in the map was not found, and its whole length is booked out. Typed
  // lengths that are left over come in as new rolls in the entry's warehouse, vat and batch.
  return [
    ...lots.map(({ id, num }) => ({ skuId, lotId: id, num: minus(lengths.get(id), num) })),
    ...typed.map((num) => ({ skuId, warehouseId, vat, batch, isRoll: true, num })),
  ]
}

function goodsChanges(item: CountItem, company: Company): StockChange[] {
  const { skuId, warehouseId, unitId, realCount, totalDiffPieces } = item
  const pack = findSku(company, skuId)?.sku.barCodes?.find((row) => same(row.unitId, unitId))
  // The count is in the item's unit and the stock in the stock unit: 5 packs of 12 are 60. A unit
  // without a conversion counts as 1.
  const counted = times(realCount, pack?.conversionValue || 1, 4)
  // Compares with the stock at the time of this call and not with the book figure saved on the
  // sheet. If 58 are in stock and 60 were counted, 2 are added.
  const num = minus(counted, stockOf(company, skuId, warehouseId).num)
  return [{ skuId, warehouseId, num, pieces: Number(totalDiffPieces) || 0 }]
}

/**
 * Rolls or goods that were counted at their book quantity give a num of 0 and are not booked.
 */
function corrections({ items = [] }: CountSheet, company: Company) {
  const changesOf = countsRolls(company) ? rollChanges : goodsChanges
  return items.flatMap((item) => changesOf(item, company)).filter(({ num }) => num !== 0)
}

const countSheets = new DocumentKind<CountSheet>('countSheets', {
  title: '盘点单',
  prefix: 'PD',
  typeCode: 7,
  flowKey: 'stockOutflow',
  date: 'inventoryTime',
  beforeSave: complete,
  view: viewGoods,
  effects: [
    booksStock<CountSheet>(corrections),
    {
      // The void keeps the assigned number from becoming the function's result.
      apply: (sheet) => void (sheet.inventoryStatus = 1),
      undo: (sheet) => void (sheet.inventoryStatus = 0),
    },
  ],
})

/**
 * Both base paths serve the same count sheets, so a sheet saved under one is found under the
 * other.
 */
const routesOf = (base: string) => ({
  ...countSheets.routes({
    list: `${base}/list`,
    detail: `${base}/detail`,
    save: `${base}/check`,
    remove: `${base}/del`,
    revoke: `${base}/revoke`,
  }),
  // The page size of -1 is only a default; as the query is spread after it, a size that the client
  // sends wins.
  [`POST ${base}/stockList`]: (query: ListQuery, { company }: Session) =>
    page(bookRows(company, query), { pageSize: -1, ...query }),
})

/** Counts in the shop. The second found its first roll, or its goods, short. */
function seedSheet(session: Session, index: number, age: number) {
  const { company, user } = session
  const warehouseId = cycle(warehouses.rows(company), 1).id
  // The three sheets start three rows apart, so they count different goods as long as there are
  // enough rows.
  const row = cycle(bookRows(company, { warehouseId }), index * 3)
  const createTime = daysAgo(age, '08:10:00')
  const { clothObj, totalCount, totalPieces, purchasePrice } = row
  // Only the sheet with index 1 differs from the books: a first roll of 50 is counted as 48, while
  // its other rolls keep their length.
  const short = index === 1 ? 2 : 0
  // Carries figures for both ways of counting. Where the row has no rolls, realClothObj stays
  // undefined and the quantities alone tell the result.
  const counted = {
    realClothObj: clothObj?.map((roll, at) => ({
      ...roll,
      count: minus(roll.count, at ? 0 : short),
    })),
    realCount: minus(totalCount, short),
    realPieces: totalPieces,
    totalDiffNum: minus(0, short),
  }
  countSheets.enter(session, {
    status: age === 0 ? Status.open : Status.confirmed,
    inventoryStatus: 0,
    createTime,
    inventoryTime: createTime.slice(0, 16),
    endTime: `${createTime.slice(0, 10)} 18:00`,
    inventoryId: user.id,
    inventoryName: user.name,
    items: [{ ...row, ...counted, id: '', costPrice: purchasePrice }],
  })
}

export default defineArea({
  routes: { ...routesOf('/inventory'), ...routesOf('/grocery/inventory') },

  after: ['stockDocuments'],
  seed(session) {
    // The other editions get no example sheets, though the routes exist for them too.
    if (!['textile', 'bh'].includes(session.company.edition)) return
    // Ages in days. The two older sheets are entered as completed; the one of today stays open.
    for (const [index, age] of [28, 12, 0].entries()) seedSheet(session, index, age)
  },

  menus: [
    {
      module: 'stockModule',
      name: '库存盘点',
      icon: 'todo-list-o',
      order: 31,
      route: { textile: '/sub-stockenter/pages/stockTakingPlan' },
    },
    {
      module: 'stockModule',
      name: '盘点记录',
      icon: 'records-o',
      order: 32,
      route: {
        textile: '/sub-stockenter/pages/stockTakingRecords',
        bh: '/sub-stockenter/pages/bh/stockTakingRecords',
      },
    },
  ],
})
