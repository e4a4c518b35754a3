/** Sales returns: they lower the customer's debt, and their goods come back by a stock entry. */
import type { ById } from '@/api/types/common'
import type { SalesReturn } from '@/api/types/sales-return'
import type { Id } from '@/common/values'
import { cycle, daysAgo, defineArea, DocumentKind, minus, refuse } from '../core/index.ts'
import { same, Status, submitForApproval, sum } from '../core/index.ts'
import type { Company, Posting, Session, Stored } from '../core/index.ts'
import { completeGoods, viewGoods, type GoodsLine } from '../trade/goods.ts'
import { amountDue, withOwnMoney } from '../trade/money.ts'
import { movesGoods, notesReturn, viewRefundMoney } from '../trade/returns.ts'
import { settleAccounts } from './accounts.ts'
import { customers } from './partners.ts'
import { saleOrders, type Order } from './saleOrders.ts'

/**
 * Keeps sales returns, which mirror a sale: `postings` negates the amounts, so the customer's debt
 * falls and money paid back leaves the account. A client can get a draft from `proposeReturn`,
 * which stores nothing, and then save it; `complete` fills in the order number, the counts and the
 * money due back. The goods enter stock through the `stock` effect or through its own route. Where
 * receiving is a separate step, `materialStatus` moves from 5 to 6 and can be set back.
 */
type Refund = SalesReturn<GoodsLine>

/**
 * The goods are completed first, because the counts and the price copied below are the totals of
 * the finished return.
 */
function complete(refund: Stored<Refund>, session: Session) {
  completeGoods(refund, session)
  const { company } = session
  refund.isTempCustomer = !customers.find(company, refund.customerId)
  // Taken from the order itself on each save. A return that refers to no known order gets an empty
  // number.
  refund.saleOrderNo = saleOrders.find(company, refund.saleOrderId)?.number ?? ''
  // Only rows without an id get a new one, so a payment keeps its identity when the return is
  // saved again.
  for (const row of refund.receives ?? []) row.id ||= company.nextId()
  refund.refundCount = refund.totalCount
  refund.refundPieces = refund.totalPieces
  refund.refundablePrice = amountDue(refund, refund.totalPrice, company)
  // The money actually paid back, which is 0 without rows. It is separate from `refundablePrice`,
  // the amount the customer is entitled to.
  refund.refundPrice = sum(refund.receives ?? [], (row) => row.receiveAmount)
}

/**
 * A return worth 500 with 200 paid back charges -500 and pays -200. Charged less paid is -300, the
 * part that still lowers the customer's debt.
 */
function postings({ id, customerId, refundablePrice, receives = [] }: Stored<Refund>): Posting[] {
  const party = { side: 'customer', partyId: customerId } as const
  return [
    { ...party, charged: minus(0, refundablePrice) },
    ...receives.map((row) => ({
      ...party,
      paid: minus(0, row.receiveAmount),
      settleId: row.settleId,
      accountId: row.accountId,
      settles: [{ id, amount: minus(0, row.receiveAmount) }],
    })),
  ]
}

const Receiving = { toMake: 5, awaited: 6 }
/**
 * The keys have to match the numbers in `Receiving`. Any other status, such as the default 0, is
 * shown with an empty name.
 */
const receivingNames: Record<string, string> = { 5: '待生成收货', 6: '待收货' }

/**
 * The money from `viewRefundMoney` comes after the spread, so it replaces the stored `refundPrice`
 * and `receives` in the answer.
 */
function view(refund: Stored<Refund>, company: Company) {
  const { refundPrice, rows: receives } = viewRefundMoney(refund, refund.receives, company)
  return {
    ...viewGoods(refund, company),
    refundPrice,
    receives,
    materialStatus$: receivingNames[String(refund.materialStatus)] ?? '',
  }
}

const stock = movesGoods<Refund>({
  direction: 'in',
  // A function and not the value itself, because `saleRefunds` is created further down and in turn
  // needs `stock` for its effects. Reading the constant directly at this point would throw.
  kind: (): DocumentKind<Refund> => saleRefunds,
  // A flag of 0 or a missing one counts as no, and the goods then wait for the stock route.
  automatic: (refund) => Number(refund.isAutoEnterStock),
})

/**
 * Uses `find`, since a return may come without an order.
 */
const noted = notesReturn<Refund>(({ saleOrderId }, company) =>
  saleOrders.find(company, saleOrderId),
)

/**
 * Moves a return from 5 to 6. An open return is saved with the submitted body first, so changes in
 * the form are kept; for any other status the body serves only to find the return.
 */
function startTakeDelivery(body: Refund, session: Session) {
  const refund = saleRefunds.get(session.company, body.id)
  // The stored status decides, not the one in the body, so a second call is refused.
  if (refund.materialStatus !== Receiving.toMake) refuse('该单据不能生成收货')
  if (refund.status === Status.open) saleRefunds.save(session, withOwnMoney(body, session, -1))
  // Fetched again because `refund` was read before the save; the status has to go onto the
  // document as it is stored now.
  saleRefunds.get(session.company, body.id).materialStatus = Receiving.awaited
}

/**
 * Puts the status back to 5, the one value from which `startTakeDelivery` can run again.
 */
function revokeTakeDelivery({ id }: ById, { company }: Session) {
  saleRefunds.get(company, id).materialStatus = Receiving.toMake
}

export const saleRefunds = new DocumentKind<Refund>('saleRefunds', {
  title: '销售退货单',
  prefix: 'XT',
  typeCode: 4,
  flowKey: 'saleRefundOrder',
  date: 'refundTime',
  defaults: { hasInStock: 0, isAutoEnterStock: 0, materialStatus: 0, receiveType: 3 },
  totals: {
    totalRefundCount: 'refundCount',
    totalRefundPieces: 'refundPieces',
    totalRefundablePrice: 'refundablePrice',
  },
  beforeSave: complete,
  view,
  effects: [stock.effect, noted],
  postings,
})

/** A return of these lines of the order, whole. */
function returnOf(order: Stored<Order>, lines: GoodsLine[]): Refund {
  // The currency and the exchange rate come from the order along with the customer, so the return
  // is reckoned on the terms of the sale.
  const { customerId, customerName, salesman, storeId } = order
  const { currencyId, currencyName, currencySign, exchangeRate } = order
  // The lines drop their ids, because a returned line is not the sold line. They are cloned
  // deeply, so editing the return cannot change the order. A sold line of 20 in 2 pieces becomes a
  // `refundCount` of 20 and `refundPieces` of 2.
  return {
    customerId,
    customerName,
    salesman,
    storeId,
    currencyId,
    currencyName,
    currencySign,
    exchangeRate,
    saleOrderId: order.id,
    saleOrderNo: order.number,
    items: lines.map(({ id: _, totalCount, totalPieces, ...line }) => ({
      ...structuredClone(line),
      refundCount: totalCount,
      refundPieces: totalPieces,
    })),
  }
}

/**
 * Drafts a return from chosen order lines, which may belong to several orders of one customer.
 */
function proposeReturn({ itemIds }: { itemIds: Id[] }, { company }: Session) {
  const isChosen = (line: GoodsLine) => itemIds.some((id) => same(id, line.id))
  const orders = saleOrders.rows(company).filter(({ items }) => items?.some(isChosen))
  // No order holds a chosen line, so there is nothing to return.
  const first = orders[0] ?? refuse('单项不存在')
  // Temporary customers have no id, so they are told apart by name. Two orders of one customer
  // leave a single entry in the set.
  const parties = new Set(orders.map(({ customerId, customerName }) => customerId || customerName))
  if (parties.size > 1) refuse('请选择同一客户的单项')
  const lines = orders.flatMap(({ items = [] }) => items.filter(isChosen))
  // The lines come from all the orders found, but the customer, currency and order number are
  // those of the first.
  const refund = returnOf(first, lines)
  const { specColorModel, useMiaConver, priceForAfterConver } = first
  return {
    ...refund,
    specColorModel,
    useMiaConver,
    priceForAfterConver,
    ...viewGoods(refund, company),
  }
}

/** `fixed` is what the edition's client never sends. */
const editionRoutes = (prefix: string, fixed: Refund = {}) => ({
  ...saleRefunds.routes({
    list: `${prefix}/saleRefund/list`,
    confirm: `${prefix}/saleRefund/confirm`,
    detail: `${prefix}/saleRefund/detail`,
    revoke: `${prefix}/saleRefund/revoke`,
    remove: `${prefix}/saleRefund/del`,
  }),
  // The fixed values are spread last, so they win over anything the client sends.
  [`POST ${prefix}/saleRefund/insertOrUpdate`]: (refund: Refund, session: Session) =>
    saleRefunds.view(
      session.company,
      saleRefunds.save(session, { ...withOwnMoney(refund, session, -1), ...fixed }),
    ),
  [`POST ${prefix}/saleOrder/item/detail`]: proposeReturn,
})

const seeded = [
  { order: 3, age: 40, status: Status.confirmed, remark: '色差', paidBack: true },
  { order: 7, age: 24, status: Status.confirmed, remark: '客户多订' },
  { order: 9, age: 18, status: Status.void, remark: '重复开单' },
  { order: 12, age: 8, status: Status.confirmed, remark: '运输破损' },
  { order: 14, age: 3, status: Status.open, remark: '规格不符' },
  { order: 16, age: 1, status: Status.open, remark: '发错颜色', received: true },
]

export default defineArea({
  routes: {
    ...editionRoutes(''),
    // zd and xb have no "转入库": their goods always enter stock with the return.
    ...editionRoutes('/zdb', { isAutoEnterStock: 1 }),
    ...editionRoutes('/grocery'),
    'POST /saleRefund/inStock': stock.route,
    'POST /grocery/saleRefund/inStock': stock.route,
    'POST /saleRefund/startTakeDelivery': startTakeDelivery,
    'POST /saleRefund/revokeTakeDelivery': revokeTakeDelivery,
    ...saleRefunds.routes({ totals: '/saleRefund/TotalCount' }),
  },

  after: ['saleOrders'],
  seed(session) {
    const { company } = session
    for (const { order: index, age, status, remark, paidBack, received } of seeded) {
      // The position is cycled, so a seed still finds an order when fewer orders are confirmed.
      const order = cycle(saleOrders.confirmed(company), index)
      const line = cycle(order.items ?? [], 0)
      const createTime = daysAgo(age, '15:20:00')
      const refundTime = createTime.slice(0, 16)
      const settleId = settleAccounts.rows(company)[0]?.id
      // Pays back the full price of the one returned line.
      const payment = {
        receiveAmount: line.totalPrice,
        receiveTime: refundTime,
        settleId,
        salesman: order.salesman,
      }
      const receives = paidBack ? [payment] : []
      // Only the textile edition gets the separate receiving step; elsewhere the status stays 0.
      const materialStatus = received && company.edition === 'textile' ? Receiving.toMake : 0
      const dates = { createTime, refundTime, saleTime: refundTime }
      const own = { materialStatus, ...dates, status, remark, receives }
      // A status of 5 gives 0 and a status of 0 gives 1, so goods that still have to be received
      // are not set to enter stock by themselves.
      const isAutoEnterStock = Number(!materialStatus)
      saleRefunds.enter(session, { ...returnOf(order, [line]), ...own, isAutoEnterStock })
    }
    // At most one open return is submitted, and only if the company has a flow for returns.
    const [waiting] = saleRefunds.where(company, { status: Status.open })
    if (waiting && saleRefunds.hasFlow(company)) submitForApproval(session, waiting.id)
  },

  rights: [
    {
      module: 'saleModule',
      group: 'saleRefund',
      suffixed: true,
      name: '销售退货单',
      actions: ['list', 'edit', 'print', 'add', 'del', 'abolish', 'costPrice'],
      sales: ['list'],
    },
  ],
  menus: [
    {
      module: 'saleModule',
      name: '销售退货记录',
      icon: 'refund-o',
      needs: 'saleRefund.list',
      order: 40,
      route: {
        textile: '/sub-order/pages/refundList',
        zd: '/sub-order/pages/zdRefundList',
        xb: '/sub-order/pages/xbRefundList',
        bh: '/sub-order/pages/bhRefundList',
      },
    },
  ],
})
