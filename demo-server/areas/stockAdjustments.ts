/** Overflow and loss reports. They raise or lower stock while they are confirmed. */
import type { CutCountQuery } from '@/api/product'
import type { ClothRoll } from '@/api/types/document'
import type { AdjustmentLine, AdjustmentReport } from '@/api/types/stock-adjustment'
import { cycle, daysAgo, defineArea, DocumentKind, refuse, same, Status } from '../core/index.ts'
import { sum, times, type Company, type Session, type Stored } from '../core/index.ts'
import { completeGoods, stockChanges, viewGoods } from '../trade/goods.ts'
import { booksStock } from '../trade/stock.ts'
import { customGroups } from './groups.ts'
import { allSkus } from './products.ts'
import { saleOrders } from './saleOrders.ts'
import { stores } from './staff.ts'
import { warehouses } from './warehouses.ts'

/**
 * The rolls of an overflow stand in `cloth` and those of a loss in `clothObj`, so code that reads
 * rolls has to know which kind of report it holds.
 */
type Report = Stored<AdjustmentReport>

/**
 * Runs before either kind of report is saved. The check for lines comes first, so a report without
 * goods is refused before `completeGoods` works on it.
 */
function complete(report: Report, session: Session) {
  if (!report.items?.length) refuse('请添加商品')
  completeGoods(report, session)
}

/** From the top group down to this one. */
function typeNames(company: Company, id: unknown): string[] {
  // Climbs by `pid` until no group is found, which ends the recursion with an empty list. A group
  // B under A gives ['A', 'B'], and a report without a known type gives no names.
  const group = customGroups.find(company, id)
  return group ? [...typeNames(company, group.pid), group.name] : []
}

/** Each entry is one roll, whatever its `orderPieces`. */
const singleRoll = ({ orderPieces: _pieces, ...roll }: ClothRoll): ClothRoll => roll

/**
 * Builds the stock effect of a report. `field` says where its rolls are kept and `sign` whether
 * they come in or go out.
 */
const booksRolls = (field: 'cloth' | 'clothObj', sign: 1 | -1) =>
  booksStock((report: Report, company) => {
    // `stockChanges` gets the rolls under `cloth` for both kinds. The lines are copied, so the
    // stored report keeps its own fields and the `orderPieces` of its rolls.
    const items = report.items?.map((line) => ({ ...line, cloth: line[field]?.map(singleRoll) }))
    return stockChanges({ ...report, items }, company, sign)
  })

const viewReport = (report: Report, company: Company) =>
  viewGoods(report, company) as AdjustmentReport

const shared = { beforeSave: complete, date: 'orderTime' }

const overflowReports = new DocumentKind<AdjustmentReport>('overflowReports', {
  ...shared,
  title: '报溢单',
  prefix: 'BY',
  typeCode: 50,
  flowKey: 'overflowReport',
  filters: {
    // An overflow names the warehouse on its lines, so the report matches as soon as one line lies
    // there.
    warehouseId: ({ items = [] }, id) => items.some((line) => same(line.warehouseId, id)),
  },
  // Collects the warehouse names from the lines and shows each name once. Lines without a name add
  // nothing to the list.
  view: (report, company) => ({
    ...viewReport(report, company),
    overflowTypeNames: typeNames(company, report.overflowTypeId),
    warehouseNames: [...new Set(report.items?.flatMap((line) => line.warehouseName ?? []))],
  }),
  effects: [booksRolls('cloth', 1)],
})

/**
 * Differs from the overflow in three ways: the warehouse stands on the report itself, the rolls
 * come from `clothObj`, and the sign of -1 takes them out of stock.
 */
const lossReports = new DocumentKind<AdjustmentReport>('lossReports', {
  ...shared,
  title: '报损单',
  prefix: 'BS',
  typeCode: 46,
  flowKey: 'productLoss',
  filters: { salesmanId: ({ salesman }, id) => same(salesman, id) },
  view: (report, company) => ({
    ...viewReport(report, company),
    lossTypeNames: typeNames(company, report.lossTypeId),
  }),
  effects: [booksRolls('clothObj', -1)],
})

const routesOf = (kind: DocumentKind<AdjustmentReport>, base: string) =>
  kind.routes({
    save: `${base}/insertOrUpdate`,
    list: `${base}/list`,
    detail: `${base}/detail`,
    revoke: `${base}/revoke`,
    remove: `${base}/del`,
  })

/** How often the colour was sold as cut goods. */
function cutCount({ productId, colorId, startTime }: CutCountQuery, { company }: Session) {
  // Only confirmed orders count, from `startTime` on, so a draft does not raise the figure.
  const query = { productId, colorId, startTime, status: Status.confirmed }
  const lines = saleOrders.lines(company, query)
  // Counts lines, not lengths: an order with two cut lines of the colour adds 2, however much was
  // cut.
  return { totalCount: lines.filter((line) => same(line.clothType, 2)).length }
}

/**
 * Enters one overflow and one loss over the same goods and rolls. The first remark goes to the
 * overflow, the second to the loss.
 */
function seedPair(session: Session, index: number, remarks: string[]) {
  const { company, user } = session
  const { product, sku } = cycle(allSkus(company), index * 3)
  const warehouseId = warehouses.rows(company)[0]?.id
  // Takes the id of a group of the given type, so the groups must be seeded before this runs.
  const typeOf = (type: number) => cycle(customGroups.where(company, { type }), index).id
  const createTime = daysAgo(cycle([9, 6, 14], index), '16:30:00')
  // Pairs 0 and 1 stay open and pair 2 is confirmed, so the list shows both states and only the
  // last pair moves stock.
  const header = {
    status: index < 2 ? Status.open : Status.confirmed,
    createTime,
    orderTime: createTime.slice(0, 16),
    salesman: user.id,
    storeId: stores.rows(company)[0]?.id,
  }
  // A higher index leaves out the leading rolls: index 0 totals 12.5 + 8 + 6.5 = 27, index 1
  // totals 14.5 and index 2 just 6.5.
  const rolls = [12.5, 8, 6.5].slice(index).map((count) => ({ count, orderPieces: 1 }))
  const totalCount = sum(rolls, (roll) => roll.count)
  const line: AdjustmentLine = {
    productId: product.id,
    skuId: sku.id,
    picture: sku.picture,
    unitPrice: sku.costPrice,
    totalCount,
    totalPrice: times(totalCount, sku.costPrice),
  }
  // The real warehouse goes on the line, where the filter and the view of overflows look for it.
  overflowReports.enter(session, {
    ...header,
    warehouseId: '0',
    overflowTypeId: typeOf(22),
    remark: remarks[0],
    items: [{ ...line, warehouseId, cloth: rolls }],
  })
  // The rolls are cloned because the overflow already holds the same array. Without the copy, a
  // change to a roll of one report would show in the other.
  lossReports.enter(session, {
    ...header,
    warehouseId,
    lossTypeId: typeOf(19),
    remark: remarks[1],
    items: [{ ...line, clothObj: structuredClone(rolls) }],
  })
}

const actions = ['list', 'edit', 'del']

export default defineArea({
  routes: {
    ...routesOf(overflowReports, '/overflowReport'),
    ...routesOf(lossReports, '/lossReport'),
    'POST /clothCutRecord/TotalCount': cutCount,
  },

  after: ['groups', 'saleOrders'],
  seed(session) {
    // The other editions start without such reports.
    if (session.company.edition !== 'textile') return
    seedPair(session, 0, ['月末盘点多出', '搬运时划破'])
    seedPair(session, 1, ['到货比送货单多', '梅雨季受潮'])
    seedPair(session, 2, ['整理货架找到零头', '布头沾油'])
  },

  rights: [
    { module: 'productModule', group: 'overflowReport', name: '报溢单', actions },
    { module: 'productModule', group: 'productLoss', name: '报损单', actions },
  ],
  menus: [
    {
      module: 'stockModule',
      name: '报溢记录',
      icon: 'add-o',
      order: 35,
      needs: 'overflowReport.list',
      route: { textile: '/sub-product/pages/overflowReportList' },
    },
    {
      module: 'stockModule',
      name: '报损记录',
      icon: 'warning-o',
      order: 36,
      needs: 'productLoss.list',
      route: { textile: '/sub-product/pages/productLossList' },
    },
  ],
})
