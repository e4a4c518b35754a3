/** Pre-purchases of all four editions, and their conversion into purchase orders. */
import dayjs from 'dayjs'
import type { PurchaseConversionState, RemarkChange } from '@/api/purchasePreOrder'
import type { PreOrderIds } from '@/api/salePreOrder'
import type { ById } from '@/api/types/common'
import {
  cycle,
  daysAgo,
  defineArea,
  isId,
  minus,
  refuse,
  same,
  Status,
  times,
} from '../core/index.ts'
import type { Company, Session } from '../core/index.ts'
import { seededLine } from '../seeds/lines.ts'
import { saveBooking, type Part } from '../trade/lineConversions.ts'
import {
  purchasePreOrders as bookings,
  toPurchaseOrders,
  type Booking,
} from '../trade/prePurchases.ts'
import { accountItems, settleAccounts } from './accounts.ts'
import { suppliers } from './partners.ts'
import { stores } from './staff.ts'

function save(draft: Booking, session: Session) {
  // A supplier who was only typed in is accepted by name; the draft is refused only when both the
  // id and the name are missing.
  if (!isId(draft.supplierId) && !draft.supplierName) refuse('请选择供应商')
  return saveBooking(bookings, draft, session)
}

/**
 * Lists the lines of the given bookings whatever their status, with the booking's id in id and the
 * line's own in itemId. A booking without items contributes nothing.
 */
const convertibleLines = ({ ids }: Pick<PreOrderIds, 'ids'>, { company }: Session) =>
  ids.flatMap((id) =>
    (bookings.view(company, bookings.get(company, id)).items ?? []).map((line) => ({
      ...line,
      id,
      itemId: line.id ?? '',
      alreadyCount: line.alreadyPurchaseOrderCount,
    })),
  )

/**
 * Orders the remainder of every line of one booking. A line of 400 of which 120 has been ordered
 * is passed on with a count of 280, and one that is fully ordered with 0.
 */
function toPurchaseOrder({ id }: ById, session: Session) {
  const rest = convertibleLines({ ids: [id] }, session).map(
    ({ itemId, totalCount, alreadyCount }) => ({
      orderId: id,
      itemId,
      count: minus(totalCount, alreadyCount),
    }),
  )
  toPurchaseOrders(session, rest)
}

/**
 * Turns a seeded line into one for a booking: warehouse and batch are left out, and the cost price
 * serves as the unit price because this is a purchase. At a cost of 12.5, a textile line of 400
 * comes to 5000.
 */
function bookedLine(company: Company, index: number) {
  // The cloth is taken out separately because it is put back only when it is a single object; a
  // list becomes undefined.
  const { cloth, warehouseId: _warehouse, batch: _batch, ...line } = seededLine(company, index)
  // Textile lines get fixed figures that replace the seeded ones. For the other editions this is
  // the line itself, so spreading it a second time changes nothing.
  const counted = company.edition === 'textile' ? { totalCount: 400, totalPieces: 8 } : line
  return {
    ...line,
    ...counted,
    cloth: Array.isArray(cloth) ? undefined : cloth,
    unitPrice: line.costPrice,
    totalPrice: times(counted.totalCount, line.costPrice),
  }
}

/**
 * Needs the pre-orders seeded first, since it starts by giving a supplier to the bookings that
 * their conversion left without one. The suppliers, stores, staff and accounts that it reads must
 * exist as well; where it takes the first of a list, an empty list leaves the field undefined.
 */
function seed(session: Session) {
  const { company, user } = session
  const [account] = settleAccounts.rows(company)
  // Void can't be picked out here because it is a reserved word, so the list below spells out
  // Status.void.
  const { confirmed, open } = Status

  // Those that sales pre-orders were turned into have been given a supplier since.
  for (const made of bookings.rows(company)) made.supplierId ||= suppliers.rows(company)[0]?.id

  // Five bookings, so that the list shows confirmed, void and open ones side by side.
  for (const [index, status] of [confirmed, Status.void, confirmed, open, confirmed].entries()) {
    // The steps of five days put the bookings 20, 15, 10, 5 and 0 days back, oldest first.
    const createTime = daysAgo(20 - index * 5, '09:40:00')
    // Built on every round but used only for the open booking, the fourth. The payment time keeps
    // the first 16 characters of the creation time, which drops the seconds.
    const deposit = {
      accountCode: 9008,
      accountId: accountItems.where(company, { code: 9008 })[0]?.id,
      accountName: '订金',
      settleId: account?.id,
      settleName: account?.name,
      salesman: user.id,
      salesmanName: user.name,
      payAmount: 200,
      payTime: createTime.slice(0, 16),
    }
    // Delivery falls 15 days after creation, so the first booking was due five days ago and the
    // last is due in 15 days. Neighbouring bookings share a seeded line, because each takes its
    // own index and the next one.
    bookings.enter(session, {
      status,
      createTime,
      deliveryTime: dayjs(createTime).add(15, 'day').format('YYYY-MM-DD 18:00'),
      supplierId: cycle(suppliers.rows(company).slice(0, 3), index).id,
      salesman: user.id,
      storeId: stores.rows(company)[0]?.id,
      items: [bookedLine(company, index), bookedLine(company, index + 1)],
      pays: status === open ? [deposit] : [],
    })
  }
}

export default defineArea({
  routes: {
    ...bookings.routes({
      list: '/purchasePreOrder/list',
      detail: ['/purchasePreOrder/detail', '/grocery/purchasePreOrder/detail'],
      revoke: '/purchasePreOrder/revoke',
      remove: '/purchasePreOrder/del',
    }),
    'POST /purchasePreOrder/insertOrUpdate': save,
    'POST /purchasePreOrder/approvalContent': convertibleLines,
    'POST /purchasePreOrder/toPurchaseOrder': toPurchaseOrder,
    'POST /purchasePreOrder/toPurchaseOrderInBatches': ({ items }: { items: Part[] }, session) =>
      toPurchaseOrders(session, items),
    'POST /purchasePreOrder/updateRemark': ({ id, remark, requirements }: RemarkChange, session) =>
      bookings.mark(session, id, { remark, orderRequirements: requirements }, '修改备注'),
    'POST /purchasePreOrder/forceCompletion': ({ id }: ById, session) =>
      bookings.mark(session, id, { cleared: true }, '清除在订量'),
    'POST /purchasePreOrder/updateBatchStatus': (body: PurchaseConversionState, session) => {
      // State 3 closes the booking and any other state reopens it; the same flag picks the wording
      // of the log, so the two can't disagree.
      const closed = same(body.convertPurchaseOrderStatus, 3)
      const action = closed ? '完成转单' : '撤销完成转单'
      bookings.mark(session, body.purchasePreOrderId, { closed }, action)
    },
  },

  after: ['preOrders', 'purchaseOrders'],
  seed,

  rights: [
    {
      module: 'purchaseModule',
      group: 'purchasePreOrder',
      suffixed: true,
      name: '采购订货单',
      actions: ['list', 'add', 'edit', 'del', 'abolish', 'print'],
    },
  ],
  menus: [
    {
      module: 'purchaseModule',
      name: '采购订货',
      icon: 'todo-list-o',
      needs: 'purchasePreOrder.list',
      order: 35,
      route: {
        textile: '/sub-order/pages-purchase/prePurchaseList',
        zd: '/sub-order/pages-purchase/zdPrePurchaseList',
        xb: '/sub-order/pages-purchase/xbPrePurchaseList',
        bh: '/sub-order/pages-purchase/bhPrePurchaseList',
      },
    },
  ],
})
