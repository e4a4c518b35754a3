/** Sales pre-orders of all four editions, and their conversion into other documents. */
import type { ConversionState, LineReference, PreOrderIds, Removal } from '@/api/salePreOrder'
import type { ById } from '@/api/types/common'
import type { Id, Numeric } from '@/common/values'
import { defineArea, minus, refuse, same, Status, type Session } from '../core/index.ts'
import { seedPreOrders } from '../seeds/preOrders.ts'
import { saveBooking } from '../trade/lineConversions.ts'
import { convert, preOrders, voidConverted, type PreOrder } from '../trade/preOrders.ts'
import { saleOrders } from './saleOrders.ts'

/** A copy arrives with the marks of its original. */
const UNTOUCHED = { closedToSale: false, closedToPurchase: false, cleared: false }

/**
 * The spread order matters: UNTOUCHED comes last, so all three marks are false in what reaches
 * saveBooking, whatever the draft carried. With the two swapped, a draft copied from a closed
 * order would be passed on as closed.
 */
const save = (draft: PreOrder, session: Session) =>
  saveBooking(preOrders, { ...draft, ...UNTOUCHED }, session)

/**
 * Status and approveStatus are taken out of the draft before anything else, so values sent by the
 * page never reach the update. This path also bypasses save, and with it the reset of the marks.
 */
function tempUpdate(
  { status: _status, approveStatus: _state, ...draft }: PreOrder,
  session: Session,
) {
  const { company } = session
  // The test reads the stored status, because the one that was sent has been dropped. It has to
  // come before the update, or an unconfirmed order would already be changed when the refusal is
  // raised.
  if (preOrders.get(company, draft.id).status !== Status.confirmed)
    refuse('只有已保存的单据才能临时修改')
  const order = preOrders.update(session, draft)
  preOrders.log(session, order, '临时修改')
  return preOrders.view(company, order)
}

/**
 * Flattens several orders into one list of lines. The order's id takes the place of the line's
 * own, which moves to itemId, so the two can't be confused later. Orders that are not confirmed
 * drop out silently: of a confirmed order with two lines and an open one with three, two lines
 * remain.
 */
const convertibleLines = ({ ids }: PreOrderIds, { company }: Session) =>
  ids
    .map((id) => preOrders.view(company, preOrders.get(company, id)))
    .filter(({ status }) => status === Status.confirmed)
    .flatMap(({ id, items = [] }) =>
      items.map((line) => ({
        ...line,
        id,
        itemId: line.id,
        alreadyCount: line.alreadySaleOrderCount,
      })),
    )

/**
 * Converts whatever is left of one whole order. A line of 400 with 150 already converted goes on
 * as 250. An order that is not confirmed yields no lines, so convert receives an empty list.
 */
function toSaleOrder({ id }: ById, session: Session) {
  const lines = convertibleLines({ companyId: '', ids: [id] }, session).map((line) => ({
    orderId: id,
    itemId: line.itemId ?? '',
    count: minus(line.totalCount, line.alreadyCount),
  }))
  convert(session, 'sale', lines)
}

function updateBatchStatus(body: ConversionState, session: Session) {
  const order = preOrders.get(session.company, body.salePreorderId)
  const state = body.convertSaleOrderStatus ?? body.convertPurchasePreorderStatus
  // State 3 closes the order to that kind of conversion and any other state reopens it. The flag
  // is written straight onto the record that get returned, with no save afterwards, so this
  // depends on get handing out the stored object.
  order[body.convertSaleOrderStatus ? 'closedToSale' : 'closedToPurchase'] = same(state, 3)
  preOrders.log(session, order, same(state, 3) ? '完成转单' : '撤销完成转单')
}

function lastSalePrice(
  { customerId, productId }: Record<'customerId' | 'productId', Id>,
  { company }: Session,
) {
  // Only the first row is used, so which sale counts as the last one rests on the order in which
  // lines returns them.
  const [last] = saleOrders.lines(company, { customerId, productId, status: Status.confirmed })
  // Null tells a product never sold to this customer apart from one sold at price 0.
  return last ? { salePrice: last.unitPrice } : null
}

export default defineArea({
  routes: {
    ...preOrders.routes({
      list: '/salePreOrder/list',
      detail: ['/salePreOrder/detail', '/grocery/salePreOrder/detail'],
    }),
    'POST /salePreOrder/insertOrUpdate': save,
    'POST /zdb/product/getSalePrice': lastSalePrice,
    'POST /salePreOrder/tempUpdate': tempUpdate,
    'POST /salePreOrder/revoke': ({ id, status, delConverted }: Removal, session) => {
      // Only an explicit void status voids the order; any other value, or none, takes it back to
      // open.
      preOrders.revoke(session, id, same(status, Status.void) ? Status.void : Status.open)
      if (delConverted) voidConverted(session, id)
    },
    'POST /salePreOrder/del': ({ id, delConverted }: Removal, session) => {
      // The converted documents are dealt with while the pre-order itself still exists.
      if (delConverted) voidConverted(session, id)
      preOrders.remove(session, id)
    },
    'POST /salePreOrder/forceCompletion': ({ id }: ById, session) =>
      preOrders.mark(session, id, { cleared: true }, '清除在订量'),
    'POST /salePreOrder/updateBatchStatus': updateBatchStatus,
    'POST /salePreOrder/approvalContent': convertibleLines,
    'POST /salePreOrder/approvalContent4SaleOrder': convertibleLines,
    'POST /salePreOrder/toSaleOrder': toSaleOrder,
    'POST /salePreOrder/toSaleOrderInBatches': (
      { items }: { items: (LineReference & { count: Numeric })[] },
      session,
    ) => convert(session, 'sale', items),
    'POST /salePreOrder/toPurchasePreOrderInBatches': (
      { purchaseItems }: { purchaseItems: (LineReference & { purchaseCount: Numeric })[] },
      session,
    ) => {
      // The page sends purchaseCount, while convert is given its quantity as count, as in the
      // sales batch route.
      const lines = purchaseItems.map((line) => ({ ...line, count: line.purchaseCount }))
      convert(session, 'purchase', lines)
    },
  },

  after: ['saleOrders'],
  seed: seedPreOrders,

  rights: [
    {
      module: 'saleModule',
      group: 'salePreOrder',
      suffixed: true,
      name: '销售订货单',
      // prettier-ignore
      actions: [
        'list', 'add', 'edit', 'edit2', 'del', 'abolish', 'print', 'unitPrice', 'temporaryEdit',
        'toPurchasePreorder',
      ],
    },
  ],
  menus: [
    {
      module: 'saleModule',
      name: '销售订货',
      icon: 'cart-o',
      needs: 'salePreOrder.list',
      order: 25,
      route: {
        textile: '/sub-order/pages/preOrderList',
        zd: '/sub-order/pages/zdPreOrderList',
        xb: '/sub-order/pages/xbPreOrderList',
        bh: '/sub-order/pages/bhPreOrderList',
      },
    },
  ],
})
