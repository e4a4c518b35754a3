/** Picking notes, as far as the print pages read them. */
import type { PickingNote } from '@/api/saleDistribution'
import type { Id } from '@/common/values'
import { cycle, daysAgo, defineArea, DocumentKind, now, plus, Status } from '../core/index.ts'
import { seededLine } from '../seeds/lines.ts'
import { completeGoods, viewGoods, type GoodsDocument } from '../trade/goods.ts'
import { customers } from './partners.ts'
import { employees } from './staff.ts'
import { warehouses } from './warehouses.ts'

type Note = GoodsDocument & Omit<PickingNote, 'items'> & { printTime?: string }

export const pickingNotes = new DocumentKind<Note>('pickingNotes', {
  title: '配货单',
  prefix: 'PH',
  typeCode: 38,
  beforeSave: completeGoods,
  view(note, company) {
    const goods = viewGoods(note, company)
    return { ...goods, deliveryType$: goods.deliveryTypeName }
  },
})

export default defineArea({
  routes: {
    ...pickingNotes.routes({ detail: '/saleDistribution/detail' }),
    'POST /saleDistribution/batchUpdatePrintNum': ({ ids }: { ids: Id[] }, { company }) => {
      for (const note of ids.map((id) => pickingNotes.get(company, id))) {
        Object.assign(note, { printNum: plus(note.printNum, 1), printTime: now() })
      }
    },
  },

  after: ['saleOrders'],
  seed(session) {
    const { company } = session
    if (company.edition !== 'textile') return
    const customer = cycle(customers.rows(company), 0)
    pickingNotes.enter(session, {
      status: Status.confirmed,
      customerId: customer.id,
      warehouseId: warehouses.rows(company)[0]?.id,
      salesman: cycle(employees.rows(company), 2).id,
      businessName: session.user.name,
      receiverName: customer.contactName,
      deliveryType: 1,
      deliveryTime: daysAgo(0).slice(0, 10),
      remark: '下午三点前备好',
      items: [0, 2].map((index) => seededLine(company, index)),
    })
  },
})
