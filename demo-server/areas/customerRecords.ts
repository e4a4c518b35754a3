/** What is kept about each customer: contacts, addresses, tags, follow-ups and care dates. */
import type {
  CareEntry,
  CustomerAddress,
  CustomerContact,
  FollowUp,
  OfCustomer,
} from '@/api/types/crm'
import { Collection, cycle, daysAgo, defineArea, NEWEST_FIRST } from '../core/index.ts'
import type { CollectionOptions, Session, Stored } from '../core/index.ts'
import { contactNames, streets } from '../seeds/partners.ts'
import { customGroups, GroupType } from './groups.ts'
import { customers, pickupPersons } from './partners.ts'
import { products } from './products.ts'
import { employees } from './staff.ts'

/**
 * Builds a collection whose rows belong to a customer. The caller's options follow the defaults
 * and the order, so they can replace either, but view is set after them because it must extend the
 * caller's view instead of being replaced by it.
 */
function ofCustomer<T extends OfCustomer>(name: string, options: CollectionOptions<T> = {}) {
  return new Collection<T>(name, {
    defaults: { status: 1 } as Partial<T>,
    orderBy: NEWEST_FIRST,
    ...options,
    // The name is looked up from customerId, not kept on the record, so it follows the customer's
    // current name. It is empty when the customer is not found. Fields from the caller's own view
    // are spread last and win.
    view: (row, company) => ({
      customerName: customers.find(company, (row as OfCustomer).customerId)?.name ?? '',
      ...options.view?.(row, company),
    }),
  })
}

export const contacts = ofCustomer<CustomerContact>('customerContacts')
export const addresses = ofCustomer<CustomerAddress>('customerAddresses')
/**
 * The empty orderBy replaces the newest-first order that ofCustomer would otherwise give.
 */
export const tags = ofCustomer<OfCustomer & { tagName: string }>('customerTags', { orderBy: [] })

/**
 * The keyword search names customerName, which is not a stored field but comes from the view that
 * ofCustomer adds.
 */
export const followUps = ofCustomer<FollowUp>('followUps', {
  keyword: ['customerName', 'content'],
  date: 'followTime',
  filters: { careId: (follow, id) => follow.careId === id },
  // Fills updateTime only when it is empty, so a time already set survives later saves. The void
  // discards the value of the assignment.
  beforeSave: (follow) => void (follow.updateTime ||= follow.createTime),
})

/**
 * Number() lets the codes arrive as 2 or '2'. Any other value, a missing one included, falls to
 * the second label: the seeded timeType 2 with calendarType 1 reads 每年 and 公历.
 */
const careEntries = ofCustomer<CareEntry>('careEntries', {
  view: ({ timeType, calendarType }) => ({
    timeType$: Number(timeType) === 2 ? '每年' : '固定时间',
    calendarType$: Number(calendarType) === 2 ? '农历' : '公历',
  }),
})

/**
 * Derives the four usual paths from one base: '/customerTag' gives '/customerTag/list',
 * '/customerTag/del' and so on. The customer relations area uses it for its rating criteria too.
 */
export const recordPaths = (base: string) => ({
  list: `${base}/list`,
  detail: `${base}/detail`,
  save: `${base}/insertOrUpdate`,
  remove: `${base}/del`,
})

const talks = [
  { followType: '1', followType$: '电话', content: '确认了下一季的备货计划，月底前给出首批订单。' },
  { followType: '2', followType$: '微信', content: '发送新款报价，客户希望先寄样再定数量。' },
  { followType: '4', followType$: '客户来访', content: '到展厅看样，选中三款，约好下周回复。' },
]

type SeededCustomer = Stored<{ businessId?: unknown; telephone?: string; locations?: string[] }>

/**
 * The position of the customer decides how much it gets. All receive a contact and their
 * addresses, the first three also a tag, a care entry and a follow-up, and the first alone a
 * second follow-up.
 */
function seedCustomer(session: Session, customer: SeededCustomer, index: number) {
  const { company } = session
  // The owner's id and name are read below, so businessId must still point to an employee at this
  // time. The area that hands the last customer to the pool therefore has to seed after this one.
  const owner = employees.get(company, customer.businessId)
  // Spread into each record made here: it ties the record to the customer and dates it like the
  // customer itself.
  const own = { customerId: customer.id, createTime: customer.createTime }
  const person = { contactName: cycle(contactNames, index), contactPhone: customer.telephone }
  const type = cycle(customGroups.where(company, { type: GroupType.price }), index)
  const follower = { followId: owner.id, followName: owner.name }

  // Customers without locations simply get no address.
  for (const location of customer.locations ?? []) {
    addresses.add(session, {
      ...own,
      ...person,
      groupId: type.id,
      locationType: type.name,
      location,
    })
  }
  contacts.add(session, {
    ...own,
    ...person,
    sex: cycle(['男', '女'], index),
    department: cycle(['采购部', '总经办'], index),
    position: cycle(['经理', '负责人', '主管'], index),
    isMain: index % 2 === 0 ? 1 : 0,
    discountCalculation: 0,
    discountCalculation$: '无回扣',
    discountRate: 0,
    salesman: owner.id,
    salesmanName: owner.name,
  })
  // Positions 0, 1 and 2 go on; the rest are finished with a contact and addresses.
  if (index > 2) return

  tags.add(session, { ...own, tagName: cycle(['回款及时', '重品质', '旺季量大'], index) })
  careEntries.add(session, {
    ...own,
    ...follower,
    serviceSummary: '合作周年问候',
    isSend: 1,
    timeType: 2,
    calendarType: 1,
    serviceTime: customer.createTime.slice(0, 10),
    planTime: customer.createTime.slice(0, 10),
    remindDays: 3,
  })
  // Gives 2, 6 and 10 days ago for the three customers.
  const time = daysAgo(index * 4 + 2)
  // followTime keeps the first 16 characters, down to the minute. Because moments is spread after
  // own, its createTime replaces the customer's.
  const moments = { createTime: time, followTime: time.slice(0, 16) }
  followUps.add(session, { ...own, ...follower, ...moments, ...cycle(talks, index) })
  if (index > 0) return

  // This visit is added second although it is older, 20 days against 2, so insertion order is not
  // date order for the first customer.
  const earlier = daysAgo(20)
  followUps.add(session, {
    ...own,
    ...follower,
    createTime: earlier,
    followTime: earlier.slice(0, 16),
    followType: '3',
    followType$: '上门拜访',
    content: '上门核对了对账单，参观了新车间。',
    address: `浙江省杭州市余杭区${cycle(streets, index)}`,
    addressImg: products.select(company)[0]?.picture,
  })
}

export default defineArea({
  routes: {
    ...contacts.routes(recordPaths('/customerContact')),
    ...addresses.routes(recordPaths('/customerLocation')),
    ...tags.routes(recordPaths('/customerTag')),
    ...followUps.routes(recordPaths('/customerFollow')),
    ...careEntries.routes(recordPaths('/customerCare')),
    'GET /entryCustomization/getFieldConfigByEntityName': () => [
      { fieldName: 'contactName', fieldRemark: '姓名', needPerfect: true },
      { fieldName: 'customerId', fieldRemark: '所属客户', needPerfect: true },
      { fieldName: 'email', fieldRemark: '邮箱', needPerfect: false },
    ],
  },

  after: ['partners', 'products', 'staff'],
  // Relies on customers, products and employees being there already, which is what the after list
  // declares. It only adds related records and extends the pickup persons; it makes no customers.
  seed(session) {
    const { company } = session
    customers.rows(company).forEach((customer, index) => seedCustomer(session, customer, index))
    // Only id and name are taken, from at most two products. The resulting array is shared by all
    // pickup persons below, so changing it in place for one would change it for the others.
    const authProducts = products
      .rows(company)
      .slice(0, 2)
      .map(({ id, name }) => ({ id, name }))
    // The persons were created by another area, and their stored rows are extended in place.
    // contactName repeats the name under the key used for contacts.
    for (const person of pickupPersons.rows(company)) {
      Object.assign(person, {
        contactName: person.name,
        authProducts,
        maxOrderQuantity: 50000,
        maxOrderAmount: 3000,
      })
    }
  },

  // prettier-ignore
  rights: [
    { module: 'crmModule', group: 'contactOrder', name: '客户联系人', actions: ['list', 'add', 'edit', 'del'], sales: ['list', 'add', 'edit'] },
    { module: 'crmModule', group: 'siteOrder', name: '客户地址', actions: ['list', 'add', 'edit', 'del'], sales: ['list', 'add', 'edit'] },
    { module: 'crmModule', group: 'authMerchantOrder', name: '授权提货商', actions: ['list', 'add', 'edit', 'del'], sales: ['list'] },
  ],
  // prettier-ignore
  menus: [
    { module: 'crmModule', name: '跟进记录', icon: 'chat-o', route: '/sub-crm/pages/customerFollowList', needs: 'customerOrder.list', order: 30 },
    { module: 'crmModule', name: '写跟进', icon: 'edit', route: '/sub-crm/pages/addCustomerFollow', needs: 'customerOrder.list', order: 31 },
    { module: 'crmModule', name: '客户联系人', icon: 'contact-o', route: '/sub-crm/pages/customerContactList', needs: 'contactOrder.list', order: 32 },
    { module: 'crmModule', name: '客户地址', icon: 'location-o', route: '/sub-crm/pages/customerAddressList', needs: 'siteOrder.list', order: 33 },
    { module: 'crmModule', name: '授权提货商', icon: 'logistics', route: '/sub-crm/pages/customerAuthList', needs: 'authMerchantOrder.list', order: 34 },
  ],
})
