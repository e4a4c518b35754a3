/** Customers with all that is known of them, the public pool, and ratings. */
import type { AssignmentRule, OfCustomer, Rating, RatingCriterion } from '@/api/types/crm'
import type { Customer, CustomerBody } from '@/api/types/partner'
import type { Id } from '@/common/values'
import {
  chargedBy,
  Collection,
  cycle,
  daysAgo,
  defineArea,
  entriesOf,
  isId,
  NEWEST_FIRST,
} from '../core/index.ts'
import { paged, refuse, same } from '../core/index.ts'
import type { Company, Draft, ListQuery, Session, Stored } from '../core/index.ts'
import { customerLevels } from './applications.ts'
import { addresses, contacts, followUps, recordPaths, tags } from './customerRecords.ts'
import { customGroups, GroupType } from './groups.ts'
import { customers } from './partners.ts'
import { employees } from './staff.ts'

const criteria = new Collection<RatingCriterion>('ratingCriteria', { defaults: { status: 1 } })
/**
 * The order matters beyond display: /customer/partDetail takes the first selected rating as the
 * customer's current score.
 */
const ratings = new Collection<Rating & { customerId: Id }>('ratings', { orderBy: NEWEST_FIRST })
/**
 * Used as a single record. The detail route reads the first row, or null if there is none, and a
 * save without a valid id takes over the id of that row, so that it updates the existing rule
 * instead of adding another.
 */
const rules = new Collection<AssignmentRule>('assignmentRules')

/**
 * Turns any truthy value into 1 and the rest into 0, so a count of entries can be passed directly:
 * 3 gives 1 and 0 gives 0.
 */
const flag = (holds: unknown) => (holds ? 1 : 0)

/**
 * Joins the viewed customer with its level, source, ledger entries and last follow-up. The list,
 * the detail and partDetail all go through here, so a field added here reaches the first two
 * without further work.
 */
function profileOf(company: Company, row: Stored<Customer>) {
  const customer = customers.view(company, row)
  const entries = entriesOf(company, row.id)
  // Takes the first row of the selection, which is the latest because followUps is declared newest
  // first. Without follow-ups it is undefined, lastFollowUpTime stays undefined, and the hasFollow
  // filter counts the customer as 0.
  const [lastFollowUp] = followUps.select(company, { customerId: row.id })
  return {
    ...customer,
    customerName: customer.name,
    levelName: customerLevels.find(company, row.levelId)?.name ?? '',
    sourceName: customGroups.find(company, row.source)?.name ?? '',
    salesman: customer.businessId,
    salesmanName: customer.employeeName,
    totalSale: chargedBy(entries),
    transactionStatus: flag(entries.length),
    transactionStatus$: entries.length > 0 ? '已成交' : '未成交',
    lastFollowUpTime: lastFollowUp?.followTime,
  }
}

/**
 * Profiles are built for all customers before filtering, since hasTrade and hasFollow test fields
 * that exist only in the profile. The cost thus grows with the number of customers, not with the
 * page size.
 */
function listCustomers(query: ListQuery, { company }: Session) {
  const rows = customers.rows(company).map((row) => profileOf(company, row))
  // Makes a yes/no filter from a test. With hasDebt, a totalDebt of 120 gives 1 and matches a
  // wanted '1'. A debt of 0, or one that is not a number, gives 0 and matches '0'.
  const is =
    (test: (row: (typeof rows)[number]) => unknown) =>
    (row: (typeof rows)[number], wanted: string) =>
      same(flag(test(row)), wanted)
  // Tag names are included, so a search for a tag finds the customers that carry it.
  const texts = (row: Customer) => [
    row.name,
    row.alias,
    row.telephone,
    row.mobilePhone,
    ...tags.where(company, { customerId: row.id }).map(({ tagName }) => tagName),
  ]
  // The customers' own filters are spread first, so the entries below replace any of the same
  // name.
  return paged(rows, query, {
    orderBy: customers.options.orderBy,
    filters: {
      ...customers.options.filters,
      // The line break between the texts keeps a search from matching across two of them: 'ab' and
      // 'cd' are not found by 'bc'. Missing texts join as empty strings, and a blank search
      // matches all rows.
      keyword: (row, text: string) =>
        texts(row).join('\n').toLowerCase().includes(text.trim().toLowerCase()),
      hasDebt: is((row) => Number(row.totalDebt) > 0),
      hasContactInfo: is((row) => row.mobilePhone || row.telephone),
      hasTrade: is((row) => row.transactionStatus),
      hasFollow: is((row) => row.lastFollowUpTime),
    },
  })
}

function customerDetail({ id }: { id: Id }, { company }: Session) {
  const profile = profileOf(company, customers.get(company, id))
  // Contacts and addresses are selected newest first; toReversed returns a copy the other way
  // round, so the oldest comes first and the selected array is left as it was.
  const own = <T extends object>(kind: Collection<T>) =>
    kind.select(company, { customerId: id }).toReversed()
  // The addresses go out twice: as full records in locationsList and as bare texts in locations.
  const locationsList = own(addresses)
  return {
    ...profile,
    contacts: own(contacts),
    locationsList,
    locations: locationsList.map(({ location }) => location),
  }
}

/** Makes the customer's records of one kind those that were sent with it. */
function replace<T extends OfCustomer>(
  session: Session,
  kind: Collection<T>,
  customerId: Id,
  sent: T[],
) {
  // Removes the stored records whose id was not sent. With 1 and 2 stored and only 2 sent, 1 is
  // deleted; an empty list deletes them all.
  for (const { id } of kind.where(session.company, { customerId } as object)) {
    if (!sent.some((row) => same(row.id, id))) kind.remove(session, id)
  }
  // customerId follows the spread, so each record ends up with this customer whatever id it
  // carried.
  for (const row of sent) kind.save(session, { ...row, customerId } as unknown as Draft<T>)
}

/**
 * Contacts and addresses are split off because they live in their own collections. Leaving either
 * out keeps the stored records, while an empty array clears them.
 */
function saveCustomer({ contacts: people, locations, ...draft }: CustomerBody, session: Session) {
  // The customer has to be saved first: a new one gets its id here, and the records below need it.
  const { id } = customers.save(session, draft as Draft<Customer>)
  if (people) replace(session, contacts, id, people)
  // Only entries that are objects can be saved as address records, so bare texts are filtered out
  // first.
  if (locations)
    replace(
      session,
      addresses,
      id,
      locations.filter((one) => typeof one === 'object'),
    )
  return id
}

function seedRatings(session: Session) {
  const { company } = session
  const levels = customerLevels.rows(company)
  // Score bands by position: 90 and above, 70 to 89, 69 and below. A fourth level would get no
  // band, since Object.assign ignores undefined.
  const bounds = [{ minValue: 90 }, { minValue: 70, maxValue: 89 }, { maxValue: 69 }]
  levels.forEach((level, index) => Object.assign(level, bounds[index]))

  // Each step is worth 20 points more than the one before: ladder(50, 80, 95) gives the scores 60,
  // 80 and 100.
  const ladder = (...steps: number[]) =>
    steps.map((minValue, index) => ({ minValue, score: 60 + index * 20 }))
  // The name is taken out of the criterion because it becomes the group's name and the criterion's
  // typeName. The two percentages add up to 100.
  for (const { name, ...criterion } of [
    {
      name: '销售贡献',
      type: '1',
      type$: '销售额',
      percentage: 60,
      value: ladder(10000, 50000, 200000),
    },
    {
      name: '回款信用',
      type: '4',
      type$: '逾期应收回款率',
      percentage: 40,
      value: ladder(50, 80, 95),
    },
  ]) {
    // The group comes first, as the criterion refers to it by id.
    const { id } = customGroups.add(session, { name, type: GroupType.standard })
    criteria.add(session, {
      ...criterion,
      groupId: id,
      typeName: name,
      method: '1',
      method$: '阶梯',
    })
  }

  customers.rows(company).forEach((customer, index) => {
    const level = cycle(levels, index)
    // Changes the stored rows directly, without passing through customers.save.
    Object.assign(customer, {
      mobilePhone: customer.telephone,
      levelId: level.id,
      source: cycle(customGroups.where(company, { type: GroupType.source }), index).id,
      intentionLevel: cycle([1, 2, 3], index),
    })
    // The older rating is added first. The first customer gets 96 - 4 = 92 sixty days ago and 96 -
    // 2 = 94 thirty days ago. The other bases give 80 and 82, then 62 and 64, so with three levels
    // each score stays within its level's band.
    for (const months of [2, 1]) {
      ratings.add(session, {
        customerId: customer.id,
        levelName: level.name,
        score: cycle([96, 84, 66], index) - months * 2,
        type: 1,
        type$: '系统评级',
        createTime: daysAgo(months * 30),
      })
    }
  })
}

/**
 * Adding overrides the id with an empty one, so a body that still carries the id of another
 * customer cannot be taken for an update.
 */
export default defineArea({
  routes: {
    'POST /customer/list': listCustomers,
    'GET /customer/get': customerDetail,
    'POST /customer/add': (body: CustomerBody, session) =>
      saveCustomer({ ...body, id: '' }, session),
    'POST /customer/update': (body: CustomerBody, session) => {
      // The id is read from the stored customer, so an id that finds none fails here instead of
      // reaching the save.
      saveCustomer({ ...body, id: customers.get(session.company, body.id).id }, session)
      return '更新成功'
    },
    'POST /customer/transferCustomer': (
      { ids, businessId }: { ids: Id[]; businessId?: Id },
      session,
    ) => {
      // An owner of 0 stands for the public pool and needs no employee. The check precedes the
      // loop, so a refused request leaves all the customers unchanged.
      if (!same(businessId, 0) && !employees.find(session.company, businessId))
        refuse('请选择业务员')
      for (const id of ids) customers.update(session, { id, businessId })
    },
    'GET /customer/partDetail': ({ id }: { id: Id }, { company }) => {
      // The level name comes from the profile but the score from the first rating; score is
      // undefined for a customer without ratings.
      const { levelName } = profileOf(company, customers.get(company, id))
      return { levelName, score: ratings.select(company, { customerId: id })[0]?.score }
    },
    ...ratings.routes({ list: '/customer/levelHistory' }),
    ...criteria.routes(recordPaths('/customerLevelStandard')),
    ...customerLevels.routes({
      save: '/customerLevel/insertOrUpdate',
      remove: '/customerLevel/del',
    }),
    'GET /customerRule/detail': (_, { company }) => rules.rows(company)[0] ?? null,
    'POST /customerRule/insertOrUpdate': (rule: AssignmentRule, session) =>
      rules.save(session, {
        ...rule,
        id: isId(rule.id) ? rule.id : rules.rows(session.company)[0]?.id,
      }),
  },

  after: ['applications', 'customerRecords'],
  seed(session) {
    seedRatings(session)
    // The last customer has been left to the pool.
    const last = customers.rows(session.company).at(-1)
    // Follows the seeding of customer records, which still needs an employee as this customer's
    // owner.
    if (last) last.businessId = '0'
  },

  // prettier-ignore
  rights: [
    { module: 'crmModule', group: 'customerOrder', name: '客户', actions: ['list', 'add', 'edit', 'del'], sales: ['list', 'add', 'edit'] },
    { module: 'crmModule', group: 'levelManage', name: '评级管理', actions: ['list', 'add', 'edit', 'del'] },
    { module: 'crmModule', group: 'judgCondition', name: '评判条件', actions: ['list', 'add', 'edit', 'del'] },
    { module: 'crmModule', group: 'installOrder', name: '客户设置', actions: ['list', 'packet', 'source', 'location', 'scoring'] },
    { module: 'crmModule', group: 'allotInstall', name: '分配设置', actions: ['detail'] },
  ],
  // prettier-ignore
  menus: [
    { module: 'crmModule', name: '我的客户', icon: 'friends-o', route: '/sub-crm/pages/customerList', needs: 'customerOrder.list', order: 10 },
    { module: 'crmModule', name: '公海', icon: 'cluster-o', route: '/sub-crm/pages/customerHighSea', needs: 'customerOrder.list', order: 20 },
    { module: 'crmModule', name: '评级管理', icon: 'medal-o', route: '/sub-crm/pages/levelList', needs: 'levelManage.list' },
    { module: 'crmModule', name: '评判条件', icon: 'filter-o', route: '/sub-crm/pages/levelConditionList', needs: 'judgCondition.list' },
    { module: 'crmModule', name: '分配设置', icon: 'exchange', route: '/sub-crm/pages/assignmentSetting', needs: 'allotInstall.detail' },
    { module: 'crmModule', name: '客户设置', icon: 'setting-o', route: '/sub-crm/pages/customerSetting', needs: 'installOrder.list' },
  ],
})
