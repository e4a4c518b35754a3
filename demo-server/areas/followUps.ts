/** Order items that are followed through the company's follow items, and their follow records. */
import dayjs from 'dayjs'
import type { FollowItem, FollowKey, FollowProgress, FollowRecord } from '@/api/types/follow'
import type { Id } from '@/common/values'
import { Collection, cycle, daysAgo, defineArea, isBlank, NEWEST_FIRST } from '../core/index.ts'
import { page, same, today } from '../core/index.ts'
import type { Company, ListQuery, Session, Stored } from '../core/index.ts'
import { customers, suppliers } from './partners.ts'
import { allSkus } from './products.ts'
import { employees } from './staff.ts'

/**
 * Tells which set of follow items and records something belongs to. Quality records use follow
 * item id 0 instead of an item of their own.
 */
const OrderType = { development: 0, production: 1, quality: 2 }
/**
 * The index is the stored `followStatus`, and `statistics` unpacks its counts in this order, so
 * the entries must not be rearranged.
 */
const STATES = ['未开始', '进行中', '已完成', '异常']

type OrderItem = FollowProgress & { developerId: Id }

const followItems = new Collection<FollowItem & { orderType: number }>('followItems')

const records = new Collection<FollowRecord>('followRecords', {
  orderBy: NEWEST_FIRST,
  // Computed when a record is read, not stored. The people copied in are kept by id and named
  // here, so a changed name shows up in old records; someone no longer found has no name.
  view: (record, company) => ({
    followStatus$: STATES[Number(record.followStatus)],
    operatorName: record.creatorName,
    updateTime: record.updateTime ?? record.createTime,
    picture: record.pictureList?.[0]?.url,
    ccList: record.ccList?.map(({ employeeId }) => ({
      employeeId,
      employeeName: employees.find(company, employeeId)?.name,
    })),
  }),
})

/** The state of the latest record. */
const statusOf = (company: Company, orderItemId: Id, followItemId: Id) =>
  Number(records.where(company, { orderItemId, followItemId }).at(-1)?.followStatus ?? 0)

/**
 * Builds the collection for one kind of order item. `orderType` decides which follow items appear
 * in its `procedureList`, while filters and search are common to both kinds.
 */
function orderItems(name: string, orderType: number) {
  // Just the day, so that the comparisons below work on text of the form 2024-05-08, which sorts
  // by date.
  const dueDay = (item: OrderItem) => item.expectedCompletionTime?.slice(0, 10) ?? ''
  return new Collection<OrderItem>(name, {
    keyword: ['orderNumber', 'productNumber'],
    filters: {
      orderTimeStart: ({ orderTime = '' }, start: string) => orderTime >= start,
      orderTimeEnd: ({ orderTime = '' }, end: string) => orderTime <= end,
      // The start is cut to its day, or a due day equal to it would sort before a start with a
      // time of day and drop out.
      deliveryTimeStart: (item, start: string) => dueDay(item) >= start.slice(0, 10),
      // The end needs no cut: 2024-05-08 sorts before 2024-05-08 23:59:59 and equals the bare day,
      // so the last day is included either way.
      deliveryTimeEnd: (item, end: string) => dueDay(item) <= end,
      // Works as a switch: a value other than 1 lets the items through unfiltered. With 1, an item
      // must be due before today and have a state below 2, so a finished item is not overdue
      // however old its due day.
      overdue: (item, only) => !same(only, 1) || (dueDay(item) < today() && Number(item.state) < 2),
      // Compares two yes-or-no answers: 1 asks for items in state 2, another value for the items
      // not in it.
      orderState: (item, done) => same(item.state, 2) === same(done, 1),
    },
    view(item, company) {
      // Item id 0 stands for the quality checks, the same key under which the seed files its
      // inspection record.
      const qcFollowState = statusOf(company, item.id, 0)
      // `remainingDays` turns negative once the due day has passed: due two days ago gives -2. An
      // item without records for a follow item shows status 0 there, 未开始.
      return {
        remainingDays: dayjs(dueDay(item)).diff(today(), 'day'),
        developerName: employees.find(company, item.developerId)?.name,
        procedureList: followItems
          .where(company, { orderType })
          .map(({ id }) => ({ id, followStatus: statusOf(company, item.id, id) })),
        qcFollowState,
        qcFollowState$: STATES[qcFollowState],
      }
    },
  })
}

const productionItems = orderItems('productionOrderItems', OrderType.production)
const developmentItems = orderItems('developmentOrderItems', OrderType.development)

/**
 * Gives one row for each follow item, counting the order items by their state at that step. The
 * row names the person as owner for production and as developer otherwise.
 */
function statistics(query: ListQuery, { company }: Session) {
  const { orderType, followItemId, state } = query
  // The query may name the person as owner or developer; both are matched against the items'
  // `developerId`.
  const personId = query.ownerId ?? query.developerId
  const person = employees.find(company, personId)
  const isProduction = same(orderType, OrderType.production)
  const items = (isProduction ? productionItems : developmentItems).select(company, {
    developerId: personId,
  })
  const rows = followItems.select(company, { orderType, id: followItemId }).flatMap((item) => {
    // The position in `counts` is the state. For the first seeded production step the four items
    // stand at 2, 2, no record and 2, which gives 1, 0, 3, 0, as an item without a record counts
    // as not started.
    const counts = STATES.map(
      (_, status) => items.filter(({ id }) => statusOf(company, id, item.id) === status).length,
    )
    // A requested state drops the follow items that have no order item in it. Rows that stay keep
    // their other counts too.
    if (!isBlank(state) && counts[Number(state)] === 0) return []
    const [notStarted, inProgress, completed, abnormal] = counts
    const who = isProduction
      ? { ownerId: person?.id, ownerName: person?.name }
      : { developerId: person?.id, developerName: person?.name }
    return { followItemName: item.name, ...who, notStarted, inProgress, completed, abnormal }
  })
  // Paging comes last, on the finished rows, because the check on `state` can remove some.
  return page(rows, query)
}

/**
 * `key` supplies the order type and follow item id by which `statusOf` finds the record again.
 * `status` also picks the description, so 3 gets the text about faulty material.
 */
function seedRecord(session: Session, item: Stored<OrderItem>, key: FollowKey, status: number) {
  const descriptions = [
    '',
    '已安排，按计划推进。',
    '已完成，检查无误。',
    '来料色差偏大，已通知返工。',
  ]
  const followTime = daysAgo(3, '14:20:00')
  // Production items carry `productionOrderId` and development items `orderId`; whichever is there
  // becomes the record's `orderId`.
  return records.add(session, {
    ...key,
    orderId: item.productionOrderId ?? item.orderId,
    orderItemId: item.id,
    followStatus: status,
    followTime,
    createTime: followTime,
    followDescription: cycle(descriptions, status),
    pictureList: [{ url: item.picture ?? '' }],
    ccList: [{ employeeId: item.developerId }],
  })
}

/** `steps` holds the state of each follow item in turn. */
const itemSeeds = [
  { state: 1, dueIn: -2, steps: [2, 2, 2, 3] },
  { state: 1, dueIn: 6, steps: [2, 2, 1] },
  { state: 0, dueIn: 15, steps: [] },
  { state: 2, dueIn: 20, steps: [2, 2, 2, 2, 2, 2] },
]

/**
 * The follow items are added first, because the schedules and records below refer to their ids.
 * Products, customers, suppliers and employees must exist already, hence the `after` list at the
 * end.
 */
function seedItems(session: Session, orderType: number, names: string[]) {
  const { company } = session
  const points = names.map((name, index) =>
    followItems.add(session, { name, orderType, note: index === 2 ? '请拍清细节与尺寸' : '' }),
  )
  return itemSeeds.map(({ state, dueIn, steps }, index) => {
    const { product, sku } = cycle(allSkus(company), index * 5)
    const customer = cycle(customers.rows(company), index)
    const factory = cycle(suppliers.rows(company), index)
    // `daysAgo` counts backwards, so the sign is turned: `dueIn` 6 falls six days ahead, and -2
    // two days ago, which makes the first item overdue.
    const dueTime = daysAgo(-dueIn, '18:00:00')
    const shared = {
      state,
      productNumber: product.number,
      picture: sku.picture,
      pictureList: [],
      customerId: customer.id,
      customerName: customer.name,
      developerId: cycle(employees.rows(company), index % 2).id,
      orderTime: daysAgo(25 - index * 4),
      expectedCompletionTime: dueTime,
    }
    // Steps last three days and start when the one before ends. With `dueIn` 6 the first runs from
    // 12 to 9 days ago, and the sixth ends 15 - 6 - 15 = -6 days ago, six days ahead, which is the
    // due day. A different number of steps would break that match.
    const production = {
      productionOrderId: company.nextId(),
      orderNumber: `DD2400${index + 1}`,
      productionOrderNumber: `SC2400${index + 1}`,
      colorName: sku.colorName,
      factoryId: factory.id,
      factoryName: factory.name,
      deliveryTime: dueTime,
      productionQuantity: 600 + index * 200,
      undeliveredQuantity: state === 2 ? 0 : 400 + index * 300,
      schedulingList: points.map(({ id }, step) => ({
        followItemId: id,
        expectedStartTime: daysAgo(18 - dueIn - step * 3),
        completionTime: daysAgo(15 - dueIn - step * 3),
      })),
    }
    // A development item in state 2 has its full quantity delivered, the others nothing.
    const development = {
      orderId: company.nextId(),
      orderNumber: `KF2400${index + 1}`,
      number: `KF2400${index + 1}`,
      quantity: 3 + index,
      deliverQuantity: state === 2 ? 3 + index : 0,
    }
    const item =
      orderType === OrderType.production
        ? productionItems.add(session, { ...shared, ...production })
        : developmentItems.add(session, { ...shared, ...development })
    // Goes by the follow items, so surplus entries in `steps` are ignored: the last seed has six,
    // of which the four development items use four. A missing entry adds no record, which reads as
    // not started.
    points.forEach(({ id }, step) => {
      if (steps[step]) seedRecord(session, item, { orderType, followItemId: id }, steps[step])
    })
    return item
  })
}

export default defineArea({
  routes: {
    ...followItems.routes({ list: '/xbc/xbsmFollowItem/list' }),
    ...productionItems.routes({
      list: ['/xbc/xbsmProductionOrderItem/progressPageList', '/xbc/xbsmProductionOrderItem/list'],
    }),
    ...developmentItems.routes({ list: '/xbc/xbsmDevelopmentOrderItem/progressPageList' }),
    ...records.routes({ add: '/xbc/xbsmFollow/add', update: '/xbc/xbsmFollow/update' }),
    'POST /xbc/xbsmFollow/list': (query: ListQuery, { company }) =>
      records.page(company, { ...query, pageSize: -1 }),
    'POST /xbc/xbsmFollowItem/statistics': statistics,
  },

  // prettier-ignore
  menus: [
    { module: 'productionModule', name: '生产进度', icon: 'chart-trending-o', route: { xb: '/sub-procedure/scheduleList' }, order: 20 },
    { module: 'productionModule', name: '生产跟进汇总', icon: 'bar-chart-o', route: { xb: '/sub-procedure/scheduleFollowList' }, order: 21 },
    { module: 'productionModule', name: 'QC跟进', icon: 'certificate', route: { xb: '/sub-procedure/qcProductionOrderList' }, order: 22 },
    { module: 'exploitModule', name: '开发进度', icon: 'chart-trending-o', route: { xb: '/sub-factory/newXb/scheduleList' } },
    { module: 'exploitModule', name: '开发跟进汇总', icon: 'bar-chart-o', route: { xb: '/sub-factory/newXb/scheduleFollowList' } },
  ],

  after: ['products', 'staff', 'partners'],
  // Development comes first, then production, whose first item also receives the quality record.
  // The menus above are for the same edition.
  seed(session) {
    if (session.company.edition !== 'xb') return
    seedItems(session, OrderType.development, ['设计稿', '出格', '打样', '核价'])
    const steps = ['物料到厂', '产前样', '开料', '车缝', '包装', '出货']
    const [first] = seedItems(session, OrderType.production, steps)
    if (!first) return
    // The inspection fields are added to the record after it is stored. Its status 3 under item id
    // 0 makes the first production item show 异常 as its `qcFollowState$`.
    Object.assign(
      seedRecord(session, first, { orderType: OrderType.quality, followItemId: 0 }, 3),
      {
        followItemName: '中期验货',
        followQuantity: '80',
        unqualifiedQuantity: '6',
      },
    )
  },
})
