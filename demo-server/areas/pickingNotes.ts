/** Picking notes: their lines are picked, the note is shipped, and it becomes a sales order. */
import type { LinePick, PickingLine, PickingNote } from '@/api/saleDistribution'
import type { ById } from '@/api/types/common'
import type { Id } from '@/common/values'
import {
  cycle,
  daysAgo,
  defineArea,
  DocumentKind,
  findDocument,
  now,
  paged,
} from '../core/index.ts'
import { plus, refuse, same, Status } from '../core/index.ts'
import type { Company, ListQuery, Session, Stored } from '../core/index.ts'
import { seededLine } from '../seeds/lines.ts'
import { completeGoods, viewGoods } from '../trade/goods.ts'
import { customers } from './partners.ts'
import { saleOrders } from './saleOrders.ts'
import { employees, stores } from './staff.ts'
import { warehouses } from './warehouses.ts'

/**
 * The state of a note, worked out by `stateOf` and used as the position in `stateNames`. The
 * numbers don't follow the course of the work: `picking` is 4 but comes before `ready`.
 */
const State = { toPick: 0, held: 1, ready: 2, shipped: 3, picking: 4 }
/**
 * The state of a line, stored on it and used as the position in `lineStateNames`. Here the order
 * does matter: the code tests for below `picked` or at least `picked`, so a new state has to fit
 * into that sequence.
 */
const LineState = { toPick: 1, partly: 2, picked: 3, shipped: 5 }

const stateNames = ['待配货', '待发货', '可发货', '已发货', '配货中']
const lineStateNames = ['', '待配货', '部分配货', '已配货', '部分发货', '已发货']
const sourceNames: Record<string, string> = {
  1: '手动单',
  37: '销售报单',
  34: '外发工序单',
  14: '采购退货单',
}

/**
 * Nothing stores this state, so it can't disagree with the lines. Shipping is tested first and
 * outweighs the lines. Lines in states 3 and 1 give `picking`; 3 and 3 give `ready`, or `held`
 * once `noticeSend` is set. A note without lines counts as `toPick`, as `every` holds for an empty
 * list. A line without a state would pass as picked, because NaN fails both comparisons, so
 * `complete` fills it in.
 */
function stateOf({ items = [], saleTime, noticeSend }: PickingNote) {
  const states = items.map((line) => Number(line.distributionState))
  if (saleTime) return State.shipped
  if (states.every((state) => state === LineState.toPick)) return State.toPick
  if (states.some((state) => state < LineState.picked)) return State.picking
  return noticeSend ? State.held : State.ready
}

/** The client never works out a picking line's amount. */
function complete(note: Stored<PickingNote>, session: Session) {
  note.orderTime ||= note.createTime?.slice(0, 16)
  note.sourceType ||= 1
  // Each line is replaced by a new object, so a reference to a line taken earlier no longer
  // belongs to the note afterwards.
  note.items = note.items?.map((line) => ({
    ...line,
    saleDistributionId: note.id,
    totalPrice: undefined,
    distributionState: line.distributionState || LineState.toPick,
  }))
  // This has to come last, as it works on the rebuilt lines with their `totalPrice` cleared.
  completeGoods(note, session)
}

/** Rolls are seldom just as long as ordered: whoever confirms the note says that these are all. */
function finishPicking({ items = [] }: PickingNote) {
  for (const line of items) {
    // A line with nothing picked keeps its state, so the note as a whole still shows as being
    // picked. Lines already picked or shipped are never set back.
    const isPicked = Number(line.totalCount) > 0
    if (isPicked && Number(line.distributionState) < LineState.picked)
      line.distributionState = LineState.picked
  }
}

/**
 * A sales order that can no longer be found is given as '0', in line with `toSaleOrder`, which
 * then allows another one.
 */
function view(note: Stored<PickingNote>, company: Company) {
  const goods = viewGoods(note, company)
  const state = stateOf(note)
  return {
    ...goods,
    state,
    state$: stateNames[state],
    sourceType$: sourceNames[String(note.sourceType)],
    deliveryType$: goods.deliveryTypeName,
    senderName: employees.find(company, note.senderId)?.name,
    saleOrderId: saleOrders.find(company, note.saleOrderId)?.id ?? '0',
    receivablePrice: note.totalPrice,
    unreceivePrice: note.totalPrice,
    items: (goods.items as PickingLine[] | undefined)?.map((line) => ({
      ...line,
      clothTypeName: '大货',
      distributionState$: lineStateNames[Number(line.distributionState)],
    })),
  }
}

/**
 * The effect's `undo` does nothing, so lines that `finishPicking` marked as picked stay that way.
 */
export const pickingNotes = new DocumentKind<PickingNote>('pickingNotes', {
  title: '配货单',
  prefix: 'PH',
  typeCode: 38,
  keyword: ['number', 'customerName'],
  date: 'orderTime',
  filters: {
    // One line from the warehouse is enough for the whole note to match.
    warehouseId: ({ items = [] }, id) => items.some((line) => same(line.warehouseId, id)),
    saleStartTime: ({ saleTime = '' }, start) => saleTime >= `${start}`,
    // Times are compared as strings, and an empty one sorts before everything. A note not yet
    // shipped therefore fails any start by itself but would pass any end, hence the extra test.
    // The print times follow the same rule.
    saleEndTime: ({ saleTime = '' }, end) => saleTime !== '' && saleTime <= `${end}`,
    printStartTime: ({ printTime = '' }, start) => printTime >= `${start}`,
    printEndTime: ({ printTime = '' }, end) => printTime !== '' && printTime <= `${end}`,
    sourceNo: (note, number) => same(note.sourceNo, number),
  },
  beforeSave: complete,
  view,
  effects: [{ apply: finishPicking, undo() {} }],
})

/**
 * The client sends only the id of a line, so all notes are searched. The note is returned too,
 * because a changed line alters its totals and state.
 */
function findLine(company: Company, id: Id) {
  for (const note of pickingNotes.rows(company)) {
    const line = note.items?.find((item) => same(item.id, id))
    if (line) return { note, line }
  }
  return refuse('配货单项不存在')
}

/** A note whose lines are all picked confirms itself. */
function pickLine(
  { id, cloth, totalCount, totalPieces, distributionDone }: LinePick,
  session: Session,
) {
  const { note, line } = findLine(session.company, id)
  // This refuses shipped lines as well, since 5 is above 3.
  if (Number(line.distributionState) >= LineState.picked) refuse('该单项已配货')
  // Of 100 ordered, 80 leaves the line partly picked unless `distributionDone` is set, while 100
  // completes it. A line without `placeCount` has 0 to reach, so it is done at once.
  const isDone = distributionDone || totalCount >= Number(line.placeCount || 0)
  const distributionState = isDone ? LineState.picked : LineState.partly
  // The line must be changed before `complete` runs, which copies the lines: a later change would
  // reach only the old object.
  Object.assign(line, { cloth, totalCount, totalPieces, distributionState })
  complete(note, session)
  // This line has just left `toPick`, so any state but `picking` means that every line is picked.
  // The status test keeps a confirmed note from being confirmed again.
  if (note.status === Status.open && stateOf(note) !== State.picking)
    pickingNotes.confirm(session, note.id)
}

function ship({ id, attachId, picture }: ById & PickingNote, { company }: Session) {
  const note = pickingNotes.get(company, id)
  // Besides notes still being picked, this turns away those on hold through `noticeSend` and those
  // already shipped.
  if (stateOf(note) !== State.ready) refuse('该配货单不能发货')
  // `saleTime` is what makes `stateOf` report the note as shipped; the line states are brought
  // into step below.
  Object.assign(note, { attachId, picture, saleTime: now() })
  for (const line of note.items ?? []) line.distributionState = LineState.shipped
}

function toSaleOrder({ id }: ById, session: Session) {
  const note = pickingNotes.get(session.company, id)
  // The order itself is looked up, not just its id, so a note can be turned again once its sales
  // order is gone.
  if (saleOrders.find(session.company, note.saleOrderId)) refuse('该配货单已转销售单')
  const { customerId, customerName, salesman, remark, deliveryType, items = [] } = note
  // The note's `businessId` goes before its `salesman`. Lines are copied without their ids, so
  // that the order's lines don't share those of the note.
  const order = saleOrders.enter(session, {
    customerId,
    customerName,
    salesman: note.businessId || salesman,
    storeId: stores.rows(session.company)[0]?.id,
    receiveType: 3,
    remark,
    deliveryType,
    saleTime: now().slice(0, 16),
    items: items.map((line) => ({ ...line, id: undefined })),
  })
  // The link is stored only after the order has been entered, so a refused order leaves the note
  // free to be turned again.
  note.saleOrderId = order.id
  return saleOrders.view(session.company, order)
}

/** A line as it comes from an order: only a quantity, or roll by roll. */
function orderedLine(company: Company, index: number, rest: PickingLine = {}): PickingLine {
  // The ordered quantities are taken from the seeded line before `rest` is applied. A line of 50
  // entered with `totalCount: 0` thus still has a `placeCount` of 50.
  const line = seededLine(company, index, false) as PickingLine
  return { ...line, placeCount: line.totalCount, placePieces: line.totalPieces, ...rest }
}

const PAGES = '/sub-stockenter/pages'

const menu = (name: string, icon: string, page: string, order: number) =>
  ({
    module: 'stockModule',
    name,
    icon,
    order,
    route: { textile: `${PAGES}/${page}` },
    needs: 'saleDistribution.list',
  }) as const

/**
 * In the list of lines, `warehouseId` is held back from the query for notes, whose filter would
 * let through every line of a matching note. It is applied to the lines themselves afterwards.
 * `followedId` is searched as the note's `businessId`.
 */
export default defineArea({
  routes: {
    ...pickingNotes.routes({
      detail: '/saleDistribution/detail',
      list: '/saleDistribution/list',
      save: '/saleDistribution/insertOrUpdate',
      revoke: '/saleDistribution/revoke',
      remove: '/saleDistribution/del',
    }),
    'POST /saleDistribution/toSaleOrder': toSaleOrder,
    'POST /saleDistribution/state4Sent': ship,
    'POST /saleDistribution/batchUpdatePrintNum': ({ ids }: { ids: Id[] }, { company }) => {
      // All notes are looked up before the first is changed, so an id that fails the lookup leaves
      // every print count as it was.
      for (const note of ids.map((id) => pickingNotes.get(company, id))) {
        Object.assign(note, { printNum: plus(note.printNum, 1), printTime: now() })
      }
    },
    'POST /saleDeclaration/updateNoticeSend': (
      { id, noticeSend }: ById & PickingNote,
      { company },
    ) => {
      // Any kind of document can carry this flag. On a picking note with all lines picked, it
      // switches between `held` and `ready`.
      Object.assign(findDocument(company, id)?.document ?? refuse('单据不存在'), { noticeSend })
    },
    'POST /saleDistributionItem/getList': (
      { warehouseId, followedId, ...query }: ListQuery,
      { company },
    ) =>
      paged(pickingNotes.lines(company, { ...query, businessId: followedId }), {
        warehouseId,
        pageNo: query.pageNo,
        pageSize: query.pageSize,
      }),
    'POST /saleDistributionItem/getDetail': ({ id }: ById, { company }) =>
      view(findLine(company, id).note, company).items?.find((line) => same(line.id, id)),
    'POST /saleDistributionItem/distribution': pickLine,
  },

  after: ['saleOrders'],
  // The five notes are chosen to show different stages, and `stateOf` derives each from the lines,
  // `noticeSend` and `saleTime` given here.
  seed(session) {
    const { company } = session
    if (company.edition !== 'textile') return
    const picker = cycle(employees.rows(company), 2).id

    // The given note is spread last, so it can replace any default, as the second one does with
    // its open status.
    function enter(index: number, note: PickingNote) {
      const customer = cycle(customers.rows(company), index)
      pickingNotes.enter(session, {
        status: Status.confirmed,
        createTime: daysAgo(index + 1),
        customerId: customer.id,
        warehouseId: warehouses.rows(company)[0]?.id,
        salesman: picker,
        senderId: picker,
        businessId: employees.rows(company)[0]?.id,
        businessName: session.user.name,
        receiverName: customer.contactName,
        deliveryType: 1,
        deliveryTime: daysAgo(index).slice(0, 16),
        ...note,
      })
    }

    const picked = { distributionState: LineState.picked }
    const unpicked = { cloth: [], totalCount: 0, totalPieces: 0 }
    // All lines are picked and nothing holds the note back, so it is ready to ship.
    enter(0, {
      remark: '下午三点前备好',
      items: [0, 2].map((index) => orderedLine(company, index, picked)),
    })
    // This is the open note to try picking on: nothing of its first line's `placeCount` has been
    // picked yet.
    enter(1, {
      status: Status.open,
      items: [orderedLine(company, 0, unpicked), orderedLine(company, 4)],
    })
    // Picked like the first note, but `noticeSend` keeps it on hold.
    enter(2, { noticeSend: true, items: [orderedLine(company, 1, picked)] })
    // Both the time and the line state are set, just as `ship` leaves them.
    enter(3, {
      saleTime: daysAgo(2),
      items: [orderedLine(company, 3, { distributionState: LineState.shipped })],
    })
    enter(4, { items: [orderedLine(company, 5, picked)] })
  },

  rights: [
    {
      module: 'stockModule',
      group: 'saleDistribution',
      name: '配货单',
      editions: ['textile'],
      actions: ['list', 'add', 'edit', 'del', 'print', 'revoke', 'turn'],
    },
  ],
  // A page takes its title from the first entry whose route contains its own.
  menus: [
    menu('配货记录', 'orders-o', 'saleDistributionList', 40),
    menu('配货单', 'edit', 'sub/saleDistributionDetail', 41),
    menu('扫码配货', 'scan', 'saleDistributionList2', 42),
    menu('配货明细', 'description-o', 'distributionItemList', 43),
    menu('发货列表', 'logistics', 'shipmentsList', 44),
  ],
})
