/** Pattern processing orders, the patterns behind them, and orders to develop new ones. */
import type { DevelopmentOrder, ProcessingOrder } from '@/api/types/processing'
import type { Id } from '@/common/values'
import { Collection, cycle, defineArea, DocumentKind, paged, Status } from '../core/index.ts'
import type { ListQuery, Session } from '../core/index.ts'
import { seededHeaders, swatchOf } from '../seeds/processing.ts'
import {
  completeCustomer,
  completeProcessing,
  namesOf,
  viewProcessing,
} from '../trade/processing.ts'
import { colors } from './catalogue.ts'
import { customers } from './partners.ts'
import { employees } from './staff.ts'

/**
 * Each colour keeps its name beside its id, so the colour list route can answer from the pattern
 * alone.
 */
interface Pattern {
  name: string
  number: string
  colors: { colorId: Id; colorName: string }[]
}

const patterns = new Collection<Pattern>('patterns')

const patternOrders = new DocumentKind<ProcessingOrder>('patternOrders', {
  title: '加工单',
  prefix: 'HX',
  typeCode: 1018,
  date: 'orderTime',
  beforeSave: completeProcessing,
  // The fields that describe the whole order, from `artNames` to `unitNames`, come from the first
  // art item. `items` repeats all art items under the field names of ordinary product lines, with
  // `produceCount` as `count`.
  view(order, company) {
    const { artItems = [], ...named } = viewProcessing(order, company)
    // An order without art items leaves `art` undefined, so the summary fields are undefined too
    // and the lists are empty.
    const [art] = artItems
    const artwareNumber = patterns.find(company, art?.artwareId)?.number
    return {
      ...named,
      artItems: artItems.map((one) => ({ ...one, artwareNumber })),
      productNames: namesOf(order.skuItems ?? [], 'productName'),
      processTypes: artItems.map(({ processType$ }) => ({ name: processType$ })),
      artNames: art?.artwareName,
      colorNames: art?.artwareColorName,
      totalProduceCount: art?.produceCount,
      unitNames: art?.unitName,
      items: artItems.map((one) => ({
        ...one,
        productName: one.artwareName,
        colorName: one.artwareColorName,
        count: one.produceCount,
      })),
    }
  },
})

const patternDevelopments = new DocumentKind<DevelopmentOrder>('patternDevelopments', {
  title: '开发单',
  prefix: 'KF',
  typeCode: 25,
  date: 'orderTime',
  // Only lines without an id get one, so a line keeps its id when the order is saved again.
  beforeSave(order, session) {
    completeCustomer(order, session)
    for (const item of order.items ?? []) item.id ||= session.company.nextId()
  },
  // The stored order holds ids, and the names are found anew on each view. An id that finds
  // nothing gives an empty name.
  view: (order, company) => ({
    customerName: customers.find(company, order.customerId)?.name ?? '',
    salesmanName: employees.find(company, order.salesmanId)?.name ?? '',
    merchandiserName: employees.find(company, order.merchandiserId)?.name ?? '',
    productNames: namesOf(order.items ?? [], 'productName'),
  }),
})

/** An id alone confirms the order. */
function saveDevelopment(draft: DevelopmentOrder, session: Session) {
  // It is the presence of `items` that decides, not their number: an empty array is still a save.
  // Without `items` the draft is not stored, and only its id is used.
  const order = draft.items
    ? patternDevelopments.save(session, draft)
    : patternDevelopments.confirm(session, draft.id)
  return patternDevelopments.view(session.company, order)
}

/**
 * Pattern names with the names of their colours. The order of the keys decides the pattern numbers
 * in `seed`.
 */
const PATTERNS = { 水波纹: ['藏青', '雾蓝'], 千鸟格: ['黑色', '米白'], 小碎花: ['浅粉', '墨绿'] }

/**
 * Only the textile edition has these orders, and the menus below give a route to that edition
 * alone.
 */
function seed(session: Session) {
  if (session.company.edition !== 'textile') return
  // The numbers run from HX101 to HX103. Each colour is first ensured in the catalogue, so that
  // the pattern can refer to it by id.
  const known = Object.entries(PATTERNS).map(([name, colorNames], index) =>
    patterns.add(session, {
      name,
      number: `HX10${index + 1}`,
      colors: colorNames.map((colorName) => ({
        colorId: colors.ensure(session, { name: colorName }).id,
        colorName,
      })),
    }),
  )
  // Each header yields two orders, one for processing and one for development, with the same
  // pattern, picture and people.
  for (const [index, header] of seededHeaders(session).entries()) {
    const pattern = cycle(known, index)
    // This is the pattern's first colour, for every header.
    const { colorId, colorName } = cycle(pattern.colors, 0)
    const shared = { unitName: '米', priority: 1, picture: swatchOf(colorName) }
    // The quantity grows with the index: 600 for the first order, 1200 for the second. `numList`
    // refers to the entry in `skuItems` by its `num`, so both have to say J1.
    patternOrders.enter(session, {
      ...header,
      artItems: [
        {
          ...shared,
          artwareId: pattern.id,
          artwareName: pattern.name,
          colorId,
          artwareColorName: colorName,
          processType: header.status === Status.open ? 1 : 2,
          produceCount: 600 * (index + 1),
          unitPrice: 3.2,
          numList: ['J1'],
        },
      ],
      skuItems: [{ num: 'J1', productName: '涤纶春亚纺' }],
    })
    // The header calls these people `salesman` and `merchandiser`, but the view of a development
    // order reads `salesmanId` and `merchandiserId`, so the ids are copied across.
    patternDevelopments.enter(session, {
      ...header,
      salesmanId: header.salesman,
      merchandiserId: header.merchandiser,
      isFactoryDev: '0',
      items: [
        {
          ...shared,
          productName: '涤纶春亚纺',
          productNumber: '涤纶春亚纺',
          number: pattern.number,
          count: 20,
          priority$: '普通',
          devType: 2,
          devType$: '压小样',
          materialSource: 1,
          materialSource$: '客户来样',
          colorStandard: 2,
          colorStandard$: '对色样',
        },
      ],
    })
  }
}

/**
 * Development orders have no `save` or `confirm` among their generated routes, because
 * `saveDevelopment` serves both through one address. The colour list of an unknown pattern is an
 * empty page, not an error.
 */
export default defineArea({
  routes: {
    ...patternOrders.routes({
      save: '/jgc/productOrder/insertOrUpdate',
      detail: '/jgc/productOrder/detail',
      list: '/jgc/productOrder/list',
      confirm: '/jgc/productOrder/confirm',
      revoke: '/jgc/productOrder/revoke',
      remove: '/jgc/productOrder/del',
    }),
    ...patterns.routes({ list: '/jgc/artware/simpleList' }),
    'POST /jgc/artware/colorList': (query: ListQuery, { company }) =>
      paged(patterns.find(company, query.artwareId)?.colors ?? [], query),
    ...patternDevelopments.routes({
      detail: '/jgc/developOrder/detail',
      list: '/jgc/developOrder/list',
      revoke: '/jgc/developOrder/revoke',
    }),
    'POST /jgc/developOrder/insertOrUpdate': saveDevelopment,
  },

  after: ['partners', 'products'],
  seed,

  rights: [
    {
      module: 'exploitModule',
      group: 'deviseOrder',
      name: '开发单',
      actions: ['list', 'print'],
      editions: ['textile'],
    },
  ],
  menus: [
    {
      module: 'processModule',
      name: '花型加工记录',
      icon: 'flower-o',
      order: 30,
      route: { textile: '/sub-factory/process/processList' },
    },
    {
      module: 'exploitModule',
      name: '开发记录',
      icon: 'records-o',
      route: { textile: '/sub-factory/dev/devList' },
      needs: 'deviseOrder.list',
    },
  ],
})
