/** Purchased lines that wait at the warehouse. What has arrived is read from their stock entries. */
import type { QualityInspection, ReceivingLine, StockInBody } from '@/api/types/stock-document'
import type { Id, Numeric } from '@/common/values'
import { Collection, defineArea, now, page, refuse, same, Status, sum } from '../core/index.ts'
import { times, type Company, type ListQuery, type Session, type Stored } from '../core/index.ts'
import { suppliers } from './partners.ts'
import { complainAbout } from './purchaseComplaints.ts'
import { purchaseOrders } from './purchaseOrders.ts'
import { stockEntries } from './stockDocuments.ts'
import { warehouses } from './warehouses.ts'

interface Line extends Omit<ReceivingLine, 'id'> {
  number?: string
  supplierId?: Id
  followedId?: Id
  skuId?: Id
  unitPrice?: Numeric
}

const STATE_NAMES = ['', '待收货', '部分入库', '已入库']

/** The line's own arrivals, or the entry that brought its whole order at once. */
const entriesOf = (company: Company, line: Line & { id: string }) =>
  stockEntries
    .confirmed(company)
    .filter(({ receipt, orderId }) =>
      receipt ? same(receipt.lineId, line.id) : same(orderId, line.takeDeliveryId),
    )

function view(line: Stored<Line>, company: Company) {
  const entries = entriesOf(company, line)
  const hasAll = entries.some(({ receipt }) => !receipt || receipt.complete)
  const takeState = hasAll ? 3 : entries[0] ? 2 : 1
  return {
    takeState,
    takeState$: STATE_NAMES[takeState],
    totalCount: sum(entries, (entry) => entry.receipt?.count ?? entry.totalCount),
    stockCount: sum(entries, (entry) => entry.totalCount),
    stockUnitName: line.unitName,
    supplierName: suppliers.find(company, line.supplierId)?.name,
    warehouseName: warehouses.find(company, line.warehouseId)?.name,
  }
}

const receivingLines = new Collection<Line>('receivingLines', {
  view,
  date: 'orderTime',
  keyword: ['sourceNo', 'supplierName'],
  orderBy: [{ field: 'orderTime', rule: 2 }],
})

const inspections = new Collection<QualityInspection>('inspections')

type Arrival = Pick<StockInBody, 'id' | 'cloth' | 'totalCount' | 'receiveStatus' | 'qualityChecked'>

function stockIn(arrival: Arrival, session: Session, time = now()) {
  const { company, user } = session
  const line = receivingLines.get(company, arrival.id)
  if (view(line, company).takeState === 3) refuse('该商品已全部入库')
  const { cloth, totalCount, receiveStatus, qualityChecked } = arrival
  const { skuId, unitId, unitPrice, warehouseId } = line
  const count = sum(cloth, (roll) => roll.enterCount)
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
  const records = entriesOf(company, receivingLines.get(company, query.orderItemId)).map(
    (entry) => ({
      stockEnterId: entry.id,
      warehouseName: warehouses.find(company, entry.warehouseId)?.name,
      qualityChecked: entry.receipt?.qualityChecked,
      count: entry.totalCount,
      takeUnitName: entry.items?.[0]?.unitName,
      unitRatio: 1,
      orderTime: entry.enterTime,
    }),
  )
  return page(records.reverse(), query)
}

function inspect(inspection: QualityInspection, session: Session) {
  const line = receivingLines.get(session.company, inspection.sourceItemId)
  inspections.add(session, inspection)
  return line
}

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
    ...receivingLines.routes({ list: '/takeDeliveryItem/getItemList' }),
    'POST /takeDeliveryItem/stockIn': (body: StockInBody, session) => stockIn(body, session),
    'POST /stockEnter/getList4TakeDeliverty': stockInList,
    'POST /qualityInspection/addOrUpdate': (body: QualityInspection, session) =>
      void inspect(body, session),
    'POST /qualityInspection/toComplaint': inspectAndComplain,
  },

  after: ['purchaseOrders', 'stockDocuments'],
  seed(session) {
    const { company, user } = session
    if (company.edition !== 'textile') return
    for (const [index, order] of purchaseOrders.confirmed(company).slice(-5).entries()) {
      const { productName, colorName, skuId, unitId, unitName, ...item } = order.items?.[0] ?? {}
      const { id } = receivingLines.add(session, {
        productName,
        colorName,
        skuId,
        unitId,
        unitName,
        takeDeliveryId: order.id,
        number: order.number,
        sourceNo: order.number,
        sourceType$: purchaseOrders.options.title,
        supplierId: order.supplierId,
        followedId: user.id,
        unitPrice: item.unitPrice,
        placeCount: item.totalCount,
        warehouseId: item.warehouseId,
        orderTime: order.createTime,
        orderDemand: '同缸同色，布面无破洞',
      })

      // The oldest has arrived in full, the next by half.
      if (index > 1) continue
      const count = times(item.totalCount, index === 0 ? 1 : 0.5)
      const cloth = [{ vat: `S${11 + index}`, batch: '', count, enterCount: count }]
      const marks = { receiveStatus: 3 - index, qualityChecked: index === 0 }
      stockIn({ id, cloth, totalCount: count, ...marks }, session, order.createTime)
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
