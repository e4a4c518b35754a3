/** Production orders, the archives of finished products, and the purchase of shortfalls. */
import type { Archive, FinishedGoodsEntry, MaterialQuery } from '@/api/manufactureOrder'
import type { ById } from '@/api/types/common'
import type { MaterialPurchase } from '@/api/types/production-order'
import type { Id } from '@/common/values'
import { Collection, defineArea, isId, now, plus, refuse, same, Status } from '../core/index.ts'
import type { Company, Session } from '../core/index.ts'
import { seedProduction } from '../seeds/production.ts'
import { purchasePreOrders } from '../trade/prePurchases.ts'
import { assets, completeMaterial, completeProcedure, occupied } from '../trade/production.ts'
import { materialPurchases, procedures, productionOrders } from '../trade/production.ts'
import { purchaseOf, type Order } from '../trade/production.ts'
import { bookStock, stockOf } from '../trade/stock.ts'
import { finishedOn, openTasks, productionTasks } from '../trade/workshop.ts'
import { colors, specs } from './catalogue.ts'
import { products, skuOf } from './products.ts'

/** One for each finished product, whatever its spec and colour. */
const archives = new Collection<Archive>('productArchives')

/**
 * Gives undefined for a product that has no archive yet, so callers must allow for that.
 */
const archiveOf = (company: Company, { productId }: Archive) =>
  archives.where(company, { productId })[0]

/**
 * Creates the product's archive on first use, then replaces only the lists it is given. Updating
 * the materials therefore leaves the procedures alone and the other way round, but a list that is
 * given replaces the old one entirely.
 */
function updateArchive(session: Session, productId: Id | undefined, lines: Archive) {
  // Has to come before ensure, which would otherwise leave an archive for a product that does not
  // exist.
  if (!products.find(session.company, productId)) refuse('成品不存在，请先保存生产单')
  Object.assign(archives.ensure(session, { productId }), lines)
}

/**
 * Archive lines are handed out as templates, without the ids they have in the archive, so they
 * can't be mistaken for lines of an order that is filled from them.
 */
const withoutId = <Line extends { id?: Id }>({ id: _id, ...line }: Line) => line

/** A spec or a colour that was only typed is asked for by its name. */
const skuIn = (company: Company, query: MaterialQuery) =>
  skuOf(products.find(company, query.productId ?? query.materialId), {
    colorId: query.colorId ?? colors.where(company, { name: query.colorName })[0]?.id,
    specId: query.specId ?? specs.where(company, { name: query.specName })[0]?.id,
  })

/** A name that is sent without its id replaces what was picked before. */
const UNPICKED = { productId: '', specId: '', colorId: '', unitId: '' }

/**
 * The finished count is worked out from the workshop's records at each reading and not taken from
 * the order. Both the detail route and saveOrder answer with this, so the page sees the same shape
 * either way.
 */
function detailOf(company: Company, id: Id) {
  const order = productionOrders.view(company, productionOrders.get(company, id))
  const procedureItems = order.procedureItems?.map((line) => ({
    ...line,
    finishCount: finishedOn(company, line.id),
  }))
  return { ...order, procedureItems }
}

/** Confirming an order fixes its piece rates and opens its tasks. */
function saveOrder(draft: Order, session: Session) {
  const { company } = session
  const confirms = same(draft.status, Status.confirmed)
  // On confirming, a procedure with a rate of 4.5 has its cost confirmed, while one with a blank
  // or zero rate does not. A blank quantity becomes the order's total: with 200 to produce, blank
  // turns into 200 and a typed 50 stays. An order that is not being confirmed keeps its blanks.
  const procedureItems = draft.procedureItems?.map((line) => ({
    ...line,
    confirmCost: confirms && Number(line.cost) > 0,
    produceCount: line.produceCount || (confirms ? draft.produceTotal : line.produceCount),
  }))
  const order = productionOrders.save(session, { ...UNPICKED, ...draft, procedureItems })
  // Looked up after the save, because a new order has no id before it. Confirming an order again
  // finds its tasks and opens no second set.
  const isRepeat = productionTasks.where(company, { produceOrderId: order.id }).length > 0
  if (confirms && !isRepeat) openTasks(session, order, now())
  return detailOf(company, order.id)
}

/**
 * Books finished goods of a confirmed order into its warehouse and keeps a running total on the
 * order: entries of 30 and then 20 leave an enterCount of 50.
 */
function stockEnter({ id, count, unitPrice }: FinishedGoodsEntry, session: Session) {
  const order = productionOrders.get(session.company, id)
  if (order.status !== Status.confirmed) refuse('生产单尚未确认')
  // Written as a negated comparison so that text which is not a number is refused too; NaN
  // compared with anything is false, and a plain test for zero or less would let it pass.
  if (!(Number(count) > 0)) refuse('请填写入库数量')
  // Each entry gets a fresh sourceId, so several entries of one order remain distinct in the stock
  // records.
  const source = { ...productionOrders.source(order), sourceId: session.company.nextId() }
  const { skuId, warehouseId } = order
  bookStock(session, source, [{ skuId, warehouseId, num: Number(count), unitPrice }])
  // Raised only after the stock has been booked, so a booking that fails leaves the order's count
  // unchanged.
  order.enterCount = plus(order.enterCount, count)
}

/**
 * Offers both sides of a purchase of one material: the lines of open production orders in this
 * warehouse that still have no purchase, and the open purchase pre-orders to which they could be
 * added.
 */
function dataList({ warehouseId, materialSkuId }: MaterialQuery, { company }: Session) {
  const lines = productionOrders
    .where(company, { warehouseId, status: Status.open })
    .flatMap(({ number, bomItems = [] }) => bomItems.map((line) => ({ ...line, number })))
    .filter((line) => same(line.materialSkuId, materialSkuId) && !purchaseOf(company, line.id))
  // Only bookings with this material as their single line qualify, because toPreorder sends a list
  // of exactly one line and has no place for others.
  const preorders = purchasePreOrders
    .select(company, { status: Status.open })
    .filter(({ items = [] }) => items.length === 1 && same(items[0]?.skuId, materialSkuId))
  // The supplier goes out under the customer names, and toPreorder reads customerId back as the
  // supplier.
  return {
    bomItems: lines.map(({ id, number, materialCount, remark }) => ({
      bomId: id,
      produceOrderNumber: number,
      materialCount,
      remark,
    })),
    sourceItems: preorders.map((preorder) => ({
      preorderId: preorder.id,
      preorderNumber: preorder.number,
      customerId: preorder.supplierId,
      customerName: preorder.supplierName,
      totalCount: preorder.totalCount,
      unitName: preorder.items?.[0]?.unitName,
      unitPrice: preorder.items?.[0]?.unitPrice,
      createTime: preorder.createTime,
    })),
  }
}

/**
 * Writes one purchase pre-order for a material, then records which production lines it covers. All
 * checks come first, so a refusal leaves nothing behind.
 */
function toPreorder(purchase: MaterialPurchase, session: Session) {
  const { company } = session
  const { customerId, preorderId, totalCount, unitPrice, remark, bomItems } = purchase
  if (!isId(customerId)) refuse('请选择供应商')
  if (!(Number(totalCount) > 0)) refuse('请填写采购总数量')
  // An id that was sent wins; otherwise the material is looked up by product, spec and colour.
  // Refuse never returns, so skuId is certain to be set below.
  const skuId = purchase.materialSkuId ?? skuIn(company, purchase)?.id ?? refuse('原材料不存在')
  // With a preorderId the draft goes to the booking chosen in dataList; without one it has no id
  // and makes a new booking.
  const draft = {
    id: preorderId,
    supplierId: customerId,
    salesman: session.user.id,
    orderTime: purchase.preorderTime,
    remark,
    items: [{ skuId, totalCount, unitPrice, cloth: { num: totalCount } }],
  }
  const { id } = purchasePreOrders.enter(session, draft)
  // Needs the id from the step above. Lines of 30 and 20 bought together give two records with the
  // same preorderId, each with its own count.
  for (const { bomId = '', itemCount } of bomItems) {
    materialPurchases.add(session, { bomId, preorderId: id, count: itemCount })
  }
}

export default defineArea({
  routes: {
    ...procedures.routes({ all: '/xbc/procedure/simpleList', detail: '/xbc/procedure/detail' }),
    ...assets.routes({ all: '/asset/simpleList', detail: '/asset/detail' }),
    ...productionOrders.routes({ list: '/xbc/produceOrder/list' }),
    'GET /xbc/produceOrder/detail': ({ id }: ById, { company }) => detailOf(company, id),
    'POST /xbc/produceOrder/insertOrUpdate': saveOrder,
    'POST /xbc/produceOrder/enterCount': ({ id }: ById, { company }) => ({
      count: productionOrders.get(company, id).enterCount,
    }),
    'POST /xbc/produceOrder/stockEnter': stockEnter,
    'POST /xbc/produceOrder/useCount': (query: MaterialQuery, { company }) => ({
      occupyCount: occupied(company, skuIn(company, query)?.id, query.warehouseId),
    }),
    'POST /xbc/stock/productNum': (query: MaterialQuery, { company }) => {
      // An unknown combination gives no sku, and the cost price is then answered as 0.
      const sku = skuIn(company, query)
      const { num } = stockOf(company, sku?.id, query.warehouseId)
      return { num, enterUnitPrice: sku?.costPrice ?? 0 }
    },

    'POST /xbc/skuBom/list': (query: Archive, { company }) =>
      archiveOf(company, query)?.bomItems?.map(withoutId) ?? [],
    'POST /xbc/skuProcedure/list': (query: Archive, { company }) =>
      (archiveOf(company, query)?.procedureItems ?? []).map(({ employees, ...line }) => ({
        ...withoutId(line),
        outCustomerId: line.outCustomerId || '0',
        employeeList: employees?.map(withoutId),
      })),
    'POST /xbc/skuBom/update'({ productId, placeTotal, bomItems = [] }: Archive, session) {
      // What one piece needs follows from it.
      if (!(Number(placeTotal) > 0)) refuse('请填写生产总数量')
      // The rate is the need per finished piece: 50 of a material for 200 pieces gives 0.25. Where
      // the division gives 0 or NaN, the rate that was sent is kept. The preorderId is dropped,
      // since a purchase belongs to one order and not to the product.
      updateArchive(session, productId, {
        bomItems: bomItems.map(({ preorderId: _purchase, ...line }) => ({
          ...completeMaterial(session, line),
          materialRate: Number(line.materialCount) / Number(placeTotal) || line.materialRate,
        })),
      })
    },
    'POST /xbc/skuProcedure/update': ({ productId, procedureItems = [] }: Archive, session) =>
      updateArchive(session, productId, {
        // How many are made is for each order to say.
        procedureItems: procedureItems.map((line) =>
          completeProcedure(session, { ...line, produceCount: '' }),
        ),
      }),

    'POST /xbc/preorderOrder/dataList': dataList,
    'POST /xbc/preorderOrder/toPreorder': toPreorder,
    'POST /xbc/preorderOrder/detail': ({ bomId }: { bomId: Id }, { company }) => {
      // Refuse throws, so the destructuring never meets an undefined value.
      const { preorder } = purchaseOf(company, bomId) ?? refuse('该原材料还没有采购订货单')
      return { ...preorder, unitPrice: preorder.items?.[0]?.unitPrice }
    },
  },

  menus: [
    {
      module: 'productionModule',
      name: '生产排单',
      icon: 'orders-o',
      route: { xb: '/sub-procedure/productionList' },
      order: 10,
    },
  ],

  after: ['stock', 'staff', 'partners', 'saleOrders', 'preOrders', 'stockDocuments'],
  seed(session) {
    // The mill has orders too, because the demo's workshop user works there.
    if (!['xb', 'textile'].includes(session.company.edition)) return
    const { bomItems, procedureItems } = seedProduction(session)
    // The first three products get archives with the same contents, but the lines are completed
    // anew for each of them.
    for (const { id } of products.rows(session.company).slice(0, 3)) {
      updateArchive(session, id, {
        bomItems: bomItems.map((line) => completeMaterial(session, line)),
        procedureItems: procedureItems.map((line) => completeProcedure(session, line)),
      })
    }
  },
})
