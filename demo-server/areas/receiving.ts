/** Purchased lines that wait at the warehouse. What has arrived is read from their stock entries. */
import type { PurchaseLineRow } from '@/api/types/purchase'
import type { QualityInspection, ReceivingLine, StockInBody } from '@/api/types/stock-document'
import {
  Collection,
  defineArea,
  now,
  page,
  paged,
  refuse,
  same,
  Status,
  sum,
} from '../core/index.ts'
import { times, type Company, type ListQuery, type Session } from '../core/index.ts'
import { complainAbout } from './purchaseComplaints.ts'
import { purchaseOrders } from './purchaseOrders.ts'
import { stockEntries } from './stockDocuments.ts'
import { warehouses } from './warehouses.ts'

/**
 * The position is the `takeState` computed in `linesOf`, which starts at 1, so the first name is a
 * filler.
 */
const STATE_NAMES = ['', '待收货', '部分入库', '已入库']

const SEARCH = {
  date: 'orderTime',
  keyword: ['sourceNo', 'supplierName'],
  orderBy: [{ field: 'orderTime', rule: 2 }],
}

/** The line's own arrivals, or the entry that brought its whole order at once. */
const entriesOf = (company: Company, line: Pick<ReceivingLine, 'id' | 'takeDeliveryId'>) =>
  stockEntries
    .confirmed(company)
    .filter(({ receipt, orderId }) =>
      receipt ? same(receipt.lineId, line.id) : same(orderId, line.takeDeliveryId),
    )

/** The lines of the purchase orders whose goods come after the order. */
function linesOf(company: Company) {
  // Nothing about arrivals is stored on the purchase line: state and counts are worked out from
  // the confirmed stock entries on each call. A new entry therefore shows without any update of
  // the order.
  const lines = purchaseOrders.lines(company, { status: Status.confirmed }) as PurchaseLineRow[]
  return lines
    .filter(({ isInStock, isSalePurchase }) => !Number(isInStock) && !Number(isSalePurchase))
    .map((bought) => {
      // Gives the purchase line the names that the receiving list uses. `takeDeliveryId` is the id
      // of the purchase order, by which `entriesOf` finds an entry for the order as a whole.
      const line = {
        ...bought,
        id: bought.id ?? '',
        takeDeliveryId: bought.orderId ?? '',
        followedId: bought.salesman,
        sourceNo: bought.number,
        sourceType$: purchaseOrders.options.title,
        stockUnitName: bought.unitName,
        warehouseName: warehouses.find(company, bought.warehouseId)?.name,
        placeCount: bought.takeCount,
        orderTime: bought.enterTime,
        orderDemand: bought.remark,
      }
      const entries = entriesOf(company, line)
      // An entry without `receipt` brought the entire order, so it completes the line just as a
      // receipt marked complete does.
      const hasAll = entries.some(({ receipt }) => !receipt || receipt.complete)
      // For 100 ordered and one incomplete arrival of 50, the state is 2 and `totalCount` is 50.
      // An entry for the whole order gives state 3 and counts as the full 100, because it has no
      // count for the single line.
      const takeState = hasAll ? 3 : entries[0] ? 2 : 1
      return {
        ...line,
        takeState,
        takeState$: STATE_NAMES[takeState],
        totalCount: sum(entries, (entry) => entry.receipt?.count ?? line.placeCount),
        stockCount: sum(entries, (entry) => (entry.receipt ? entry.totalCount : line.placeCount)),
      }
    })
}

/**
 * Searches the computed lines, so a line that `linesOf` leaves out is refused too, for instance
 * when its order is not confirmed.
 */
const lineOf = (company: Company, id: unknown) =>
  linesOf(company).find((line) => same(line.id, id)) ?? refuse('数据不存在或已被删除')

const inspections = new Collection<QualityInspection>('inspections')

type Arrival = Pick<StockInBody, 'id' | 'cloth' | 'totalCount' | 'receiveStatus' | 'qualityChecked'>

/**
 * Books one arrival of a line as a stock entry. The route leaves `time` at the present moment,
 * while the seed passes the line's creation time.
 */
function stockIn(arrival: Arrival, session: Session, time = now()) {
  const { company, user } = session
  const line = lineOf(company, arrival.id)
  // A complete line takes no more goods, whatever count made it complete.
  if (line.takeState === 3) refuse('该商品已全部入库')
  const { cloth, totalCount, receiveStatus, qualityChecked } = arrival
  const { skuId, unitId, unitPrice, warehouseId } = line
  // Summed from the rolls and used for the stock line, whereas `totalCount` from the request goes
  // into `receipt` as the reported count. The two feed `stockCount` and `totalCount` of the list.
  const count = sum(cloth, (roll) => roll.enterCount)
  // The entry must be confirmed, or `entriesOf` would not see it. Whether the line is complete
  // follows from `receiveStatus` being 3, not from comparing counts, so a short delivery can close
  // it.
  stockEntries.enter(session, {
    status: Status.confirmed,
    createTime: time,
    enterTime: time.slice(0, 16),
    warehouseId,
    salesman: user.id,
    customerType: 2,
    customerId: line.supplierId,
    orderId: line.takeDeliveryId,
    orderNo: line.sourceNo,
    orderType: purchaseOrders.options.typeCode,
    orderTypeName: line.sourceType$,
    receipt: { lineId: line.id, count: totalCount, complete: receiveStatus === 3, qualityChecked },
    items: [{ skuId, unitId, unitPrice, cloth, count, pieces: cloth.length }],
  })
}

function stockInList(query: ListQuery, { company }: Session) {
  // An entry for the whole order also appears among the arrivals of a single line, but has no
  // `receipt` and so no mark of a quality check.
  const records = entriesOf(company, lineOf(company, query.orderItemId)).map((entry) => ({
    stockEnterId: entry.id,
    warehouseName: warehouses.find(company, entry.warehouseId)?.name,
    qualityChecked: entry.receipt?.qualityChecked,
    count: entry.totalCount,
    takeUnitName: entry.items?.[0]?.unitName,
    unitRatio: 1,
    orderTime: entry.enterTime,
  }))
  // `reverse` works in place, but on the new array from `map`, so the stored entries keep their
  // order.
  return page(records.reverse(), query)
}

/**
 * The line is looked up first, so an inspection of an unknown line is refused before anything is
 * stored. The line is returned for `inspectAndComplain`; the plain route discards it with `void`.
 */
function inspect(inspection: QualityInspection, session: Session) {
  const line = lineOf(session.company, inspection.sourceItemId)
  inspections.add(session, inspection)
  return line
}

/**
 * Stores the inspection, then files a complaint on the line's order. The claimed reduction is the
 * inspected number times the unit price: 3 at 12 make 36.
 */
function inspectAndComplain(inspection: QualityInspection, session: Session) {
  const { takeDeliveryId, unitPrice } = inspect(inspection, session)
  const order = purchaseOrders.get(session.company, takeDeliveryId)
  complainAbout(
    purchaseOrders.view(session.company, order),
    {
      createTime: now(),
      applyTime: now().slice(0, 16),
      reason: inspection.qualityExplain,
      preferential: times(inspection.num, unitPrice),
    },
    session,
  )
}

export default defineArea({
  routes: {
    'POST /takeDeliveryItem/getItemList': (query: ListQuery, { company }) =>
      paged(linesOf(company), query, SEARCH),
    'POST /takeDeliveryItem/stockIn': stockIn,
    'POST /stockEnter/getList4TakeDeliverty': stockInList,
    'POST /qualityInspection/addOrUpdate': (body: QualityInspection, session) =>
      void inspect(body, session),
    'POST /qualityInspection/toComplaint': inspectAndComplain,
  },

  after: ['purchaseOrders', 'stockDocuments'],
  seed(session) {
    const { company } = session
    // Only the textile edition has a route in the menu below, so the others get no arrivals.
    if (company.edition !== 'textile') return
    // Of the oldest two lines one has arrived in full, the other by half.
    for (const [index, line] of linesOf(company).slice(-2).reverse().entries()) {
      // With 80 ordered, the first line receives 80 with `receiveStatus` 3 and ends in state 3.
      // The second receives 40 with status 2 and ends in state 2.
      const count = times(line.placeCount, index === 0 ? 1 : 0.5)
      const cloth = [{ vat: `S${11 + index}`, batch: '', count, enterCount: count }]
      const marks = { receiveStatus: 3 - index, qualityChecked: index === 0 }
      stockIn({ id: line.id, cloth, totalCount: count, ...marks }, session, line.createTime)
    }
  },

  menus: [
    {
      module: 'stockModule',
      name: '收货入库',
      icon: 'send-gift-o',
      order: 22,
      route: { textile: '/sub-stockenter/pages/receivingRecords' },
    },
  ],
})
