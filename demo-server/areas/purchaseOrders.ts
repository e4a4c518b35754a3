/** Purchase orders of all four editions: debts to suppliers, payments, and their stock entries. */
import type { ById } from '@/api/types/common'
import type { PurchaseOrder } from '@/api/types/purchase'
import { cycle, daysAgo, defineArea, DocumentKind, isId, minus, now, page } from '../core/index.ts'
import { findDocument, plus, refuse, Status, sum, times } from '../core/index.ts'
import type { Company, Effect, ListQuery, Posting, Session, Stored } from '../core/index.ts'
import { seededLine } from '../seeds/lines.ts'
import { completeGoods, viewGoods, type GoodsLine } from '../trade/goods.ts'
import { amountDue, moneyNames, rowsOfOthers } from '../trade/money.ts'
import { rowsToKeep, settledBy, withOwnMoney } from '../trade/money.ts'
import { settleAccounts } from './accounts.ts'
import { suppliers } from './partners.ts'
import { stores } from './staff.ts'
import { stockEntries } from './stockDocuments.ts'

/**
 * Turns purchase orders into supplier debts, payments and stock entries. A save runs complete,
 * which settles quantities and amounts; postings then describes the debt and the payments, and
 * entersStock books the goods when the order asks for it. Goods can also be entered later through
 * inStock, which shares enterStock with the effect. Both check hasArrived first, as the orderId on
 * a stock entry is the link between the two documents. What is paid and still owed is worked out
 * anew in view, since other documents can settle an order too.
 */
export type Purchase = PurchaseOrder<GoodsLine>

function complete(order: Stored<Purchase>, session: Session) {
  const { company } = session
  // A typed name is enough, so a supplier without an id is accepted.
  if (!isId(order.supplierId) && !order.supplierName) refuse('请选择供应商')
  if (!order.items?.length) refuse('请添加商品')
  order.items = order.items.map((line) => {
    // The received count leads, and the total is only the fallback. The view blanks totalCount on
    // its lines, so an order that is read and sent back has takeCount alone.
    const takeCount = line.takeCount ?? line.totalCount
    const takePieces = line.takePieces ?? line.totalPieces
    // Both pairs are made equal, so that code which works with totals counts what was received.
    return { ...line, takeCount, takePieces, totalCount: takeCount, totalPieces: takePieces }
  })
  // Has to stand between the lines and the totals: it needs the counts set above, and takeTotal
  // and takePieces below copy order totals that this function does not set itself.
  completeGoods(order, session)
  // The first 16 characters keep date, hour and minute and cut the seconds.
  order.enterTime ||= (order.createTime ?? now()).slice(0, 16)
  order.takeTotal = order.totalCount
  order.takePieces = order.totalPieces
  order.payables = rowsToKeep(order.payables, company)
  // Adds up the order's own rows only, after rowsToKeep has sorted them; view adds what others
  // settled.
  order.payPrice = sum(order.payables, settledBy)
  order.payablePrice = amountDue(
    order,
    sum(order.items, (line) => line.totalPrice),
    company,
  )
  // The freight order gets an id once and keeps it on later saves.
  if (order.supplierOtherOrder) order.supplierOtherOrder.id ||= company.nextId()
}

/** Also when only a part has been received. */
const hasArrived = ({ id }: ById, company: Company) =>
  stockEntries.where(company, { orderId: id }).length > 0

function view(order: Stored<Purchase>, company: Company) {
  const { items = [], ...names } = viewGoods(order, company)
  // Rows that other documents settled against this order; they are not stored on it.
  const others = rowsOfOthers(company, order.id)
  const settled = plus(order.payPrice, sum(others, settledBy))
  const isVoid = order.status === Status.void
  // With 1000 payable, 300 paid on the order and 200 settled elsewhere, 500 is settled and 500
  // open, which gives payStatus 2. An overpaid order goes below zero and counts as paid.
  const unpaidPrice = isVoid ? 0 : minus(order.payablePrice, settled)
  return {
    ...names,
    items: items.map((line) => ({ ...line, totalCount: undefined, totalPieces: undefined })),
    hasInStock: Number(hasArrived(order, company)),
    payPrice: settled,
    unpaidPrice,
    // 1 paid, 2 partly, 3 not at all. Nothing is owed on a void order.
    payStatus: isVoid ? 0 : unpaidPrice <= 0 ? 1 : settled > 0 ? 2 : 3,
    payableStatus: Number(order.status === Status.confirmed),
    // The copy of a void order must not take money that was paid apart from it.
    payables: [...(order.payables ?? []), ...(isVoid ? [] : others)].map((row) => ({
      ...row,
      receiveAmount: undefined,
      receiveTime: undefined,
      ...moneyNames(row, company),
    })),
  }
}

function postings(order: Stored<Purchase>): Posting[] {
  // Only stored rows are posted here, not those that view adds from other documents, which would
  // otherwise be counted twice.
  const { id, supplierId, payablePrice, payables = [], supplierOtherOrder: freight } = order
  const party = { side: 'supplier', partyId: supplierId } as const
  // The goods are charged to the supplier and the freight to the freight's own supplier. A row
  // paying 480 with a discount of 20 posts both amounts and settles the order by what settledBy
  // makes of them.
  return [
    { ...party, charged: payablePrice },
    ...(freight ? [{ ...party, partyId: freight.supplierId, charged: freight.totalPrice }] : []),
    ...payables.map((row) => ({
      ...party,
      paid: row.payAmount,
      discount: row.discount,
      settleId: row.settleId,
      accountId: row.accountId,
      settles: [{ id, amount: settledBy(row) }],
    })),
  ]
}

/** Makes the stock entry of everything that the order has received. */
function enterStock(order: Stored<Purchase>, session: Session, createTime = now()) {
  // Read inside the function because purchaseOrders is declared further down and does not exist
  // yet when the module starts loading.
  const { typeCode, title } = purchaseOrders.options
  const received = (order.items ?? []).filter((line) => Number(line.takeCount) > 0)
  // No entry is made without received goods. The effect lets this pass, while inStock refuses it.
  if (received.length === 0) return undefined
  // The entry is confirmed at once, and its orderId is what hasArrived and undo search for.
  const entry = stockEntries.enter(session, {
    status: Status.confirmed,
    createTime,
    enterTime: createTime.slice(0, 16),
    warehouseId: order.warehouseId,
    salesman: order.salesman,
    specColorModel: order.specColorModel,
    customerType: 2,
    customerId: order.supplierId,
    customerName: order.supplierName,
    orderId: order.id,
    orderNo: order.number,
    orderType: typeCode,
    orderTypeName: title,
    items: received.map(({ id: _id, totalCount, totalPieces, ...line }) => {
      const { cloth } = line
      // Cloth that is not a list, or an empty one, has no rolls to add up, and the line's total
      // count is used.
      const rolls = Array.isArray(cloth) && cloth.length > 0 ? cloth : undefined
      // A roll counts with its measured enterCount, or with count when that is missing or 0: rolls
      // of 30 measured as 28 and of 40 unmeasured give 68.
      const count = rolls ? sum(rolls, (roll) => roll.enterCount || roll.count) : totalCount
      // The copy is deep, so that later changes to the entry's rolls do not reach into the order.
      return { ...structuredClone(line), count, pieces: totalPieces }
    }),
  })
  order.hasInStock = 1
  return entry.id
}

const entersStock: Effect<Purchase> = {
  apply(order, session) {
    // What was received of a reopened order is still in stock.
    if (!Number(order.isInStock) || hasArrived(order, session.company)) return
    // The entry is dated like the last change of the order, or like its creation when it was never
    // changed, which keeps seeded entries in the past.
    enterStock(order, session, order.updateTime || order.createTime)
  },
  undo(order, session) {
    const own = stockEntries.where(session.company, { orderId: order.id })
    // Entries with a receipt stay in stock. They are also why a reopened order may find its goods
    // already there when it is confirmed again.
    for (const { id, receipt } of own) if (!receipt) stockEntries.remove(session, id)
    order.hasInStock = 0
  },
}

function inStock({ id }: ById, session: Session) {
  const order = purchaseOrders.get(session.company, id)
  // Goods may be entered by hand once, and for confirmed orders only; a partial receipt already
  // closes this way.
  if (order.status !== Status.confirmed || hasArrived(order, session.company))
    refuse('该单据不能转入库')
  // The nullish fallback catches the undefined that enterStock gives for an order without received
  // goods.
  const entryId = enterStock(order, session) ?? refuse('商品数量必须大于0')
  purchaseOrders.log(session, order, '转入库')
  return entryId
}

/** Changes a confirmed order in place. Its stock stays as it was booked. */
function updatePrices(body: Purchase, session: Session) {
  // Status and number are taken from the stored order and put after the body below, so the client
  // cannot change them here.
  const { id, status, number } = purchaseOrders.get(session.company, body.id)
  if (status !== Status.confirmed) refuse('只有已保存的单据才能临时修改')
  // The view mixes rows of other documents into payables. A body based on it passes through
  // withOwnMoney before it is stored, as in insertOrUpdate.
  const own = withOwnMoney(body, session)
  const order = purchaseOrders.update(session, { ...own, id, status, number })
  purchaseOrders.log(session, order, '临时修改')
  return purchaseOrders.view(session.company, order)
}

/** What any order that takes goods from a supplier and pays for them does. */
export const supplierOrderRules = { beforeSave: complete, view, postings }

export const purchaseOrders = new DocumentKind<Purchase>('purchaseOrders', {
  title: '采购单',
  prefix: 'CG',
  typeCode: 13,
  flowKey: 'purchaseOrder',
  date: 'enterTime',
  keyword: ['number', 'supplierName', 'salesmanName', 'productName', 'remark'],
  filters: {
    // The payStatus is not stored but comes from view, so this filter needs viewed orders.
    payStatusList: ({ payStatus }: Purchase & { payStatus?: number }, wanted: number[]) =>
      wanted.includes(Number(payStatus)),
  },
  defaults: { payType: 3, hasInStock: 0, isSalePurchase: 0, refundPrice: 0 },
  totals: {
    takeTotalSum: 'takeTotal',
    takePiecesSum: 'takePieces',
    payablePriceSum: 'payablePrice',
    takeCount: 'takeCount',
    takePieces: 'takePieces',
  },
  ...supplierOrderRules,
  effects: [entersStock],
})

/** `fixed` is what the edition's client never sends. */
const editionRoutes = (base: string, fixed: Purchase = {}) => ({
  ...purchaseOrders.routes({
    detail: `${base}/detail`,
    list: `${base}/list`,
    confirm: `${base}/confirm`,
    revoke: `${base}/revoke`,
    remove: `${base}/del`,
  }),
  // A body without a freight order takes the stored one away.
  [`POST ${base}/insertOrUpdate`]: (order: Purchase, session: Session) =>
    purchaseOrders.view(
      session.company,
      purchaseOrders.save(session, {
        supplierOtherOrder: undefined,
        ...withOwnMoney(order, session),
        ...fixed,
      }),
    ),
})

/** Electroplating orders are confirmed at this path too. */
function confirmAny({ id }: ById, session: Session) {
  // Looks the id up among the documents of different kinds and lets the kind found confirm and
  // show it.
  const { kind } = findDocument(session.company, id) ?? refuse('单据不存在')
  // Where an approval flow is set up, confirming directly would bypass it.
  if (kind.hasFlow(session.company)) refuse('请先提交审批')
  return kind.view(session.company, kind.confirm(session, id))
}

/**
 * Repeats the order's id as purchaseOrderId, beside the orderId that the lines already have.
 */
const listLines = (query: ListQuery, { company }: Session) =>
  page(
    purchaseOrders
      .lines(company, query)
      .map((line) => ({ ...line, purchaseOrderId: line.orderId })),
    query,
  )

/** The goods of younger orders are still awaited. In zd and xb they always come with the order. */
const DAYS_TO_ARRIVE = { textile: 14, zd: 0, xb: 0, bh: 2 }

/**
 * Builds the body of one order from its index and its age in days. The index varies the goods and
 * goes round the first three suppliers; the age decides the date and whether the goods have
 * arrived.
 */
export function seededPurchase({ company, user }: Session, index: number, age: number): Purchase {
  const { cloth, ...line } = seededLine(company, index)
  const totalPrice = times(line.totalCount, line.costPrice)
  const createTime = daysAgo(age, '10:20:00')
  // Pays half of the line, so an order of 800 has 400 open. Orders with an odd index receive it
  // and the others stay unpaid, which gives lists and complaints both cases.
  const payment = {
    payAmount: times(totalPrice, 0.5),
    payTime: createTime.slice(0, 16),
    settleId: settleAccounts.rows(company)[0]?.id,
    salesman: user.id,
  }
  // All rolls of a bought line are of its one dye lot.
  const vat = company.edition === 'textile' ? `C${31 + index}` : undefined
  // The rolls arrive exactly as long as ordered, since enterCount repeats count. Cloth that is no
  // list is passed on unchanged.
  const received = Array.isArray(cloth)
    ? cloth.map(({ count }) => ({ vat, count, enterCount: count }))
    : cloth
  const item = { ...line, vat, cloth: received, unitPrice: line.costPrice, totalPrice }
  return {
    status: Status.confirmed,
    createTime,
    supplierId: cycle(suppliers.rows(company).slice(0, 3), index).id,
    salesman: user.id,
    storeId: stores.rows(company)[0]?.id,
    warehouseId: line.warehouseId,
    isInStock: Number(age >= DAYS_TO_ARRIVE[company.edition]),
    items: [item],
    payables: index % 2 === 1 ? [payment] : [],
  }
}

/**
 * The order of the routes matters: the confirm path of zd is named after the spread that also
 * defines it, so confirmAny takes its place.
 */
export default defineArea({
  routes: {
    ...editionRoutes('/purchaseOrder'),
    // zd and xb have no "转入库": their goods always enter stock with the order.
    ...editionRoutes('/zdb/purchaseOrder', { isInStock: 1 }),
    ...editionRoutes('/grocery/purchaseOrder'),
    'POST /zdb/purchaseOrder/confirm': confirmAny,
    'POST /purchaseOrder/update': updatePrices,
    'POST /purchaseOrder/inStock': inStock,
    'POST /grocery/purchaseOrder/inStock': inStock,
    'POST /purchaseOrder/item/list': listLines,
    'POST /grocery/purchaseOrder/item/simpleList': listLines,
    ...purchaseOrders.routes({
      totals: '/purchaseOrder/TotalCount',
      lineTotals: ['/purchaseOrder/item/total', '/grocery/purchaseOrder/item/total'],
    }),
  },

  after: ['saleOrders'],
  seed(session) {
    // Runs from the oldest order to today's. In textile, with 14 days to arrive, the orders of 18
    // days and more are in stock and those of 12 and less are awaited; in bh only the last two
    // are.
    for (const [index, age] of [52, 44, 35, 27, 18, 12, 8, 3, 1, 0].entries()) {
      purchaseOrders.enter(session, seededPurchase(session, index, age))
    }
  },

  rights: [
    {
      module: 'purchaseModule',
      group: 'purchaseOrder',
      suffixed: true,
      name: '采购单',
      actions: ['list', 'add', 'edit', 'del', 'abolish', 'print', 'unitPrice', 'shortEdit'],
    },
  ],
  menus: [
    {
      module: 'purchaseModule',
      name: '采购开单',
      icon: 'cart-o',
      needs: 'purchaseOrder.add',
      order: 10,
      route: {
        textile: '/sub-purchase/pages/index',
        zd: '/sub-purchase/pages/zdindex',
        xb: '/sub-purchase/pages/xbindex',
        bh: '/sub-purchase/pages/bhindex',
      },
    },
  ],
})
