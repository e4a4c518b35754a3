/** Customers, suppliers and the people who collect a customer's goods. */
import type { Customer, Partner, PickupPerson, Supplier } from '@/api/types/partner'
import type { Id } from '@/common/values'
import { advanceOf, Collection, cycle, daysAgo, debtOf, defineArea } from '../core/index.ts'
import { entriesOf, masterData, refuse, same } from '../core/index.ts'
import type { CollectionOptions, Company, Session } from '../core/index.ts'
import { contactNames, customerNames, streets, supplierNames } from '../seeds/partners.ts'
import { currencies } from './accounts.ts'
import { customGroups, GroupType } from './groups.ts'
import { employees } from './staff.ts'

const actions = ['list', 'add', 'edit', 'del', 'addGroup', 'editGroup', 'delGroup']
/**
 * The position in this list is the stored grade: the default of 1 shows as 正常, and 0 shows as an
 * empty label.
 */
const grades = ['', '正常', '小客', '大客']

/**
 * Customers and suppliers share this one object, so a change here reaches both. The defaults are
 * spread a second time because a plain `defaults` key would replace those of `masterData` instead
 * of adding to them.
 */
const partnerOptions: CollectionOptions<Partner> = {
  ...masterData,
  defaults: { ...masterData.defaults, grade: 1, businessId: 0, preUnpaid: 0, credit: 0, head: '' },
  keyword: ['name', 'alias', 'telephone', 'mobilePhone'],
  // Here 0 is the public pool, not "any".
  filters: { type: false, businessId: (partner, id) => same(partner.businessId, id) },
  // Names are looked up on each view, so renaming a group or an employee shows at once, and an id
  // that finds nothing gives an empty string. A partner whose currency isn't found gets the first
  // currency of the company, and `currencyId` is overwritten to match the name, sign and rate
  // beside it.
  view(partner: Customer & { id: string }, company) {
    const currency = currencies.find(company, partner.currencyId) ?? currencies.rows(company)[0]
    return {
      grade$: grades[Number(partner.grade)],
      groupName: customGroups.find(company, partner.groupId)?.name ?? '',
      priceGroupName: customGroups.find(company, partner.priceGroupId)?.name ?? '',
      employeeName: employees.find(company, partner.businessId)?.name ?? '',
      currencyId: currency?.id,
      currencyName: currency?.name,
      currencySign: currency?.sign,
      exchangeRate: currency?.exchangeRate,
      totalDebt: debtOf(company, partner),
    }
  },
  // A name made only of spaces is refused like an absent one.
  beforeSave({ name }) {
    if (!name?.trim()) refuse('名称不能为空')
  },
  // One entry under this id is enough to block the removal, which keeps entries from pointing at a
  // partner that is gone.
  beforeRemove({ id }, { company }) {
    if (entriesOf(company, id).length > 0) refuse('已有业务往来，不能删除')
  },
}

export const customers = new Collection<Customer>('customers', partnerOptions)
export const suppliers = new Collection<Supplier>('suppliers', partnerOptions)

export const pickupPersons = new Collection<PickupPerson>('pickupPersons', {
  defaults: { status: 1, isMain: 0, authProducts: [] },
  // The customer is looked up among customers only, so a supplier's id leaves the name undefined.
  // A status other than 1 shows as 停用.
  view: ({ customerId, status }, company) => ({
    customerName: customers.find(company, customerId)?.name,
    status$: same(status, 1) ? '启用' : '停用',
  }),
})

/** A customer or a supplier. */
const partyOf = (company: Company, id: unknown) =>
  customers.find(company, id) ?? suppliers.get(company, id)

/**
 * Customers and suppliers are both built from this, told apart by the index alone. The telephone
 * is 139 and eight digits: index 1 gives 57512345 + 1370411 = 58882756. From index 32 on the sum
 * has nine digits, and the slice keeps the first eight. The creation date moves nine days closer
 * with each index: 200 days ago for 0, 191 for 1.
 */
function seedPartner({ company }: Session, name: string, index: number) {
  const telephone = `139${String(57512345 + index * 1370411).slice(0, 8)}`
  return {
    name,
    telephone,
    contactName: cycle(contactNames, index),
    contactPhone: telephone,
    location: JSON.stringify([cycle(streets, index)]),
    businessId: cycle(employees.rows(company).slice(0, 3), index).id,
    createTime: daysAgo(200 - index * 9),
  }
}

/**
 * The debt route takes either kind of party, and an id found among the customers is not looked for
 * among the suppliers. An empty `inAccountTime` is passed on as undefined, so it doesn't count as
 * a time. The usual list is the first four partners with status 1, from the suppliers when `type`
 * is 2 and otherwise from the customers.
 */
export default defineArea({
  routes: {
    // A customer is listed, read and saved with its other records: see customerRelations.ts.
    ...customers.routes({ list: '/customer/dropdownList', remove: '/customer/del' }),
    ...suppliers.routes({
      list: ['/supplier/list', '/supplier/dropdownList'],
      detail: '/supplier/get',
      add: '/supplier/add',
      update: '/supplier/update',
      remove: '/supplier/del',
    }),
    'GET /customer/usualList': ({ type }: { type?: string }, { company }) =>
      (same(type, 2) ? suppliers : customers).select(company, { status: 1 }).slice(0, 4),
    'GET /customer/getDebtAmount': (query: { id: Id; inAccountTime?: string }, { company }) =>
      debtOf(company, partyOf(company, query.id), query.inAccountTime || undefined),
    'GET /customer/getPreReceiveAmount': ({ id }: { id: Id }, { company }) =>
      advanceOf(company, id),
    'GET /customer/getPrePayAmount': ({ id }: { id: Id }, { company }) => advanceOf(company, id),
    ...pickupPersons.routes({
      list: '/authMerchant/list',
      detail: '/authMerchant/detail',
      save: '/authMerchant/insertOrUpdate',
      remove: '/authMerchant/del',
    }),
  },

  after: ['accounts', 'groups'],
  // The groups must exist by now, hence `after`: `groupId` reads the id of a group straight away
  // and has no fallback.
  seed(session) {
    const { company } = session
    const groupId = (type: number, index: number) =>
      cycle(customGroups.where(company, { type }), index).id

    // Single customers are set apart for the demo: the second alone has a price group, and the
    // third alone starts with 5000 in `preUnpaid`.
    customerNames[company.edition].forEach((name, index) => {
      const customer = customers.add(session, {
        ...seedPartner(session, name, index),
        groupId: groupId(GroupType.customer, index),
        priceGroupId: index === 1 ? groupId(GroupType.price, 0) : '',
        grade: cycle([3, 1, 1, 2], index),
        preUnpaid: index === 2 ? 5000 : 0,
        locations: [cycle(streets, index)],
      })
      // Only the first two customers get a pickup person. The index is the last digit of the phone
      // number, so it has to stay a single digit.
      if (index > 1) return
      const person = { name: cycle(contactNames, index + 4), contactPhone: `1370575220${index}` }
      pickupPersons.add(session, { ...person, customerId: customer.id, isMain: 1 })
    })
    // The offset of 11 gives the first supplier the telephone and date of index 11, 101 days ago,
    // rather than those of the first customer. Halving the index puts neighbours in one group:
    // suppliers 0 and 1 take group 0, suppliers 2 and 3 take group 1.
    supplierNames[company.edition].forEach((name, index) =>
      suppliers.add(session, {
        ...seedPartner(session, name, index + 11),
        groupId: groupId(GroupType.supplier, Math.floor(index / 2)),
      }),
    )
  },

  rights: [
    {
      module: 'saleModule',
      group: 'customer',
      name: '客户',
      actions,
      sales: ['list', 'add', 'edit'],
    },
    { module: 'purchaseModule', group: 'supplier', name: '供应商', actions },
  ],
  // prettier-ignore
  menus: [
    { module: 'customer', name: '客户管理', icon: 'friends-o', route: '/sub-customer/customerList', needs: 'customer.list' },
    { module: 'customer', name: '供应商', icon: 'shop-o', route: '/sub-customer/supplierList', needs: 'supplier.list' },
  ],
})
