/** Lamination, face-layer and general processing orders and their receiving notes, in one store. */
import type { ProcessingArtItem, ProcessingOrder } from '@/api/types/processing'
import { Collection, defineArea, DocumentKind, groupBy, masterData, now } from '../core/index.ts'
import { page, paged, same, Status, sum } from '../core/index.ts'
import type { Company, ListQuery, Session, Stored } from '../core/index.ts'
import { seededOrders } from '../seeds/processing.ts'
import { completeProcessing, namesOf, viewProcessing } from '../trade/processing.ts'
import { deliveryTypes } from './dictionaries.ts'
import { customGroups } from './groups.ts'

/** `isFromTablet` 2 marks what began as a receiving note. */
type Order = ProcessingOrder & { isFromTablet?: number }

export const LAMINATION = 3
const CRAFT_GROUP = 14

const workshops = new Collection<{ name: string }>('workshops', { unique: masterData.unique })

/**
 * Finds the lines that belong to an art item by their num. A numList of 1 and 3 picks those two
 * lines, in the order of skuItems and not of the list. An art item without a numList matches
 * nothing.
 */
const linesOf = (order: Order, art: ProcessingArtItem) =>
  (order.skuItems ?? []).filter(({ num = '' }) => art.numList?.includes(num))

/**
 * A lamination order keeps its figures on its art items, the other kinds on their lines. A face
 * layer is not ordered on top of the base materials that it covers.
 */
function figuresOf({ byArtId, artItems = [], skuItems = [] }: Order) {
  // The stored kind decides where all figures below come from; same allows for a number that
  // arrives as text.
  const byArt = same(byArtId, LAMINATION)
  const rolled = byArt ? artItems : skuItems
  // The main line is the face layer. With a face of 100 over two bases of 100 each, the order
  // counts 200, not 300. The rolled-up figures below still include the main line.
  const ordered = skuItems.filter(({ isMain }) => !same(isMain, 1))
  const count = byArt
    ? sum(artItems, (art) => art.produceCount)
    : sum(ordered, (line) => line.totalCount)
  const pieces = byArt
    ? sum(artItems, (art) => art.producePieces)
    : sum(ordered, (line) => line.totalPieces)
  // Count and pieces are each returned under two names, so a page that reads either name shows the
  // same figure.
  return {
    skuTotalCount: count,
    skuTotalPieces: pieces,
    totalProduceCount: count,
    totalProducePieces: pieces,
    rollUpCount: sum<ProcessingArtItem>(rolled, (one) => one.rollUpCount),
    rollUpPieces: sum<ProcessingArtItem>(rolled, (one) => one.rollUpPieces),
  }
}

/**
 * Returns 1 for nothing to warn of, 2 once the warning time has passed and 3 once delivery is
 * overdue. A finished order is 1 however late it was.
 */
function warnStateOf({ processingStatus, deliveryTime = '', warningTime = '' }: Order) {
  if (same(processingStatus, 1)) return 1
  // The times are compared as text, which holds only while they share the sortable format of
  // now(). Overdue is tested first, since an overdue order has usually passed its warning time
  // too. Delivery tomorrow with a warning time of yesterday gives 2. A missing time is empty text,
  // which sorts before any other.
  return deliveryTime < now() ? 3 : warningTime < now() ? 2 : 1
}

function view(order: Stored<Order>, company: Company) {
  const { artItems = [], skuItems = [] } = order
  const mains = skuItems.filter(({ isMain }) => same(isMain, 1))
  // The computed figures are spread after the viewed order, so they replace totals of the same
  // name. Delivery types count from 1, hence the minus one; a missing or unknown type falls back
  // to the name kept on the order. Likewise artNames falls back to the product names when no art
  // item has a name.
  return {
    ...viewProcessing(order, company),
    ...figuresOf(order),
    deliveryTypeName: deliveryTypes[Number(order.deliveryType) - 1] ?? order.deliveryTypeName,
    workshopName: workshops.find(company, order.workshopId)?.name ?? '',
    artNames: namesOf(artItems, 'artwareName') || namesOf(skuItems, 'productName'),
    colorNames: namesOf(skuItems, 'colorName'),
    unitNames: namesOf(skuItems, 'unitName'),
    mainProductName: namesOf(mains, 'productName'),
    productNameMap: skuItems.map(({ productName, colorName, isMain }) => ({
      productName,
      colorName,
      isMain,
    })),
    pictureList: artItems[0]?.pictureList ?? [],
    warnState: warnStateOf(order),
  }
}

/**
 * Shared by the order list and by itemRows, so each filter has to work on a whole order as well as
 * on a row that stands for one art item. The kind is compared in ofKind instead, where a missing
 * kind counts as 0.
 */
const SEARCH = {
  date: 'orderTime',
  keyword: ['number', 'customerName', 'artNames'],
  filters: {
    // The filter says 0 for "in processing", which the orders keep as 2.
    processingStatus: (order: Order, asked: string) =>
      same(order.processingStatus, 1) === same(asked, 1),
    isFromTablet: (order: Order, asked: number) => same(order.isFromTablet, asked),
    // One matching art item is enough for an order. In itemRows each row holds just its own art
    // item, so there the same test judges that one alone.
    processType: ({ artItems = [] }: Order, asked: number) =>
      artItems.some((art) => same(art.processType, asked)),
    artwareName: ({ artItems = [] }: Order, text: string) =>
      artItems.some((art) => art.artwareName?.includes(text)),
    byArtId: false as const,
  },
}

export const processingOrders = new DocumentKind<Order>('processingOrders', {
  title: '加工单',
  prefix: 'JG',
  typeCode: 18,
  defaults: { processingStatus: 2, progressStatus: 0, artItems: [], skuItems: [] },
  beforeSave: completeProcessing,
  view,
  ...SEARCH,
})

/** A query that names no kind asks for the general orders. */
const ofKind = (company: Company, query: ListQuery) =>
  processingOrders
    .select(company, query)
    .filter(({ byArtId }) => Number(byArtId ?? 0) === Number(query.byArtId ?? 0))

/**
 * Lists art items instead of orders: an order with three of them gives three rows. Only the kind
 * is passed to ofKind, because the other conditions must be tested per row, after the orders have
 * been split up.
 */
function itemRows(query: ListQuery, { company }: Session) {
  const rows = ofKind(company, { byArtId: query.byArtId }).flatMap((order) =>
    (order.artItems ?? []).map((art) => {
      // The first matching line is taken as the cloth and the rest as its base materials, so the
      // result depends on the order of the lines in skuItems.
      const [cloth, ...bases] = linesOf(order, art)
      // The art item is spread over the order and wins wherever both have a field, the id
      // included. That is why orderId and customerRequire are set again from the order. The
      // figures are worked out for this art item alone: a lamination order with items of 300 and
      // 200 gives rows of 300 and 200, not 500 twice.
      return {
        ...order,
        ...art,
        ...figuresOf({ ...order, artItems: [art] }),
        producePieces: art.producePieces || 0,
        artItems: [art],
        items: bases,
        customerRequire: order.customerRequire,
        orderId: order.id,
        orderNo: order.number,
        customerProductName: cloth?.productName,
        mainProductName: cloth?.productName,
        productNameList: bases,
      }
    }),
  )
  return paged(rows, query, SEARCH)
}

/**
 * One row for each customer name, summed over that customer's orders.
 */
function summary(query: ListQuery, { company }: Session) {
  // Voided orders would inflate the totals, so they are left out unless the query asks for exactly
  // those.
  const counted = processingOrders
    .select(company, query)
    .filter(({ status }) => status !== Status.void || same(query.status, Status.void))
  const rows = groupBy(counted, (order) => order.customerName).map((orders) => {
    const arts = orders.flatMap(({ artItems = [] }) => artItems)
    const figures = orders.map(figuresOf)
    // The reducing and whole counts are numbers of art items, by processType 1 and 2; the totals
    // beside them are quantities.
    return {
      customerName: orders[0].customerName,
      reducingCount: arts.filter((art) => same(art.processType, 1)).length,
      wholeCount: arts.filter((art) => same(art.processType, 2)).length,
      totalCount: sum(figures, (one) => one.skuTotalCount),
      totalPieces: sum(figures, (one) => one.skuTotalPieces),
      rollUpCount: sum(figures, (one) => one.rollUpCount),
      rollUpPieces: sum(figures, (one) => one.rollUpPieces),
    }
  })
  // Paging comes after the grouping, so a page holds customers and no customer's figures are cut
  // in two.
  return page(rows, query)
}

/**
 * The mark is set after the draft is spread, so a note saved here stays a receiving note whatever
 * the page sent.
 */
const saveNote = (draft: Order, session: Session) =>
  processingOrders.view(
    session.company,
    processingOrders.save(session, { ...draft, isFromTablet: 2 }),
  )

/** Of a confirmed order only the rolled-up rolls can still change. */
function updateRollUps({ id, skuItems = [] }: Order, { company }: Session) {
  // Walks the stored lines and not the ones sent, so this route can neither add nor remove a line;
  // a sent line with an unknown id is ignored.
  for (const line of processingOrders.get(company, id).skuItems ?? []) {
    // A stored line that was not sent falls back to itself, and writing its own values back
    // changes nothing.
    const { rollUpCloth, rollUpCount, rollUpPieces } =
      skuItems.find((sent) => same(sent.id, line.id)) ?? line
    // Just these three fields are copied, which keeps quantities and prices of a confirmed order
    // as they were. A field left out of a sent line is overwritten with undefined.
    Object.assign(line, { rollUpCloth, rollUpCount, rollUpPieces })
  }
}

const ACTIONS = ['list', 'add', 'edit', 'del', 'print']

const rights = (group: string, name: string, actions: string[]) => ({
  module: 'processModule' as const,
  group,
  name,
  actions,
  editions: ['textile' as const],
})

// prettier-ignore
const MENUS = [
  ['贴合加工记录', 'coupon-o', '/sub-factory/process/processList-th', 'processOrder-th'],
  ['贴合单项记录', 'orders-o', '/sub-factory/process/processItemList-th', 'processOrder-th'],
  ['贴合收货记录', 'logistics', '/sub-factory/process/processList-jdth', 'processOrder-th'],
  ['贴合加工汇总', 'bar-chart-o', '/sub-factory/process/processSummarizing-th', 'processOrder-th'],
  ['面层加工记录', 'records-o', '/sub-factory/process/processList-pgc', 'processOrder-pgc'],
  ['面层收货记录', 'send-gift-o', '/sub-factory/process/processList-jdpg', 'processOrder-pgc'],
  ['来料加工记录', 'todo-list-o', '/sub-factory/process/processList-pub', 'processOrder-pub'],
  ['来料加工汇总', 'chart-trending-o', '/sub-factory/process/processSummarizing', 'processOrder-pub'],
] as const

export default defineArea({
  routes: {
    ...processingOrders.routes({
      save: '/yhc/productOrder/insertOrUpdate',
      detail: '/yhc/productOrder/detail',
      revoke: '/yhc/productOrder/revoke',
      remove: '/yhc/productOrder/del',
    }),
    ...workshops.routes({ list: '/yhc/workshop/list', all: '/yhc/workshop/simpleList' }),
    'POST /yhc/productOrder/insertOrUpdateSimp': saveNote,
    'POST /yhc/productOrder/info/update': updateRollUps,
    'POST /yhc/productOrder/list': (query: ListQuery, { company }) =>
      page(ofKind(company, query), query),
    'POST /yhc/productOrder/item/list': itemRows,
    'POST /yhc/productOrder/generalView': summary,
    'GET /companyOrderConfig/key/get': () => ({
      thConfig: { backingProductType: 3, formulasProductType: 4 },
    }),
  },

  after: ['partners', 'catalogue', 'groups'],
  // Runs after partners, catalogue and groups, whose data the seeded orders build on.
  seed(session) {
    if (session.company.edition !== 'textile') return
    // Both workshops are added, but only the first is kept, as the one given to the seeded orders.
    const [workshop] = ['一车间', '二车间'].map((name) => workshops.add(session, { name }))
    for (const name of ['热熔胶贴合', '水胶贴合'])
      customGroups.add(session, { name, type: CRAFT_GROUP })
    for (const order of seededOrders(session, workshop!.id)) processingOrders.enter(session, order)
  },

  rights: [
    rights('processOrder-th', '贴合加工单', [...ACTIONS, 'receiving']),
    rights('processOrder-pgc', '面层加工单', [...ACTIONS, 'receiving']),
    rights('processOrder-pub', '来料加工单', ACTIONS),
  ],
  menus: MENUS.map(([name, icon, path, group], index) => ({
    module: 'processModule',
    name,
    icon,
    order: 20 + index,
    route: { textile: path },
    needs: `${group}.list`,
  })),
})
