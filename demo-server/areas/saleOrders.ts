/** Sales orders of all four editions. */
import type { ById } from '@/api/types/common'
import type { HistoryPriceQuery, SaleOrder } from '@/api/types/sales'
import { debtBefore, defineArea, DocumentKind, isId, minus, page, refuse } from '../core/index.ts'
import { same, Status, submitForApproval, sum } from '../core/index.ts'
import type { Company, Effect, ListQuery, Posting, Session, Stored } from '../core/index.ts'
import { orderAges, seededOrder } from '../seeds/saleOrders.ts'
import { completeGoods, costOf, stockChanges, viewGoods, type GoodsLine } from '../trade/goods.ts'
import { amountDue, moneyNames, rowsOfOthers } from '../trade/money.ts'
import { rowsToKeep, settledBy, withOwnMoney } from '../trade/money.ts'
import { booksStock } from '../trade/stock.ts'
import { payTypes } from './accounts.ts'
import { customers, pickupPersons } from './partners.ts'
import { findSku } from './products.ts'

/**
 * Keeps the sales orders, from saving through confirmation to the figures in the lists. `complete`
 * checks an order and fills in its costs, receipts and amount due before it is stored; `postings`
 * turns the stored result into entries for the customer and the carrier. `view` works out the
 * settled amount, the debt and the profit on each reading, since other documents can settle an
 * order later. Goods leave stock through `stockOut`, or through `outStock` if they were held back,
 * and both keep `isOutStock` in step. The three editions share one set of handlers under different
 * base paths.
 */
export interface Order extends SaleOrder<GoodsLine> {
  // Derived for the lists.
  unreceivePrice?: number
  profit?: number
  receiveStatus?: number
  /** Of a signed order: 2 once the goods are received. */
  consignStatus?: number
}

/**
 * Changes the order in place. The goods are completed first, because the cost fallback and the sum
 * of the line totals have to see the finished lines.
 */
function complete(order: Stored<Order>, session: Session) {
  const { company } = session
  // A name without an id is enough: such a buyer has no partner record and is marked as a
  // temporary customer below.
  if (!isId(order.customerId) && !order.customerName) refuse('请选择客户')
  if (!order.items?.length) refuse('请添加商品')
  completeGoods(order, session)
  // Goods of a pre-order or a picking note come without their cost.
  for (const line of order.items) line.costPrice ??= findSku(company, line.skuId)?.sku.costPrice
  // The rows are replaced before they are added up, so `receivePrice` covers exactly the receipts
  // that stay on the order.
  order.receives = rowsToKeep(order.receives, company)
  order.receivePrice = sum(order.receives, (row) => row.receiveAmount)
  order.receivablePrice = amountDue(
    order,
    sum(order.items, (line) => line.totalPrice),
    company,
  )
  // Worked out anew on each save from whether the customer is on record, so a value sent by the
  // client has no effect.
  order.isTempCustomer = !customers.find(company, order.customerId)
  // Each save sets this again: 1 if a signature is needed, otherwise 0.
  order.signatureStatus = order.needElectronicSignature ? 1 : 0
  // Only the name and the id number go into the contract. An order that needs no signature loses
  // its contract.
  const { idName, idNo } = order
  order.electronicContract = order.needElectronicSignature ? { idName, idNo } : undefined
}

/**
 * Returns a new object and leaves the stored order as it is. With 1000 due, 300 received on the
 * order and 200 settled by other documents, it shows 500 received, 500 open and receive status 2.
 */
function view(order: Stored<Order>, company: Company) {
  const { items = [], receives = [], receivablePrice } = order
  // Money that other documents settled on this order. It counts beside the order's own receipts,
  // or the order would look unpaid after a separate payment.
  const others = rowsOfOthers(company, order.id)
  const settled = sum([...receives, ...others], settledBy)
  const isVoid = order.status === Status.void
  // A void order owes nothing, whatever was settled on it before.
  const unreceivePrice = isVoid ? 0 : minus(receivablePrice, settled)
  const cost = sum(items, (line) => costOf(line, order, company))
  // No match leaves `payType` undefined, and the name and cash flag in the result are then
  // undefined too.
  const [payType] = payTypes.where(company, { code: order.receiveType })
  const customer = customers.find(company, order.customerId)
  // Marks the moment before which older debt is counted. An order without a sale time falls back
  // on its creation time.
  const time = order.saleTime || order.createTime
  return {
    ...viewGoods(order, company),
    beforeDebt: customer ? debtBefore(company, customer, order.id, time) : 0,
    authMerchantName: pickupPersons.find(company, order.authMerchantId)?.name,
    receiveTypeName: payType?.name,
    isCashReceiveType: payType?.isCash,
    receivePrice: settled,
    unreceivePrice,
    // 1 received, 2 partly, 3 not at all. Nothing is owed on a void order.
    receiveStatus: isVoid ? 0 : unreceivePrice <= 0 ? 1 : settled > 0 ? 2 : 3,
    cost,
    profit: minus(receivablePrice, cost),
    isPrint: Number(order.printNum) > 0,
    isShare: Number(order.shareNum) > 0,
    // The copy of a void order must not take money that was received apart from it.
    receives: [...receives, ...(isVoid ? [] : others)].map((row) => ({
      ...row,
      ...moneyNames(row, company),
    })),
  }
}

/**
 * The customer is charged the whole amount due, and each receipt follows as an entry of its own
 * that settles this same order. An order of 1000 with 50 freight and one receipt of 300 gives
 * three entries: 1000 charged to the customer, 50 charged to the carrier, 300 paid.
 */
function postings(order: Stored<Order>): Posting[] {
  const { id, customerId, receivablePrice, receives = [], supplierOtherOrder: freight } = order
  // Without a freight order `partyId` is undefined here, which does no harm because the carrier's
  // entry is then left out.
  const carrier = { side: 'supplier', partyId: freight?.supplierId } as const
  const party = { side: 'customer', partyId: customerId } as const
  return [
    { ...party, charged: receivablePrice },
    ...(freight ? [{ ...carrier, charged: freight.totalPrice }] : []),
    ...receives.map((row) => ({
      ...party,
      paid: row.receiveAmount,
      discount: row.discount,
      settleId: row.settleId,
      accountId: row.accountId,
      settles: [{ id, amount: settledBy(row) }],
    })),
  ]
}

/**
 * The factor -1 makes the changes outgoing.
 */
const leavesStock = booksStock<Order>((order, company) => stockChanges(order, company, -1))

/** A bh order can keep its goods in stock until they are booked out by hand. */
const stockOut: Effect<Order> = {
  // Returning before the flag is set matters: `outStock` accepts only orders whose `isOutStock` is
  // still unset.
  apply(order, session, source) {
    if (session.company.edition === 'bh' && same(order.isAutoCutStock, 0)) return
    leavesStock.apply(order, session, source)
    order.isOutStock = 1
  },
  // Goes through the same `leavesStock` as `apply` and `outStock`, so goods booked out by hand are
  // taken back as well. Clearing the flag lets the goods be booked out again later.
  undo(order, session) {
    leavesStock.undo(order, session)
    order.isOutStock = 0
  },
}

/**
 * Books out by hand the goods that `stockOut` held back, then leaves an entry in the order's log.
 */
function outStock({ id }: ById, session: Session) {
  const order = saleOrders.get(session.company, id)
  // The flag is tested as well as the status, so a second call is refused and the goods do not
  // leave twice.
  if (order.status !== Status.confirmed || order.isOutStock) refuse('该单据不能出库')
  leavesStock.apply(order, session, saleOrders.source(order))
  order.isOutStock = 1
  saleOrders.log(session, order, '出库')
}

export const saleOrders = new DocumentKind<Order>('saleOrders', {
  title: '销售单',
  prefix: 'XS',
  typeCode: 1,
  flowKey: 'saleOrder',
  date: 'saleTime',
  keyword: ['number', 'customerName', 'salesmanName', 'productName', 'remark', 'courierNumber'],
  filters: {
    // A missing status is treated as 0, the value that `view` gives to void orders.
    receiveStatusList: (order, states: number[]) => states.includes(order.receiveStatus ?? 0),
  },
  defaults: { printNum: 0, shareNum: 0, refundPrice: 0, signatureStatus: 0, sourceNo: '' },
  totals: { receivablePriceSum: 'receivablePrice', profitSum: 'profit' },
  beforeSave: complete,
  view,
  effects: [stockOut],
  postings,
})

/**
 * Builds the same routes for one base path. All editions therefore work on one set of documents,
 * and a change made here reaches each of them.
 */
const editionRoutes = (base: string) => ({
  ...saleOrders.routes({
    detail: `${base}/detail`,
    list: `${base}/list`,
    confirm: `${base}/confirm`,
    revoke: `${base}/revoke`,
    remove: `${base}/del`,
  }),
  // Each line is copied with its order's id under a second name, `saleOrderId`; the lines
  // themselves are not changed.
  [`POST ${base}/item/simpleList`]: (query: ListQuery, { company }: Session) =>
    page(
      saleOrders.lines(company, query).map((line) => ({ ...line, saleOrderId: line.orderId })),
      query,
    ),
  // A body without a freight order takes the stored one away.
  [`POST ${base}/insertOrUpdate`]: (order: Order, session: Session) =>
    saleOrders.view(
      session.company,
      saleOrders.save(session, {
        supplierOtherOrder: undefined,
        ...withOwnMoney(order, session),
      }),
    ),
  // The status is set after the query is spread, so the price history stays with confirmed orders
  // even if the client asks for another status.
  [`POST ${base}/skuHistoryPrice`]: (query: HistoryPriceQuery, { company }: Session) =>
    page(saleOrders.lines(company, { ...query, status: Status.confirmed }), query),
  // The answer is the plain list of matching lines, without paging.
  [`POST ${base}/fromNumber`]: ({ fromNumber }: { fromNumber: string }, { company }: Session) =>
    saleOrders.lines(company).filter((line) => same(line.fromNumber, fromNumber)),
})

export default defineArea({
  routes: {
    ...editionRoutes('/saleOrder'),
    ...editionRoutes('/zdb/saleOrder'),
    ...editionRoutes('/grocery/saleOrder'),
    'POST /grocery/saleOrder/outStock': outStock,
    ...saleOrders.routes({
      totals: '/saleOrder/TotalCount',
      lineTotals: '/saleOrder/item/totalCount',
      remark: '/saleOrder/updateRemark',
      printed: '/saleOrder/toPrint',
      shared: '/saleOrder/toShare',
    }),
  },

  after: ['stock', 'partners'],
  seed(session) {
    // The keys of `orderAges` decide how many orders are seeded, one for each age.
    for (const index of orderAges.keys())
      saleOrders.enter(session, seededOrder(session.company, index))
    // Without an approval flow there is nothing to submit to, and the open orders simply stay
    // open.
    if (!saleOrders.hasFlow(session.company)) return
    // The two orders are picked before the first one is submitted, so submitting cannot shift the
    // selection.
    const waiting = saleOrders.where(session.company, { status: Status.open }).slice(0, 2)
    for (const { id } of waiting) submitForApproval(session, id)
  },

  rights: [
    {
      module: 'saleModule',
      group: 'saleOrder',
      suffixed: true,
      name: '销售单',
      actions: [
        'list',
        'detail',
        'add',
        'edit',
        'del',
        'abolish',
        'print',
        'receipt',
        'unitPrice',
        'costPrice',
        'temporaryEdit',
      ],
      sales: ['list', 'detail', 'add', 'unitPrice'],
    },
  ],
})
