/** Outsourced dyeing and processing: material goes out to a works and comes back against a fee. */
import type { ClothRoll, OrderItem } from '@/api/types/document'
import type { OutsourcedOrder } from '@/api/types/outsourcing'
import type { Id } from '@/common/values'
import {
  daysAgo,
  defineArea,
  DocumentKind,
  isId,
  paged,
  plus,
  refuse,
  same,
} from '../core/index.ts'
import {
  Status,
  sum,
  times,
  type Company,
  type ListQuery,
  type Session,
  type Stored,
} from '../core/index.ts'
import { completeGoods, stockChanges, viewGoods } from '../trade/goods.ts'
import { procedures } from '../trade/production.ts'
import { booksStock } from '../trade/stock.ts'
import { suppliers } from './partners.ts'
import { allSkus } from './products.ts'
import { employees } from './staff.ts'
import { stockOuts } from './stockDocuments.ts'
import { warehouses } from './warehouses.ts'

type Order = Stored<OutsourcedOrder>
type Lines = OrderItem[] | null | undefined

/**
 * The goods helpers work on a document with `items`, while an order has two lists of lines. This
 * wraps one of them, and turns a missing list into an empty one.
 */
const goods = (lines: Lines) => ({ items: lines ?? [] })
/**
 * Names each product once, in the order of first appearance; without lines the result is an empty
 * string.
 */
const namesOf = (lines: Lines) => [...new Set(lines?.map((line) => line.productName))].join('，')

/**
 * The lines are read back from the wrapper, so the caller must store the returned list and not
 * rely on the one it passed in.
 */
function completeLines(lines: Lines, session: Session) {
  const document = goods(lines)
  completeGoods(document, session)
  return document.items
}

/** A supplier that was only typed joins the list. */
const supplierIdOf = (session: Session, id: Id | undefined, name: string | undefined) =>
  isId(id) || !name ? id : suppliers.ensure(session, { name }).id

/**
 * Runs before each save of either kind and fills in the order in place. Something must go out, but
 * the list of what came back may be empty, as it is while the works still has the material.
 */
function complete(order: Order, session: Session) {
  const { company } = session
  if (!order.outExitList?.length) refuse('请添加出库商品')
  order.outExitList = completeLines(order.outExitList, session)
  order.outEntryList = completeLines(order.outEntryList, session)
  order.factoryId = supplierIdOf(session, order.factoryId, order.factoryName)
  // The process has an id of its own, given at the first save and kept afterwards. The id and
  // number are written after the spread, so they win over whatever the client sent in
  // `outProcess`.
  order.outProcessId ||= company.nextId()
  order.outProcess = { ...order.outProcess, id: order.outProcessId, number: order.number }

  // Freight is optional and may be owed to a supplier other than the works. Its number is the
  // order's with the two-letter prefix replaced, so RS or WJ at the start becomes YF. Id and
  // number are kept once they are set.
  const freight = order.supplierOtherOrder
  if (!freight) return
  freight.id ||= company.nextId()
  freight.number ||= `YF${order.number?.slice(2)}`
  freight.supplierId = supplierIdOf(session, freight.supplierId, freight.supplierName)
}

/**
 * Names are looked up when the order is read, so a renamed supplier or employee shows at once.
 * `pricingType` counts from 1, hence the shift by one; an unset type gives no label.
 */
const view = (order: Order, company: Company) => ({
  factoryName: suppliers.find(company, order.factoryId)?.name ?? '',
  followedName: employees.find(company, order.followedId)?.name,
  pricingType$: ['按投胚数量', '按收货数量', '按收货净布'][Number(order.pricingType) - 1],
  outExitList: viewGoods(goods(order.outExitList), company).items,
  outEntryList: viewGoods(goods(order.outEntryList), company).items,
  entryProductNames: namesOf(order.outEntryList),
})

/** Without automatic deduction the stock is left to be booked by hand. */
function changesOf(order: Order, company: Company) {
  if (!same(order.isAutoCutStock, 1)) return []
  // A linked stock out has already taken the material from stock, so issuing the same lines here
  // would deduct them twice. What came back is still booked.
  const issued = isId(order.stockOutflowId) ? [] : order.outExitList
  // The net cost is for a unit of what is booked, whatever length the works has told.
  const received = order.outEntryList?.map((line) => ({
    ...line,
    unitPrice: line.jingUnitPrice,
    cloth: line.cloth?.map((roll) => ({ ...roll, count: roll.enterCount || roll.count })),
  }))
  // The sign gives the direction: -1 for what leaves the stock, 1 for what enters it.
  return [...stockChanges(goods(issued), company, -1), ...stockChanges(goods(received), company, 1)]
}

/**
 * Dyeing and processing behave alike and differ just in these four arguments. The kinds are built
 * while the module loads, before the line that defines `revokeOutStock` is reached. That works
 * because it is a function declaration; as a `const` arrow it would fail at load.
 */
const kindOf = (name: string, title: string, prefix: string, typeCode: number) =>
  new DocumentKind<OutsourcedOrder>(name, {
    title,
    prefix,
    typeCode,
    date: 'processTime',
    beforeSave: complete,
    beforeRemove: revokeOutStock,
    // The print page reads a document's `items`.
    view: (order, company) => ({ ...view(order, company), items: order.outExitList }),
    effects: [booksStock(changesOf)],
    // The works is credited with its fee, and the carrier, if there is freight, gets a posting of
    // its own. An order with nothing received yet has no fee to charge.
    postings: ({ factoryId, entrySumTotalPrice, supplierOtherOrder: freight }) => [
      { side: 'supplier', partyId: factoryId, charged: entrySumTotalPrice },
      ...(freight
        ? [{ side: 'supplier', partyId: freight.supplierId, charged: freight.totalPrice } as const]
        : []),
    ],
  })

const dyeingOrders = kindOf('dyeingOrders', '染色单', 'RS', 11)
const outProcessingOrders = kindOf('outProcessingOrders', '加工单', 'WJ', 19)

/**
 * Any type other than 3, including a missing one, counts as dyeing. The kind is worked out from
 * the order's type each time, so the type has to agree with the kind under which the order is
 * stored.
 */
const kindFor = (type: unknown) => (same(type, 3) ? outProcessingOrders : dyeingOrders)

/** The orders of both kinds, as the client sees them. */
const outsourcedOrders = (company: Company) =>
  [dyeingOrders, outProcessingOrders].flatMap((kind) => kind.select(company))

/**
 * Looks through both kinds, since the client sends an id without saying which kind it belongs to.
 * The order returned is the view with its names filled in; to change the stored one, fetch it with
 * `kind.get`.
 */
function find(company: Company, field: 'id' | 'outProcessId', id: Id) {
  const order =
    outsourcedOrders(company).find((one) => same(one[field], id)) ?? refuse('数据不存在或已被删除')
  return { order, kind: kindFor(order.outProcess?.type) }
}

/**
 * Also runs before an order is removed, so its stock out goes with it. The lookup comes first
 * because there may be no stock out, or it may be gone already. Setting the link to 0 lets the
 * order be booked out again.
 */
function revokeOutStock(order: Order, session: Session) {
  if (stockOuts.find(session.company, order.stockOutflowId))
    stockOuts.remove(session, order.stockOutflowId)
  order.stockOutflowId = 0
}

/** An order tells in the stock's unit what it takes of a roll, and a stock out in its line's. */
const inLineUnit = (roll: ClothRoll): ClothRoll => ({
  ...roll,
  outCount: roll.outCount && Number(roll.outCount) / Number(roll.coefficient || 1),
})

/**
 * Enters a confirmed stock out with the order's lines and links it to the order. The document
 * takes the warehouse of the first line. Line ids are blanked so that the order's ids are not
 * reused. Rolls are converted to the line's unit: 60 taken with a coefficient of 3 becomes 20.
 */
function bookOut(order: Order, session: Session) {
  const lines = order.outExitList ?? []
  const out = stockOuts.enter(session, {
    status: Status.confirmed,
    outflowTime: order.processTime,
    warehouseId: lines[0]?.warehouseId,
    salesman: order.followedId,
    orderNo: order.number,
    items: lines.map((line) => ({
      ...line,
      id: '',
      count: line.totalCount,
      pieces: line.totalPieces,
      cloth: line.cloth?.map(inLineUnit),
    })),
  })
  // Set only after the entry succeeded, so a refused stock out leaves no link behind.
  order.stockOutflowId = out.id
}

/**
 * The order is saved first, because the stock out needs its number and the lines as completed by
 * that save. The stock out may then be refused, for which the order has to be taken back if it is
 * new.
 */
function save(draft: OutsourcedOrder, session: Session) {
  const kind = kindFor(draft.outProcess?.type)
  // A draft without freight passes an explicit undefined instead of lacking the key. A freight in
  // the draft wins, as it is spread later.
  const order = kind.save(session, { supplierOtherOrder: undefined, ...draft })
  // Due only while the order is open, asks for a stock out and has none yet, so saving the same
  // order again does not issue the material twice.
  const isDue =
    order.status === Status.open && same(order.isOutStock, 1) && !isId(order.stockOutflowId)
  try {
    if (isDue) bookOut(order, session)
  } catch (refusal) {
    // Tests the draft's id, since the saved order has one in any case. An order that existed
    // before stays; only one created by this very call is removed, so that the user can correct
    // the draft and send it again without leaving a duplicate.
    if (!isId(draft.id)) kind.remove(session, order.id)
    throw refusal
  }
  return kind.view(session.company, order)
}

/**
 * The row goes by the id of the process and not of the order, which is why the delete route
 * searches by `outProcessId`. Batches are collected from the rolls sent out, and vats from the
 * rolls that came back.
 */
function processRow(order: Order) {
  const received = order.outEntryList ?? []
  const issued = order.outExitList ?? []
  return {
    ...order,
    id: order.outProcessId,
    orderNo: order.number,
    outProductNames: namesOf(issued),
    embryoCountValue: sum(received, (line) => line.embryoCountValue),
    // The list shows this as what has come back, whatever quantity the fee is charged on.
    embryoCount: sum(received, (line) => line.totalCount),
    totalPrice: order.entrySumTotalPrice,
    exitProductId: issued.map((line) => line.productId),
    exitProductName: issued.map((line) => line.productName),
    entryProductId: ['', ...received.map((line) => line.productId)],
    entryProductName: ['', ...received.map((line) => line.productName)],
    batch: ['', ...issued.flatMap((line) => line.cloth ?? []).map((roll) => roll.batch)],
    vat: ['', ...received.flatMap((line) => line.cloth ?? []).map((roll) => roll.vat)],
  }
}

/**
 * Shared by both lists. `factoryName` is filled in by the view, so the rows searched must be
 * viewed orders and not stored ones.
 */
const SEARCH = {
  date: 'processTime',
  keyword: ['number', 'factoryName'],
  orderBy: [{ field: 'createTime', rule: 2 }],
}

/**
 * Type 2 takes the products at positions 2, 4 and 6, and type 3 those at 3, 5 and 7, so the two
 * kinds do not share any. The assertion holds only while at least eight are seeded.
 */
function seedOrder(session: Session, type: 2 | 3, index: number, age: number) {
  const { company, user } = session
  const { product, sku } = allSkus(company)[index * 2 + type]!
  const shared = {
    productId: product.id,
    skuId: sku.id,
    picture: sku.picture,
    warehouseId: warehouses.rows(company)[0]?.id,
    totalPieces: 2,
  }
  // The fee is charged on what was sent: 200 × 2.5 = 500. Ten units are lost, each at cost plus
  // fee: 10.5 × 10 = 105.
  const [costPrice, fee, issued, received] = [8, 2.5, 200, 190]
  const fees = times(issued, fee)
  const lossCost = times(costPrice + fee, issued - received)
  // The first order of each type is still at the works, so it stays open and has no receipt.
  const isFinished = index > 0
  // The rolls of 96 and 94 make up the 190 received, and a loss of 10 in 200 is the 5 percent. The
  // net price spreads fee and material over what came back: (500 + 1600) / 190, about 11.05.
  // `totalPrice` is 190 × 2.5 = 475, while the sum charged stays 500.
  const receipt = {
    ...shared,
    cloth: [96, 94].map((count) => ({ vat: `D${age}`, count, enterCount: count })),
    totalCount: received,
    totalEnterCount: received,
    jingWeight: received,
    embryoCountValue: issued,
    embryoCount: issued,
    unitPrice: fee,
    totalPrice: times(received, fee),
    sumTotalPrice: fees,
    loss: 5,
    lossCost,
    totalAddLoss: lossCost,
    jingUnitPrice: times(plus(fees, costPrice * issued), 1 / received),
    outExitNumbers: ['J1'],
  }
  // Both stock switches are 0, so seeding moves no stock, but a confirmed order still charges its
  // fee of 500 to the works. Goods are due seven days after the start and arrive after six; for
  // the order that is three days old the due date lies four days ahead.
  kindFor(type).enter(session, {
    status: isFinished ? Status.confirmed : Status.open,
    createTime: daysAgo(age),
    processTime: daysAgo(age),
    deliveryTime: daysAgo(age - 7),
    entryTime: isFinished ? daysAgo(age - 6) : undefined,
    outProcess: { type, processType: 1, currProcedureIndex: 0, saleOrderId: 0 },
    factoryId: suppliers.rows(company)[type]?.id,
    followedId: user.id,
    deliveryType: 1,
    pricingType: 1,
    isAutoCutStock: 0,
    isOutStock: 0,
    outExitList: [
      {
        ...shared,
        number: 'J1',
        cloth: [102, 98].map((count) => ({ vat: '', count })),
        totalCount: issued,
        unitPrice: costPrice,
        totalPrice: 0,
        ...(type === 2 ? { entryProductColor: sku.colorName } : { productTech: '磨毛定型' }),
      },
    ],
    outEntryList: isFinished ? [receipt] : [],
    exitTotalCount: issued,
    exitTotalPieces: 2,
    ...(isFinished && {
      entryTotalCount: received,
      entryTotalPieces: 2,
      entryTotalPrice: receipt.totalPrice,
      entrySumTotalPrice: fees,
    }),
  })
}

const actions = ['list', 'edit', 'del', 'print']

/**
 * `updateStatus` reads just the id and withdraws the order, whatever status the client sends
 * along.
 */
export default defineArea({
  routes: {
    'POST /outProcedure/insertOrUpdate': save,
    'POST /outProcedure/getById': ({ id }: { id: Id }, { company }) =>
      find(company, 'id', id).order,
    'POST /outProcedure/getByOutProcessId': ({ outProcessId }: { outProcessId: Id }, { company }) =>
      find(company, 'outProcessId', outProcessId).order,
    'POST /outProcedure/updateStatus': ({ id }: { id: Id }, session) =>
      void find(session.company, 'id', id).kind.revoke(session, id),
    'POST /outProcedure/revokeOutStock': ({ id }: { id: Id }, session) => {
      const { kind } = find(session.company, 'id', id)
      // Fetches the stored order, as clearing the link on the view from `find` would not be kept.
      const order = kind.get(session.company, id)
      revokeOutStock(order, session)
      kind.log(session, order, '撤销出库')
    },
    'POST /outProcess/delete': ({ id }: { id: Id }, session) => {
      // The client sends the id of the process here, while `remove` needs the order's own.
      const { kind, order } = find(session.company, 'outProcessId', id)
      kind.remove(session, order.id)
    },
    'POST /outProcess/getDyeProductList': (query: ListQuery, { company }) =>
      paged(kindFor(query.type).select(company).map(processRow), query, SEARCH),
    'POST /outProcedure/getList': (query: ListQuery, { company }) =>
      paged(outsourcedOrders(company), query, SEARCH),
  },

  after: ['stockDocuments', 'workReports'],
  // Other editions have no outsourcing, so they get neither the two procedures nor the orders.
  seed(session) {
    if (session.company.edition !== 'textile') return
    for (const [number, name] of Object.entries({ STAIN: '染色', FLEECE: '委外加工' })) {
      const procedure = {
        name,
        number,
        code: number,
        cost: 0,
        pricingType: 1,
        pricingType$: '按投胚数量',
      }
      procedures.add(session, procedure)
    }
    // Each type gets orders that are 3, 12 and 26 days old. The youngest must come first, since
    // `seedOrder` leaves the one at index 0 unfinished.
    for (const type of [2, 3] as const) {
      for (const [index, age] of [3, 12, 26].entries()) seedOrder(session, type, index, age)
    }
  },

  rights: [
    {
      module: 'processModule',
      group: 'outProcessOrder2',
      name: '染色单',
      actions,
      editions: ['textile'],
    },
    {
      module: 'processModule',
      group: 'outProcessOrder3',
      name: '委外加工单',
      actions,
      editions: ['textile'],
    },
  ],
  menus: [
    {
      module: 'processModule',
      name: '染色记录',
      icon: 'brush-o',
      order: 10,
      route: { textile: '/sub-factory/process/outProcessList2' },
      needs: 'outProcessOrder2.list',
    },
    {
      module: 'processModule',
      name: '加工记录',
      icon: 'cluster-o',
      order: 11,
      route: { textile: '/sub-factory/process/outProcessList3' },
      needs: 'outProcessOrder3.list',
    },
  ],
})
