/** Purchase returns: they lower the debt to the supplier, and their goods leave by a stock out. */
import type { ById } from '@/api/types/common'
import type { PurchaseReturn } from '@/api/types/purchase-return'
import { cycle, daysAgo, defineArea, DocumentKind, minus, refuse } from '../core/index.ts'
import { findDocument, Status, sum } from '../core/index.ts'
import type { Company, Posting, Session, Stored } from '../core/index.ts'
import { completeGoods, viewGoods, type GoodsLine } from '../trade/goods.ts'
import { amountDue, withOwnMoney } from '../trade/money.ts'
import { movesGoods, notesReturn, viewRefundMoney } from '../trade/returns.ts'
import { pickingNotes } from './pickingNotes.ts'
import { purchaseOrders } from './purchaseOrders.ts'

export type Refund = PurchaseReturn<GoodsLine>

/**
 * Values of `materialStatus`, which double as positions in `pickingNames`. A new return starts at
 * 0, whose name is empty, and `startDistribution` refuses it because it accepts `toMake` alone.
 */
const Picking = { toMake: 1, waiting: 2 }
const pickingNames = ['', '待生成配货', '待配货']
const PICKING_SOURCE = 14

/**
 * Runs as `beforeSave` and overwrites the derived fields, so what a client sends for the refund
 * totals, `refundPrice`, `payType` or the order number does not last.
 */
function complete(refund: Stored<Refund>, session: Session) {
  const { company } = session
  // A cell of a grid brings an empty `totalCount`.
  refund.items = refund.items?.map(({ totalCount: _, ...line }) => line)
  // Has to come before the next lines: they copy the count, the pieces and the price as these
  // stand once the goods are completed.
  completeGoods(refund, session)
  refund.refundTotal = refund.totalCount
  refund.refundPieces = refund.totalPieces
  refund.refundablePrice = amountDue(refund, refund.totalPrice, company)
  refund.refundPrice = sum(refund.payables ?? [], (row) => row.payAmount)
  refund.payType = refund.receiveType
  // A return whose purchase order cannot be found gets an empty number instead of failing.
  refund.purchaseOrderNo = findDocument(company, refund.purchaseOrderId)?.document.number ?? ''
  // Only rows without an id get a new one, so a payment row keeps its id when the return is saved
  // again.
  for (const row of refund.payables ?? []) row.id ||= company.nextId()
}

/**
 * The money fields follow the spread of `viewGoods` and replace fields of the same name there. A
 * `materialStatus` that is missing gives no label, since `Number(undefined)` is no position in the
 * list.
 */
function view(refund: Stored<Refund>, company: Company) {
  const { refundPrice, rows: payables } = viewRefundMoney(refund, refund.payables, company)
  return {
    ...viewGoods(refund, company),
    refundPrice,
    payables,
    materialStatus$: pickingNames[Number(refund.materialStatus)],
  }
}

/**
 * Both the charge and the payments are negative, because a return turns the usual direction round.
 * With a refundable price of 500 and one payable row of 200, the first posting charges -500 and
 * the second pays -200 and settles -200 of this same return. What stays open is -500 - (-200) =
 * -300, still to come from the supplier.
 */
function postings({ id, supplierId, refundablePrice, payables = [] }: Stored<Refund>): Posting[] {
  const party = { side: 'supplier', partyId: supplierId } as const
  return [
    { ...party, charged: minus(0, refundablePrice) },
    ...payables.map((row) => ({
      ...party,
      paid: minus(0, row.payAmount),
      settleId: row.settleId,
      accountId: row.accountId,
      settles: [{ id, amount: minus(0, row.payAmount) }],
    })),
  ]
}

const stock = movesGoods<Refund>({
  direction: 'out',
  // A function rather than the value, because `purchaseRefunds` is declared further down and
  // itself uses `stock`; reading it here at once would throw. The written return type keeps type
  // inference from running in a circle.
  kind: (): DocumentKind<Refund> => purchaseRefunds,
  // Either flag is enough. `Number` lets a flag arrive as text, and a missing one becomes NaN,
  // which counts as not set.
  automatic: (refund) => Number(refund.isAutoCutStock) || Number(refund.isOutStock),
})

const noted = notesReturn<Refund>(({ purchaseOrderId }, company) =>
  purchaseOrders.find(company, purchaseOrderId),
)

/** What any return to a supplier does. */
export const supplierRefundRules = { beforeSave: complete, view, postings }

/**
 * The fields named in `totals` are ones that `complete` has written before the save, so they
 * follow the lines and not the client's own figures.
 */
const purchaseRefunds = new DocumentKind<Refund>('purchaseRefunds', {
  title: '采购退货单',
  prefix: 'CT',
  typeCode: 16,
  flowKey: 'purchaseRefundOrder',
  date: 'refundTime',
  keyword: ['number', 'supplierName'],
  defaults: { receiveType: 3, hasOutStock: 0, materialStatus: 0 },
  totals: {
    grandRefundTotal: 'refundTotal',
    totalRefundPieces: 'refundPieces',
    totalRefundablePrice: 'refundablePrice',
  },
  ...supplierRefundRules,
  effects: [stock.effect, noted],
})

/**
 * Turns a return into a picking note. Changes in `body` are saved only while the return is open;
 * otherwise they are ignored and the note is made from what is stored.
 */
function startDistribution(body: Refund, session: Session) {
  const { company } = session
  // Both values are read before the save, so the check and the choice to save rest on the stored
  // return and not on what `body` claims.
  const { status, materialStatus } = purchaseRefunds.get(company, body.id)
  if (materialStatus !== Picking.toMake) refuse('该单据不能生成配货')
  if (status === Status.open) purchaseRefunds.save(session, withOwnMoney(body, session, -1))

  // Fetched again because the save may have just changed the return: the note needs the lines and
  // the number as they stand afterwards.
  const refund = purchaseRefunds.get(company, body.id)
  pickingNotes.enter(session, {
    sourceType: PICKING_SOURCE,
    sourceId: refund.id,
    sourceNo: refund.number,
    customerName: view(refund, company).supplierName,
    salesman: refund.salesman,
    items: refund.items?.map((line) => ({
      skuId: line.skuId,
      unitId: line.unitId,
      unitPrice: line.unitPrice,
      picture: line.picture,
      attachId: line.attachId,
      warehouseId: refund.warehouseId,
      placeCount: line.refundCount,
      placePieces: line.refundPieces,
    })),
  })
  // Set last, so a failure while entering the note does not mark the return as waiting. From here
  // on a second start is refused.
  refund.materialStatus = Picking.waiting
}

/**
 * Takes back the notes whose source is this return and sets it to `toMake`, so `startDistribution`
 * accepts it again. Changes that the start had saved to the return itself remain.
 */
function revokeDistribution({ id }: ById, session: Session) {
  const refund = purchaseRefunds.get(session.company, id)
  for (const note of pickingNotes.where(session.company, { sourceId: id })) {
    pickingNotes.remove(session, note.id)
  }
  refund.materialStatus = Picking.toMake
}

/** `fixed` is what the edition's client never sends. */
const editionRoutes = (base: string, fixed: Refund = {}) => ({
  ...purchaseRefunds.routes({
    list: `${base}/list`,
    detail: `${base}/detail`,
    confirm: `${base}/confirm`,
    revoke: `${base}/revoke`,
    remove: `${base}/del`,
  }),
  // `fixed` is spread last and therefore beats the client's value. Under the zdb base `isOutStock`
  // is thus 1 on each save, which makes `automatic` above true.
  [`POST ${base}/insertOrUpdate`]: (refund: Refund, session: Session) =>
    purchaseRefunds.view(
      session.company,
      purchaseRefunds.save(session, { ...withOwnMoney(refund, session, -1), ...fixed }),
    ),
})

/**
 * `order` is a position among the confirmed purchase orders, not an id. `picked` marks the return
 * that can be sent to picking in the textile edition.
 */
const seeded = [
  { order: 1, age: 30, status: Status.confirmed, remark: '色差超标' },
  { order: 3, age: 6, status: Status.confirmed, remark: '到货破损' },
  { order: 4, age: 4, status: Status.void, remark: '重复开单' },
  { order: 6, age: 2, status: Status.open, remark: '规格不符' },
  { order: 7, age: 1, status: Status.open, remark: '供应商多发', picked: true },
]

export default defineArea({
  routes: {
    ...editionRoutes('/purchaseRefund'),
    // zd and xb have no "转出库": their goods always leave stock with the return.
    ...editionRoutes('/zdb/purchaseRefund', { isOutStock: 1 }),
    ...editionRoutes('/grocery/purchaseRefund'),
    'POST /purchaseRefund/outStock': stock.route,
    'POST /grocery/purchaseRefund/outStock': stock.route,
    'POST /purchaseRefund/startDistribution': startDistribution,
    'POST /purchaseRefund/revokeDistribution': revokeDistribution,
    ...purchaseRefunds.routes({ totals: '/purchaseRefund/TotalCount' }),
  },

  after: ['receipts'],
  // Comes after the receipts, so `seedMoney` there chooses its debts before these returns have
  // lowered any.
  seed(session) {
    const { company } = session
    for (const { order: index, age, status, remark, picked } of seeded) {
      const order = cycle(purchaseOrders.confirmed(company), index)
      // The line's id stays with the order, and its counts are taken out to become `refundCount`
      // and `refundPieces`. The rest is cloned below, so completing the return cannot alter the
      // order's own line.
      const { id: _, totalCount, totalPieces, ...line } = cycle(order.items ?? [], 0)
      const { supplierId, salesman, storeId, warehouseId } = order
      const createTime = daysAgo(age, '14:10:00')
      purchaseRefunds.enter(session, {
        status,
        remark,
        createTime,
        refundTime: createTime.slice(0, 16),
        supplierId,
        salesman,
        storeId,
        warehouseId,
        purchaseOrderId: order.id,
        isOutStock: Number(status === Status.confirmed),
        materialStatus: picked && company.edition === 'textile' ? Picking.toMake : 0,
        items: [{ ...structuredClone(line), refundCount: totalCount, refundPieces: totalPieces }],
      })
    }
  },

  rights: [
    {
      module: 'purchaseModule',
      group: 'purchaseRefund',
      suffixed: true,
      name: '采购退货单',
      actions: ['list', 'add', 'edit', 'del', 'abolish', 'print'],
    },
  ],
  menus: [
    {
      module: 'purchaseModule',
      name: '采购退货记录',
      icon: 'refund-o',
      needs: 'purchaseRefund.list',
      order: 40,
      route: {
        textile: '/sub-order/pages-purchase/purchaseRefundList',
        zd: '/sub-order/pages-purchase/zdPurchaseRefundList',
        xb: '/sub-order/pages-purchase/xbPurchaseRefundList',
        bh: '/sub-order/pages-purchase/bhPurchaseRefundList',
      },
    },
  ],
})
