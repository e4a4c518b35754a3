/** Goods booked with a supplier. The counters follow from the purchase orders made from them. */
import type { PrePurchase, PrePurchaseItem } from '@/api/types/pre-order'
import { purchaseOrders } from '../areas/purchaseOrders.ts'
import { warehouses } from '../areas/warehouses.ts'
import { DocumentKind, minus, now, Status, sum } from '../core/index.ts'
import type { Company, Session, Stored } from '../core/index.ts'
import { completeGoods, viewGoods, type GoodsLine } from './goods.ts'
import { convertLines, isAmong, progress, type Part } from './lineConversions.ts'
import { amountDue, rowsToKeep, settledBy } from './money.ts'

export interface Booking extends PrePurchase<PrePurchaseItem<GoodsLine['cloth']>> {
  /** The conversion was completed by hand. */
  closed?: boolean
  /** The stock lists no longer count it as on order. */
  cleared?: boolean
}

/**
 * When the company does not allow several conversions, one standing purchase order completes the
 * booking, even if it took 4 of 10.
 */
const progressOf = (company: Company, order: Stored<Booking>) =>
  progress(company, order, purchaseOrders, {
    closed: order.closed,
    once: !Number(company.config.isMultipleToPurchase),
  })

/**
 * Works on the order in place. The lines stored before are handed to completeGoods, because
 * progress matches conversions by line id: a line that came back under a new id would look
 * unconverted.
 */
function complete(order: Stored<Booking>, session: Session) {
  // What was converted is told by the ids of the lines.
  completeGoods(order, session, purchasePreOrders.find(session.company, order.id)?.items)
  // A time already given is kept. Sixteen characters reach to the minute in a text like YYYY-MM-DD
  // HH:mm:ss.
  order.orderTime ||= (order.createTime ?? now()).slice(0, 16)
  // Has to follow the line above, whose result it falls back on.
  order.deliveryTime ||= order.orderTime
  order.pays = rowsToKeep(order.pays, session.company)
  // A row settles its amount plus its discount: 90 paid with 10 off counts as 100.
  order.payPrice = sum(order.pays, settledBy)
  // Goods of 200 with other costs of 20 and a discount of 5 make 215, rounded to the decimals that
  // the company has set.
  order.payablePrice = amountDue(order, order.totalPrice, session.company)
}

function view(order: Stored<Booking>, company: Company) {
  const { ids, taken, state } = progressOf(company, order)
  const goods = viewGoods(order, company)
  // With 10 booked and 4 taken, purchaseQuantity is 6. It drops to 0 when the booking is
  // unconfirmed, cleared or fully converted.
  const isOnOrder = order.status === Status.confirmed && !order.cleared && state !== 3
  return {
    ...goods,
    items: goods.items?.map((line) => ({
      ...line,
      alreadyPurchaseOrderCount: taken(line),
      purchaseQuantity: isOnOrder ? minus(line.totalCount, taken(line)) : 0,
    })),
    pays: order.pays?.map((row) => ({ ...row, receiveAmount: undefined, receiveTime: undefined })),
    receivablePrice: order.payablePrice,
    unreceivePrice: minus(order.payablePrice, order.payPrice),
    purchaseOrderIds: ids,
    isToOrder: ids.length > 0 ? 1 : 0,
    convertPurchaseOrderStatus: state,
    convertPurchaseOrderStatus$: ['待采购单', '部分转采购单', '已转采购单'][state - 1],
  }
}

export const purchasePreOrders: DocumentKind<Booking> = new DocumentKind<Booking>(
  'purchasePreOrders',
  {
    title: '采购订货单',
    prefix: 'CD',
    typeCode: 32,
    flowKey: 'purchasePreOrder',
    date: 'orderTime',
    keyword: ['number', 'supplierName'],
    defaults: { payType: 3 },
    filters: {
      convertPurchaseOrderStatusList: (order, states) =>
        isAmong(order.convertPurchaseOrderStatus, states),
    },
    beforeSave: complete,
    view,
    // Gives one posting per payment row, on the supplier's side, with the amount paid; a booking
    // without payments gives none.
    postings: ({ supplierId: partyId, pays = [] }) =>
      pays.map(({ payAmount: paid, settleId, accountId }) => ({
        side: 'supplier',
        partyId,
        paid,
        settleId,
        accountId,
      })),
  },
)

/**
 * No priceOf is passed, so the purchase orders take over the prices of the booking's own lines.
 */
export const toPurchaseOrders = (session: Session, asked: Part[]) =>
  convertLines(session, asked, {
    from: purchasePreOrders,
    to: purchaseOrders,
    progressOf: (order) => progressOf(session.company, order),
    // These fields are spread over those from the source. showModel is 1 as soon as one line of
    // the booking has a processing price, whether or not that line is among those being converted.
    header: ({ supplierId, supplierName, specColorModel, items }) => ({
      supplierId,
      supplierName,
      specColorModel,
      showModel: items?.some((line) => Number(line.processUnitPrice)) ? 1 : undefined,
      warehouseId: warehouses.rows(session.company)[0]?.id,
    }),
  })
