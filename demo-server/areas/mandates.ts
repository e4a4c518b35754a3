/** Access codes: through one, a company reads the processing orders that another company has for it. */
import type { AccessCode, SharedOrder } from '@/api/accessCode'
import type { ProcedureState, ProcessingOrder, ProcessingSkuItem } from '@/api/types/processing'
import type { Id } from '@/common/values'
import { Collection, cycle, daysAgo, defineArea, now, page, paged } from '../core/index.ts'
import { refuse, same, sum, type Context, type ListQuery } from '../core/index.ts'
import { customers } from './partners.ts'
import { LAMINATION, processingOrders } from './processingOrders.ts'

interface Mandate {
  code: string
  /** A login name of the factory. */
  factory: string
  /** The position, among the factory's customers, of the one that the code stands for. */
  customer: number
  /**
   * Its presence alone makes the code bound: binding sets it, revoking clears it, and the shared
   * orders depend on it.
   */
  bindTime?: string
}

/** Kept with the company that may bind them. */
const accessCodes = new Collection<Mandate>('accessCodes')

const FINISHED = 8
const PROCEDURES = ['验布', '贴合', '压花', '打卷']

/**
 * Searches only the codes kept with the caller's company, so a code kept with another company is
 * refused as invalid.
 */
const byCode = ({ company }: Context, code: string) =>
  accessCodes.rows(company).find((one) => one.code === code) ?? refuse('该码无效')

/**
 * Resolves the stored login name and position afresh on each call. The customer is found by
 * position, so a change in the order of the factory's customer rows would make the same code stand
 * for someone else.
 */
function partiesOf(mandate: Mandate, { world }: Context) {
  const { company: factory } = world.find(mandate.factory) ?? refuse('工厂不存在')
  return { mandate, factory, customer: cycle(customers.rows(factory), mandate.customer) }
}

const bindingsOf = (context: Context) =>
  accessCodes
    .rows(context.company)
    .filter(({ bindTime }) => bindTime)
    .map((mandate) => partiesOf(mandate, context))

/** An order in work stands at its second procedure. */
function proceduresOf({ processingStatus, orderTime }: ProcessingOrder): ProcedureState[] {
  // With status 1 all four procedures are finished. With any other status `done` is 1: 验布 is
  // finished, 贴合 is at index 1 and so in work, and 压花 and 打卷 are waiting. The finish time is
  // simply the order's own time.
  const done = same(processingStatus, 1) ? PROCEDURES.length : 1
  return PROCEDURES.map((procedureName, index) =>
    index < done
      ? { procedureName, state: FINISHED, state$: '已完成', finishTime: orderTime }
      : { procedureName, state: 1, state$: index === done ? '加工中' : '待加工' },
  )
}

/**
 * Compares the label because the numeric state cannot tell the steps apart: the one in work and
 * those waiting both have state 1. Changing the label in `proceduresOf` means changing it here
 * too.
 */
const begunOf = (order: ProcessingOrder) =>
  proceduresOf(order).filter(({ state$ }) => state$ !== '待加工')

/**
 * Builds what the reading company gets as a new object, leaving the factory's order untouched. For
 * a lamination only the main lines remain, and the roll count of an art without its own is summed
 * over those remaining lines.
 */
function share(order: ProcessingOrder, companyName: string): SharedOrder {
  // The base fabrics of a lamination become part of the cloth that comes back.
  const isShared = ({ isMain }: ProcessingSkuItem) =>
    !same(order.byArtId, LAMINATION) || same(isMain, 1)
  // Lines without a `skuId` fall back to their own id, since the list of procedures below refers
  // to its line by that field.
  const skuItems = (order.skuItems ?? [])
    .filter(isShared)
    .map((line) => ({ ...line, skuId: line.skuId || line.id }))
  return {
    ...order,
    companyName,
    skuItems,
    artItems: order.artItems?.map((art) => ({
      ...art,
      rollupCount: art.rollUpCount ?? sum(skuItems, (line) => line.rollUpCount),
    })),
    processProcedureCurrentList: skuItems.map(({ skuId }) =>
      proceduresOf(order).map((step) => ({ ...step, skuId })),
    ),
  }
}

/**
 * Computed anew for every request from the factories' confirmed orders, so nothing is copied into
 * the reading company, and revoking a code hides its orders at once. Each order is viewed with the
 * factory's company, because the customer and the orders are rows of that company and not of the
 * reader's.
 */
const sharedOrders = (context: Context) =>
  bindingsOf(context).flatMap(({ factory, customer }) =>
    processingOrders
      .confirmed(factory)
      .filter(({ customerId }) => same(customerId, customer.id))
      .map((order) => share(processingOrders.view(factory, order), factory.profile.name)),
  )

/**
 * Gives one record per art, so an order without arts does not appear in the record list. Product,
 * count and unit fall back to the order's first remaining line, and the procedure shown is the
 * last one begun.
 */
function recordsOf(order: SharedOrder) {
  const current = begunOf(order).at(-1)
  const [line] = order.skuItems ?? []
  return (order.artItems ?? []).map((art) => ({
    id: art.id,
    orderId: order.id,
    orderNo: order.number,
    orderTime: order.orderTime,
    orderArtCompanyName: order.companyName,
    deliveryTime: order.deliveryTime,
    procedureName: current?.procedureName,
    procedureState: current?.state,
    procedureState$: current?.state$,
    workshopId: order.workshopId,
    customerNumber: art.artwareName,
    productName: line?.productName,
    count: art.produceCount ?? line?.totalCount,
    rollupCount: art.rollupCount,
    unitName: art.unitName ?? line?.unitName,
    remark: order.remark,
    pictureList: art.pictureList,
  }))
}

type RecordQuery = ListQuery & { stateList?: unknown[]; notInStateList?: unknown[] }

/**
 * The two state lists treat absence alike but emptiness differently: a missing `stateList` lets
 * every record through, while an empty one lets none through. A missing or empty `notInStateList`
 * excludes nothing. Both are taken out of the query before paging, which gets just the rest.
 */
function listRecords({ stateList, notInStateList, ...query }: RecordQuery, context: Context) {
  const rows = sharedOrders(context)
    .flatMap(recordsOf)
    .filter(({ procedureState }) => stateList?.includes(procedureState) ?? true)
    .filter(({ procedureState }) => !notInStateList?.includes(procedureState))
  return paged(rows, query, { date: 'orderTime', keyword: ['orderNo', 'orderArtCompanyName'] })
}

export default defineArea({
  routes: {
    'POST /customer/accessCode/scan'({ code }: { code: string }, context): AccessCode {
      const { mandate, factory, customer } = partiesOf(byCode(context, code), context)
      // Scanning only reads and binds nothing. `companyId` stays undefined until the code is
      // bound.
      return {
        factoryName: factory.profile.name,
        customerName: customer.name,
        isBind: Boolean(mandate.bindTime),
        companyId: mandate.bindTime && context.company.id,
      }
    },
    'POST /customer/accessCode/binding'({ code }: { code: string }, context) {
      const mandate = byCode(context, code)
      // The refusal throws before the assignment happens, so a second attempt keeps the time of
      // the first binding.
      mandate.bindTime = mandate.bindTime ? refuse('该码已绑定公司') : now()
    },
    'POST /customer/accessCode/accessList'(query: ListQuery, context) {
      const rows = bindingsOf(context).map(({ mandate, factory, customer }) => ({
        id: customer.id,
        companyName: factory.profile.name,
        bindTime: mandate.bindTime,
      }))
      return page(rows, query)
    },
    'POST /customer/accessCode/revokeAccess'({ customerId }: { customerId: Id }, context) {
      // The client knows a binding by the customer's id, as given out by the access list. Clearing
      // the time keeps the code itself, which can then be bound again.
      const binding = bindingsOf(context).find(({ customer }) => same(customer.id, customerId))
      const { mandate } = binding ?? refuse('绑定不存在')
      mandate.bindTime = undefined
    },
    'POST /share/orderArt/list': listRecords,
    'POST /share/productOrder': ({ orderId }: { orderId: Id }, context) =>
      sharedOrders(context).find(({ id }) => same(id, orderId)) ?? refuse('加工单不存在'),
    'POST /yhc/procedureState/listForCurState'({ orderArtId }: { orderArtId: Id }, context) {
      // The id is that of an art, so the order is found through its arts. An unknown id gives an
      // empty list and not a refusal; otherwise the latest step comes first.
      const order = sharedOrders(context).find(({ artItems }) =>
        artItems?.some(({ id }) => same(id, orderArtId)),
      )
      return order ? begunOf(order).toReversed() : []
    },
  },

  seed(session) {
    // Only textile companies get codes. Each names the other as the factory, with JG1001 bound
    // thirty days ago and JG1002 still unbound.
    if (session.company.edition !== 'textile') return
    // The two textile companies work for each other.
    const factory = session.company.profile.accounts.boss === 'textile' ? 'approval' : 'textile'
    accessCodes.add(session, { code: 'JG1001', factory, customer: 1, bindTime: daysAgo(30) })
    accessCodes.add(session, { code: 'JG1002', factory, customer: 2 })
  },

  // prettier-ignore
  menus: [
    { module: 'processModule', name: '已绑定工厂', icon: 'link-o', route: { textile: '/sub-factory/mandate/companyList' }, order: 80 },
  ],
})
