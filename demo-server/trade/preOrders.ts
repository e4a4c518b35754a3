/** A pre-order's counters are never stored: they follow from the documents made from it. */
import type { LineReference } from '@/api/salePreOrder'
import type { PreOrderItem, SalePreOrder } from '@/api/types/pre-order'
import type { Numeric } from '@/common/values'
import { currencies } from '../areas/accounts.ts'
import { saleOrders } from '../areas/saleOrders.ts'
import { warehouses } from '../areas/warehouses.ts'
import { Collection, DocumentKind, groupBy, isId, minus, now, refuse } from '../core/index.ts'
import { same, Status, sum, times } from '../core/index.ts'
import type { Company, Session, Stored } from '../core/index.ts'
import { completeGoods, viewGoods, type GoodsDocument, type GoodsLine } from './goods.ts'

type Line = PreOrderItem<GoodsLine['cloth']>
type Target = 'sale' | 'purchase'

export interface PreOrder extends SalePreOrder<Line> {
  /** The conversion was completed by hand. */
  closedToSale?: boolean
  closedToPurchase?: boolean
  /** The stock lists no longer count it as on order. */
  cleared?: boolean
}

/** How much of a line went into which document. */
const conversions = new Collection<LineReference & { documentId: string; count: Numeric }>(
  'preOrderConversions',
)

export const purchasePreOrders = new DocumentKind<GoodsDocument>('purchasePreOrders', {
  title: '采购订货单',
  prefix: 'CD',
  typeCode: 17,
  beforeSave: completeGoods,
  view: viewGoods,
})

const kinds = { sale: saleOrders, purchase: purchasePreOrders }

/** The documents of one kind that stand on a pre-order, and what they have taken of its lines. */
function progressOf(company: Company, order: Stored<PreOrder>, target: Target) {
  const made = kinds[target]
    .where(company, { sourceId: order.id })
    .filter(({ status }) => status !== Status.void)
  const taken = (line: Line) =>
    sum(made, ({ id }) => {
      const parts = conversions.where(company, { documentId: id })
      // A sales order that pulled the pre-order in by itself has taken all of it.
      if (parts.length === 0) return line.totalCount
      return sum(parts, (part) => (same(part.itemId, line.id) ? part.count : 0))
    })
  const closed = target === 'sale' ? order.closedToSale : order.closedToPurchase
  const isDone = closed || order.items?.every((line) => minus(line.totalCount, taken(line)) <= 0)
  return { ids: made.map(({ id }) => id), taken, state: made.length === 0 ? 1 : isDone ? 3 : 2 }
}

function view(order: Stored<PreOrder>, company: Company) {
  const sale = progressOf(company, order, 'sale')
  const purchase = progressOf(company, order, 'purchase')
  const goods = viewGoods(order, company)
  const isOnOrder = order.status === Status.confirmed && !order.cleared && sale.state !== 3
  return {
    ...goods,
    items: goods.items?.map((line) => ({
      ...line,
      productTypeName: line.productType$,
      alreadySaleOrderCount: sale.taken(line),
      alreadyPurchasePreorderCount: purchase.taken(line),
      alreadyOutProcedureCount: 0,
      saleQuantity: isOnOrder ? minus(line.totalCount, sale.taken(line)) : 0,
    })),
    saleOrderIds: sale.ids,
    saleOrderId: sale.ids[0] ?? '',
    isToOrder: sale.ids.length > 0 ? 1 : 0,
    purchasePreorderIds: purchase.ids,
    purchasePreorderId: purchase.ids[0] ?? '',
    outProcedureIds: [],
    convertSaleOrderStatus: sale.state,
    convertSaleOrderStatus$: ['待转销售', '部分转销售', '已转销售'][sale.state - 1],
    convertPurchasePreorderStatus: purchase.state,
    convertPurchasePreorderStatus$: ['待转采购', '部分转采购', '已转采购'][purchase.state - 1],
    convertOutProcedureStatus: 1,
    convertOutProcedurePurchasePreorderStatus: purchase.state,
    isMultipleToSale: company.config.isMultipleToSale,
    isMultipleSaleToPurchase: company.config.isMultipleSaleToPurchase,
  }
}

const isAmong = (state: unknown, states: unknown[]) => states.some((one) => same(one, state))

export const preOrders: DocumentKind<PreOrder> = new DocumentKind<PreOrder>('preOrders', {
  title: '订货单',
  prefix: 'DH',
  typeCode: 5,
  flowKey: 'salePreOrder',
  date: 'orderTime',
  filters: {
    convertSaleOrderStatusList: (order, states) => isAmong(order.convertSaleOrderStatus, states),
    convertPurchasePreorderStatusList: (order, states) =>
      isAmong(order.convertPurchasePreorderStatus, states),
  },
  beforeSave(order, session) {
    if (!isId(order.customerId) && !order.customerName) refuse('请选择客户')
    completeGoods(order, session)
    order.receives = (order.receives ?? []).map((row) => ({
      ...row,
      id: row.id || session.company.nextId(),
    }))
  },
  view,
  postings: ({ customerId: partyId, receives = [] }) =>
    receives.map(({ receiveAmount: paid, settleId }) => ({
      side: 'customer',
      partyId,
      paid,
      settleId,
    })),
})

function convertedLine(company: Company, line: Line, count: Numeric): GoodsLine {
  const { productId, colorId, specId, skuId, unitId, unitPrice, picture, remark } = line
  const totalCount = Number(count)
  const cloth = {
    textile: [{ count: totalCount }],
    zd: { unitId, num: totalCount },
    xb: { unitId, num: totalCount },
    bh: [],
  }[company.edition]
  return {
    productId,
    colorId,
    specId,
    skuId,
    unitId,
    unitPrice,
    picture,
    remark,
    warehouseId: warehouses.rows(company)[0]?.id,
    clothType: 1,
    cloth,
    totalCount,
    totalPieces: company.edition === 'textile' ? 1 : 0,
    totalPrice: times(totalCount, unitPrice),
  }
}

/** Makes one open document for each pre-order. Nothing is made unless every line can be. */
export function convert(
  session: Session,
  target: Target,
  asked: (LineReference & { count: Numeric })[],
) {
  const { company } = session
  const wanted = asked.filter(({ count }) => Number(count) > 0)
  if (wanted.length === 0) refuse('没有可转的数量')

  const plans = groupBy(wanted, ({ orderId }) => orderId).map((parts) => {
    const order = preOrders.get(company, parts[0].orderId)
    if (order.status !== Status.confirmed) refuse('只有已保存的订货单才能转单')
    const { taken, state } = progressOf(company, order, target)
    if (state === 3) refuse(`${order.number}已完成转单`)
    const items = parts.map(({ itemId, count }) => {
      const line = order.items?.find(({ id }) => same(id, itemId)) ?? refuse('订单项不存在')
      if (minus(line.totalCount, taken(line), count) < 0) refuse('转单数量不能大于待转数量')
      return convertedLine(company, line, count)
    })
    return { order, parts, items }
  })

  for (const { order, parts, items } of plans) {
    const { customerId, customerName, salesman, storeId } = order
    const { currencyId, currencyName, currencySign } = order
    const exchangeRate = currencies.where(session.company, { id: currencyId })[0]?.exchangeRate ?? 1
    const document = kinds[target].enter(session, {
      ...preOrders.source(order),
      salesman,
      storeId,
      currencyId,
      currencyName,
      currencySign,
      exchangeRate,
      ...(target === 'sale' && { customerId, customerName, saleTime: now().slice(0, 16) }),
      items,
    })
    for (const part of parts) conversions.add(session, { ...part, documentId: document.id })
    preOrders.log(session, order, `转${kinds[target].options.title}`, document.number)
  }
}

export function voidConverted(session: Session, sourceId: unknown) {
  for (const kind of Object.values(kinds)) {
    for (const { id, status } of kind.where(session.company, { sourceId })) {
      if (status !== Status.void) kind.revoke(session, id, Status.void)
    }
  }
}
