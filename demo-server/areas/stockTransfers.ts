/** Transfers. The rolls change their warehouse in one go, when the transfer is received. */
import type { TransferOrder, TransferRoute } from '@/api/transfer'
import type { ById } from '@/api/types/common'
import type { Id } from '@/common/values'
import { cycle, daysAgo, defineArea, DocumentKind, refuse, same } from '../core/index.ts'
import { Status, sum, type Company, type Session, type Stored } from '../core/index.ts'
import { seededLine } from '../seeds/lines.ts'
import { completeGoods, stockChanges, viewGoods } from '../trade/goods.ts'
import { bookStock, stockLots, unbookStock } from '../trade/stock.ts'
import { lineageOf, warehouses } from './warehouses.ts'

type Order = Stored<TransferOrder>

/**
 * The values double as indexes into progressNames. An order that is not confirmed has '' instead,
 * which Number turns into 0, the blank name.
 */
const Progress = { toPick: 1, toReceive: 2, transferred: 3 }
const progressNames = ['', '待配货', '待入库', '已调入']

/**
 * Number comes first so that a setting stored as the text '0' counts as off; Boolean alone would
 * take it as on.
 */
const isSimple = ({ config }: Company) => Boolean(Number(config.simpleTransferFlow))

/** A line's own warehouses, or else those of the header. */
const routeOf = (order: TransferOrder, line: TransferRoute) => (line.fromWarehouseId ? line : order)
const routesOf = (order: TransferOrder) => (order.items ?? []).map((line) => routeOf(order, line))

/**
 * Runs on each save and again when rolls are picked. It checks both warehouses of every line
 * before it changes anything on the order, then rebuilds the lines and works out the header's
 * total.
 */
function completeLines(order: TransferOrder, session: Session) {
  if (!order.items?.length) refuse('请添加商品')
  for (const { fromWarehouseId, toWarehouseId } of routesOf(order)) {
    const known = [fromWarehouseId, toWarehouseId].every((id) =>
      warehouses.find(session.company, id),
    )
    if (!known) refuse('请选择调出和调入仓库')
    if (same(fromWarehouseId, toWarehouseId)) refuse('调出仓库和调入仓库不能相同')
  }
  // Makes new line objects without the two fields that are not to be stored. As completeGoods then
  // works on these copies, the lines that were passed in stay untouched, which advance counts on
  // when a step is refused.
  order.items = order.items.map(({ vatList: _groups, showBase: _open, ...line }) => line)
  completeGoods(order, session)
  order.totalTransferCount = sum(order.items, (line) => line.transferCount)
}

/**
 * Books each picked roll out of its source warehouse and into the target one. All changes are
 * gathered first and booked in one call, so a line without rolls stops the transfer before any
 * stock has moved.
 */
function moveRolls(order: Order, session: Session) {
  const changes = (order.items ?? []).flatMap((line) => {
    if (!line.cloth?.length) refuse(`${line.productName} 未选择库存`)
    const { fromWarehouseId, toWarehouseId } = routeOf(order, line)
    const taken = { items: [{ ...line, warehouseId: fromWarehouseId }] }
    // Each change out gets a mirror image: 30 taken from a lot, num -30, comes back as 30 in the
    // target warehouse. The arrival drops the lotId, since that names the source lot, and takes
    // over that lot's unitPrice so the goods keep their cost.
    return stockChanges(taken, session.company, -1).flatMap((out) => {
      const { unitPrice } = stockLots.find(session.company, out.lotId) ?? {}
      return [
        out,
        { ...out, lotId: undefined, warehouseId: toWarehouseId, num: -out.num, unitPrice },
      ]
    })
  })
  // The status follows the booking, so an order whose booking fails does not count as transferred.
  bookStock(session, transfers.source(order), changes)
  order.orderStatus = Progress.transferred
}

function view(order: Order, company: Company) {
  // Lines may have different routes. The header names each warehouse once, in the order of the
  // lines.
  const names = (field: 'fromWarehouseName' | 'toWarehouseName') =>
    [...new Set(routesOf(order).map((route) => route[field]))].join('，')
  return {
    ...viewGoods(order, company),
    fromWarehouseName: names('fromWarehouseName'),
    toWarehouseName: names('toWarehouseName'),
    orderStatus$: progressNames[Number(order.orderStatus)] ?? '',
  }
}

/**
 * The type is written out because the effects refer to transfers inside its own initializer, where
 * TypeScript could not infer it.
 */
const transfers: DocumentKind<TransferOrder> = new DocumentKind<TransferOrder>('transfers', {
  title: '调拨单',
  prefix: 'DB',
  typeCode: 24,
  flowKey: 'transferOrder',
  date: 'transferTime',
  view,
  filters: {
    employeeId: (order, id) => same(order.creatorId, id),
    // Looks at the effective route of every line, so an order is found by a warehouse that only
    // one of its lines uses.
    warehouseId: (order, id) =>
      routesOf(order).some((route) =>
        [route.fromWarehouseId, route.toWarehouseIds?.[0]].some((own) => same(own, id)),
      ),
  },
  beforeSave(order, session) {
    // Progress starts with the confirmation; a saved draft has none.
    order.orderStatus = ''
    completeLines(order, session)
  },
  effects: [
    {
      // Confirming either moves the rolls at once, when the company uses the simple transfer and
      // has no approval flow, or puts the order in line for picking.
      apply(order, session) {
        // Under a flow, the simple transfer is completed by a save after its approval.
        if (isSimple(session.company) && !transfers.hasFlow(session.company))
          moveRolls(order, session)
        else order.orderStatus = Progress.toPick
      },
      undo(order, session) {
        // Takes back the bookings made under this order's id, whichever stage it had reached.
        unbookStock(session, order.id)
        order.orderStatus = ''
        // In the simple transfer the rolls are part of the draft, so they are kept. Otherwise they
        // were added by picking, and are cleared below so that picking starts afresh after the
        // next confirmation.
        if (isSimple(session.company)) return
        const unpicked = { totalCount: 0, totalPieces: 0 }
        const items = order.items?.map((line) => ({ ...line, ...unpicked, pieces: 0, cloth: [] }))
        Object.assign(order, unpicked, { items })
      },
    },
  ],
})

/** Takes a confirmed transfer a step on. A refused step leaves it as it was. */
function advance(session: Session, id: unknown, from: number, step: (order: Order) => void) {
  const order = transfers.get(session.company, id)
  if (!same(order.orderStatus, from)) refuse(`调拨单不是${progressNames[from]}状态`)
  // The step works on a shallow copy, and only its finished result is written back to the stored
  // order. A step must therefore replace items or lines rather than change them in place.
  const changed = { ...order }
  step(changed)
  return transfers.view(session.company, Object.assign(order, changed))
}

/**
 * Only the lines, the cutting flag and the remark come from the request; the header's warehouses
 * stay those of the stored order. The new lines are checked like those of a draft.
 */
function pickRolls(order: Order, picked: TransferOrder, session: Session) {
  const { items, isAutoCutStock, remark } = picked
  Object.assign(order, { items, isAutoCutStock, remark, orderStatus: Progress.toReceive })
  completeLines(order, session)
}

function save(draft: TransferOrder, session: Session) {
  const { company } = session
  // A confirmed order of a company with the simple transfer is picked and received by this one
  // save. Every other save takes the ordinary path of the document kind.
  const isApproved = transfers.find(company, draft.id)?.status === Status.confirmed
  if (!isApproved || !isSimple(company))
    return transfers.view(company, transfers.save(session, draft))
  // Both steps share one copy, so if moveRolls refuses, the picked lines are not kept either.
  return advance(session, draft.id, Progress.toPick, (order) => {
    pickRolls(order, draft, session)
    moveRolls(order, session)
  })
}

/** In days. */
const PICKED_AFTER = 3
/**
 * Counted from the order's creation, like PICKED_AFTER, and not from the picking.
 */
const RECEIVED_AFTER = 7

/**
 * Takes an example order as far as its age allows, through the same steps as a real one. The lines
 * carry no warehouse of their own, so the header's route holds for them.
 */
function seedTransfer(session: Session, index: number, age: number) {
  const { company, user } = session
  const [from, to] = [0, 1].map((at) => cycle(warehouses.rows(company), at))
  // The rolls and their length are held back from the draft and handed over at picking; until then
  // the line shows only the wanted transferCount.
  const { warehouseId: _own, cloth, totalCount, ...goods } = seededLine(company, index + 3, false)
  const createTime = daysAgo(age, '10:20:00')
  const order = transfers.enter(session, {
    status: age === 0 ? Status.open : Status.confirmed,
    createTime,
    transferTime: createTime.slice(0, 16),
    salesman: user.id,
    isAutoCutStock: 1,
    fromWarehouseId: from?.id,
    fromWarehouseName: from?.name,
    toWarehouseId: to?.id,
    toWarehouseIds: to && lineageOf(to).filter(Boolean),
    toWarehouseName: to?.name,
    items: [{ ...goods, transferCount: totalCount, totalCount: 0, totalPieces: 0, cloth: [] }],
  })
  // Of the ages 5, 2, 0 and 15, those of 5 and 15 days go on to picking, provided the seeded line
  // has rolls. Only the one of 15 days is also received.
  if (age < PICKED_AFTER || !Array.isArray(cloth)) return
  const items = order.items?.map((line) => ({
    ...line,
    cloth,
    totalCount,
    totalPieces: cloth.length,
  }))
  pickRolls(order, { ...order, items }, session)
  if (age >= RECEIVED_AFTER) moveRolls(order, session)
}

export default defineArea({
  routes: {
    ...transfers.routes({ list: '/transferOrder/list', detail: '/transferOrder/detail' }),
    'POST /transferOrder/insertOrUpdate': save,
    'POST /transferOrder/confirm': ({ ids }: { ids: Id[] }, session) => {
      // With an approval flow, a transfer may not be confirmed directly, as that would pass the
      // approval by.
      if (transfers.hasFlow(session.company)) refuse('请先提交审批')
      for (const id of ids) transfers.confirm(session, id)
    },
    'POST /transferOrder/revoke': ({ id }: ById, session) =>
      transfers.get(session.company, id).status === Status.confirmed
        ? transfers.view(session.company, transfers.revoke(session, id))
        : transfers.remove(session, id),
    'POST /transferOrder/distribution': (body: TransferOrder, session) =>
      advance(session, body.id, Progress.toPick, (order) => pickRolls(order, body, session)),
    'POST /transferOrder/transfer': ({ id }: ById, session) =>
      advance(session, id, Progress.toReceive, (order) => moveRolls(order, session)),
  },

  after: ['stockDocuments'],
  seed(session) {
    if (session.company.edition !== 'textile') return
    // The age of 0 gives an open order; the others are entered as confirmed.
    for (const [index, age] of [5, 2, 0, 15].entries()) seedTransfer(session, index, age)
  },

  menus: [
    {
      module: 'stockModule',
      name: '调拨记录',
      icon: 'guide-o',
      order: 30,
      route: { textile: '/sub-stockenter/pages/transferOrderList' },
    },
  ],
})
