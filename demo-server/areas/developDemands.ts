/** Development demands: requests to develop products, for a customer or for the company itself. */
import type { DevelopDemand } from '@/api/types/demand'
import { cycle, daysAgo, defineArea, DocumentKind, isId, Status } from '../core/index.ts'
import { customers, suppliers } from './partners.ts'
import { employees, stores } from './staff.ts'

const developDemands = new DocumentKind<DevelopDemand>('developDemands', {
  title: '开发需求单',
  prefix: 'XQ',
  typeCode: 56,
  date: 'applyTime',
  keyword: ['number', 'customerName'],
  filters: {
    // The times are compared as text. deliveryTime stops at the minute, and the added seconds let
    // '08:00' reach a bound of '08:00:00'; without them the shorter text would sort before it and
    // be left out.
    startDeliveryTime: ({ deliveryTime }, start) => `${deliveryTime}:00` >= String(start),
    // No seconds are needed here, because a text sorts before its own extension. A missing
    // delivery time counts as empty and passes.
    endDeliveryTime: ({ deliveryTime = '' }, end) => deliveryTime <= String(end),
  },
  // Lines that already have a valid id keep it, and new ones get one from the company. productObj
  // is blanked so that the product object sent along is not kept with the line.
  beforeSave(demand, { company }) {
    demand.items = demand.items?.map((line) => ({
      ...line,
      id: isId(line.id) ? line.id : company.nextId(),
      productObj: undefined,
      totalCount: line.devCount,
    }))
    // The print templates read the quantities under their usual name.
    demand.totalCount = demand.devCount
  },
  // The current name of a linked customer or supplier wins over the name stored on the demand,
  // which serves as the fallback when no partner is found. Product names are joined into one text
  // for the whole demand.
  view: (demand, company) => ({
    customerId: demand.customerId ?? '',
    customerName: customers.find(company, demand.customerId)?.name ?? demand.customerName,
    supplierId: demand.supplierId ?? '',
    supplierName: suppliers.find(company, demand.supplierId)?.name ?? demand.supplierName,
    salesmanName: employees.find(company, demand.salesman)?.name,
    storeName: stores.find(company, demand.storeId)?.name,
    productName: demand.items?.map((line) => line.productName).join('，'),
  }),
})

/**
 * Product name, English name, colour and requirements, in the order in which the seed destructures
 * them.
 */
const requests = [
  ['再生涤纶塔丝隆', 'Recycled Taslon', '雾霾蓝', '手感偏软，防泼水四级以上'],
  ['天丝亚麻斜纹', 'Lyocell Linen Twill', '燕麦色', '缩水率控制在 3% 以内'],
  ['锦氨四面弹', 'Nylon Spandex Stretch', '墨绿', '色牢度四级，对色光源 D65'],
  ['全棉双层绉布', 'Double Gauze', '米白', '婴童 A 类标准'],
]

export default defineArea({
  routes: developDemands.routes({
    save: ['/developDemand/insertOrUpdate', '/developDemand/update'],
    detail: '/developDemand/detail',
    list: '/developDemand/list',
    revoke: '/developDemand/revoke',
    remove: '/developDemand/del',
  }),

  after: ['partners', 'staff'],
  seed(session) {
    const { company } = session
    if (company.edition !== 'textile') return
    requests.forEach(([productName, productNameEn, colorName, customerRequires], index) => {
      // The third demand is the company's own development and therefore has no customer.
      const isSelfDev = index === 2
      const devCount = 20 + 10 * index
      // Applications date from 16, 12, 8 and 4 days ago. The delivery times below run from 4 days
      // ago through today to 4 and 8 days ahead, so one confirmed demand is already past its date.
      const applyTime = daysAgo(16 - 4 * index)
      const line = { productName, productNameEn, colorName, customerRequires, devCount }
      // The first two are confirmed and the others open. devCount runs 20, 30, 40, 50, and
      // largeCount is 200 times that, 4000 for the first.
      developDemands.enter(session, {
        status: index < 2 ? Status.confirmed : Status.open,
        createTime: applyTime,
        applyTime: applyTime.slice(0, 16),
        deliveryTime: daysAgo(4 - 4 * index).slice(0, 16),
        isSelfDev: Number(isSelfDev),
        customerId: isSelfDev ? '' : cycle(customers.rows(company), index).id,
        supplierId: cycle(suppliers.rows(company), index).id,
        salesman: cycle(employees.rows(company), index).id,
        storeId: stores.rows(company)[0]?.id,
        devCount,
        items: [{ ...line, unitName: '米', largeCount: devCount * 200, isHasSample: index % 2 }],
      })
    })
  },

  rights: [
    {
      module: 'exploitModule',
      group: 'developDemandOrder2',
      name: '开发需求单',
      actions: ['list', 'add', 'edit', 'del', 'print'],
    },
  ],
  menus: [
    {
      module: 'exploitModule',
      name: '开发需求',
      icon: 'bulb-o',
      route: { textile: '/sub-exploit/pages/developDemandList' },
      needs: 'developDemandOrder2.list',
    },
  ],
})
