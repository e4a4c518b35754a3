/** Colour cards and sample boards that customers are given. */
import type { ColorCardRecord } from '@/api/colorCardReceive'
import type { ById } from '@/api/types/common'
import {
  cycle,
  daysAgo,
  defineArea,
  DocumentKind,
  isId,
  refuse,
  same,
  Status,
  times,
} from '../core/index.ts'
import { seededLine } from '../seeds/lines.ts'
import { completeGoods, stockChanges, viewGoods } from '../trade/goods.ts'
import { booksStock } from '../trade/stock.ts'
import { customers } from './partners.ts'
import { employees, stores } from './staff.ts'

/**
 * Records which colour cards and sample boards a customer received, as documents with an approval
 * flow. Saving checks the customer and completes the goods, the view adds display names, and the
 * effect turns some of the lines into stock changes. The seed adds three records, in the textile
 * edition only.
 */
const KINDS = ['', '色卡', '送板', '做色卡']
/**
 * A line is taken from stock only if its subStockType has this value. The seeded lines carry 1 and
 * so leave the stock alone.
 */
const DEDUCTED_AT_ONCE = 2

const colorCardRecords = new DocumentKind<ColorCardRecord>('colorCardRecords', {
  title: '色卡送板',
  prefix: 'SB',
  typeCode: 57,
  flowKey: 'colorCardRecord',
  date: 'receiveDate',
  // Either an id or a typed name is enough, so a record can name a customer who isn't in the list.
  beforeSave(record, session) {
    if (!isId(record.customerId) && !record.customerName) refuse('请选择客户')
    delete record.ids
    completeGoods(record, session)
  },
  // The empty first entry of KINDS lets receiveType serve directly as the index: 3 gives 做色卡. A
  // missing or unknown type gives undefined.
  view: (record, company) => ({
    ...viewGoods(record, company),
    receiveType$: KINDS[Number(record.receiveType)],
  }),
  effects: [
    booksStock((record, company) => {
      // The filtered lines go into a new object, so the record itself keeps all of its lines. A
      // record without items passes undefined on.
      const items = record.items?.filter((line) => same(line.subStockType, DEDUCTED_AT_ONCE))
      // The sign is negative because the goods leave the warehouse.
      return stockChanges({ items }, company, -1)
    }),
  ],
})

export default defineArea({
  routes: {
    ...colorCardRecords.routes({
      list: '/colorCardReceive/list',
      detail: '/colorCardReceive/detail',
      save: '/colorCardReceive/insertOrUpdate',
      remove: '/colorCardReceive/del',
    }),
    'POST /colorCardReceive/saveToUpdate': ({ id }: ById, session) => {
      // Despite the route's name, no changes are saved here: the record is only revoked, by its
      // id.
      colorCardRecords.revoke(session, id)
    },
  },

  after: ['saleOrders'],
  seed(session) {
    const { company } = session
    if (company.edition !== 'textile') return
    for (const index of [0, 1, 2]) {
      const customer = cycle(customers.rows(company), index + 1)
      const { productId, colorId, skuId, unitId, warehouseId, costPrice, picture } = seededLine(
        company,
        index * 2,
        false,
      )
      // Only the fields that identify and price the goods are taken over. Count and total are set
      // below, so they can't disagree with each other.
      const goods = { productId, colorId, skuId, unitId, warehouseId, costPrice, picture }
      const receiveType = index === 1 ? 3 : 2
      const count = 2 + index
      // The three records are 8, 5 and 2 days old with counts of 2, 3 and 4. The first two are
      // confirmed and the last stays open, so both states can be seen.
      colorCardRecords.enter(session, {
        status: index === 2 ? Status.open : Status.confirmed,
        createTime: daysAgo(8 - index * 3),
        receiveDate: daysAgo(8 - index * 3).slice(0, 16),
        customerId: customer.id,
        salesman: cycle(employees.rows(company), index).id,
        storeId: stores.rows(company)[0]?.id,
        receiveType,
        receiveMethod: 1,
        receiverName: customer.contactName,
        location: customer.locations?.[0],
        receives: [],
        receivePrice: 0,
        items: [
          {
            ...goods,
            receiveType,
            count,
            totalPrice: times(count, costPrice),
            subStockType: 1,
            subStockType$: '不扣库存',
          },
        ],
      })
    }
  },

  rights: [
    {
      module: 'saleModule',
      group: 'colorCardRecord',
      name: '色卡送板',
      editions: ['textile'],
      actions: ['list', 'add', 'edit', 'del', 'print'],
    },
  ],
  menus: [
    {
      module: 'saleModule',
      name: '色卡送板',
      icon: 'gift-card-o',
      route: { textile: '/sub-order/pages/colorCardReceiveList' },
      needs: 'colorCardRecord.list',
      order: 28,
    },
  ],
})
