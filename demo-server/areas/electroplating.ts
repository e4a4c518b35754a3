/** Electroplating orders and returns: debts to the works, as to any supplier, but no stock. */
import { cycle, daysAgo, defineArea, DocumentKind, Status, times } from '../core/index.ts'
import type { Session } from '../core/index.ts'
import { seededLine } from '../seeds/lines.ts'
import { withOwnMoney } from '../trade/money.ts'
import { suppliers } from './partners.ts'
import { allSkus } from './products.ts'
import { supplierOrderRules, type Purchase } from './purchaseOrders.ts'
import { supplierRefundRules, type Refund } from './purchaseRefunds.ts'
import { stores } from './staff.ts'

const keyword = ['number', 'supplierName', 'salesmanName']

/**
 * The supplier order rules are spread first, so the settings below replace theirs and whatever is
 * not named here is inherited. A change to the purchase order rules therefore reaches this kind
 * too.
 */
const orders = new DocumentKind<Purchase>('electroplateOrders', {
  ...supplierOrderRules,
  title: '电镀单',
  prefix: 'DD',
  typeCode: 48,
  date: 'enterTime',
  keyword,
  defaults: { payType: 3 },
})

const refunds = new DocumentKind<Refund>('electroplateRefunds', {
  ...supplierRefundRules,
  title: '电镀退货单',
  prefix: 'DT',
  typeCode: 49,
  date: 'refundTime',
  keyword,
  defaults: { receiveType: 3, deliveryType: 1 },
})

/**
 * These are the paths that both kinds share. Refunds add `confirm` to them, and both
 * `insertOrUpdate` routes are written out by hand because they pass the body through
 * `withOwnMoney` before saving.
 */
const pathsAt = (base: string) => ({
  detail: `${base}/detail`,
  list: `${base}/list`,
  revoke: `${base}/revoke`,
  remove: `${base}/del`,
})

/**
 * `age` counts days back from today. `returned` is the remark of the matching return, and an entry
 * without it gets an order but no return.
 */
const seeded = [
  { age: 21, status: Status.confirmed, unitPrice: 0.18, returned: '镀层起泡' },
  { age: 13, status: Status.confirmed, unitPrice: 0.22 },
  { age: 6, status: Status.confirmed, unitPrice: 0.15, returned: '色泽不均' },
  { age: 2, status: Status.open, unitPrice: 0.2 },
]

function seed(session: Session) {
  const { company, user } = session
  // The rights and menus below are for the same edition, so other companies get no plating
  // documents.
  if (company.edition !== 'zd') return
  const supplierId = suppliers.where(company, { name: '清远精艺电镀厂' })[0]?.id
  const buckle = allSkus(company).findIndex(({ product }) => product.name === '合金插扣')

  for (const [index, { age, status, unitPrice, returned }] of seeded.entries()) {
    // The warehouse moves up to the header, and the line's own count is dropped because the
    // quantity is given below as `takeCount` or `refundCount`. `index % 2` alternates between the
    // buckle's first SKU and the one after it.
    const { totalCount: _, warehouseId, ...goods } = seededLine(company, buckle + (index % 2))
    const takeCount = cycle([2000, 1000, 3000, 1000], index)
    // Order and return lines share this shape, so the price and the `cloth` count follow from one
    // number: 2000 at 0.18 comes to 360, and a return of 200 to 36.
    const lineOf = (count: number) => ({
      ...goods,
      unitPrice,
      totalPrice: times(count, unitPrice),
      cloth: { unitId: goods.unitId, num: count },
    })
    const header = {
      supplierId,
      warehouseId,
      salesman: user.id,
      storeId: stores.rows(company)[0]?.id,
    }
    // The order is entered before its return, which needs `order.id` to point back to it.
    const order = orders.enter(session, {
      ...header,
      status,
      createTime: daysAgo(age, '09:40:00'),
      items: [{ ...lineOf(takeCount), takeCount }],
    })
    if (!returned) continue

    // The return comes two days after the order: an order 21 days old is returned 19 days ago, one
    // 6 days old 4 days ago.
    const createTime = daysAgo(age - 2, '15:30:00')
    // The status depends on how many returns exist already: the first finds none and is confirmed,
    // the second finds one and stays open. That leaves one of each to try.
    refunds.enter(session, {
      ...header,
      status: cycle([Status.confirmed, Status.open], refunds.rows(company).length),
      createTime,
      refundTime: createTime.slice(0, 16),
      remark: returned,
      purchaseOrderId: order.id,
      items: [{ ...lineOf(200), refundCount: 200 }],
    })
  }
}

const actions = ['list', 'add', 'edit', 'del', 'print']

/**
 * Both save routes answer with the view of the stored document, not with the body that was sent.
 * Refunds pass -1 to `withOwnMoney`, which orders leave out. Seeding waits for `purchaseRefunds`.
 */
export default defineArea({
  routes: {
    ...orders.routes(pathsAt('/zdb/electroplateOrder')),
    // A body without `showModel` takes the stored one away.
    'POST /zdb/electroplateOrder/insertOrUpdate': (order: Purchase, session) =>
      orders.view(
        session.company,
        orders.save(session, { showModel: undefined, ...withOwnMoney(order, session) }),
      ),
    ...refunds.routes({
      ...pathsAt('/zdb/electroplateRefund'),
      confirm: '/zdb/electroplateRefund/confirm',
    }),
    'POST /zdb/electroplateRefund/insertOrUpdate': (refund: Refund, session) =>
      refunds.view(session.company, refunds.save(session, withOwnMoney(refund, session, -1))),
  },

  after: ['purchaseRefunds'],
  seed,

  // prettier-ignore
  rights: [
    { module: 'electroplateModule', group: 'electroplateOrder', name: '电镀单', actions, editions: ['zd'] },
    { module: 'electroplateModule', group: 'electroplateRefund', name: '电镀退货单', actions, editions: ['zd'] },
  ],
  // prettier-ignore
  menus: [
    { module: 'electroplateModule', name: '电镀记录', icon: 'gem-o', needs: 'electroplateOrder.list', route: { zd: '/sub-electroplate/pages/electroplateList' } },
    { module: 'electroplateModule', name: '电镀退货记录', icon: 'revoke', needs: 'electroplateRefund.list', route: { zd: '/sub-electroplate/pages/electroplateReturnList' } },
  ],
})
