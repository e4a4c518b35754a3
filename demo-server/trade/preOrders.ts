/** A pre-order's counters are never stored: they follow from the documents made from it. */
import type { PreOrderItem, SalePreOrder } from '@/api/types/pre-order'
import { currencies } from '../areas/accounts.ts'
import { findSku } from '../areas/products.ts'
import { saleOrders } from '../areas/saleOrders.ts'
import { DocumentKind, isId, minus, now, refuse, same, Status } from '../core/index.ts'
import type { Company, Session, Stored } from '../core/index.ts'
import { completeGoods, viewGoods, type GoodsLine } from './goods.ts'
import { convertLines, isAmong, progress, type Part } from './lineConversions.ts'
import { depositPostings, rowsToKeep } from './money.ts'
import { purchasePreOrders } from './prePurchases.ts'

type Line = PreOrderItem<GoodsLine['cloth']>
type Target = 'sale' | 'purchase'

export interface PreOrder extends SalePreOrder<Line> {
  /** The conversion was completed by hand. */
  closedToSale?: boolean
  /**
   * Kept apart from closedToSale, so that finishing the sale side by hand leaves the purchase side
   * open, and the other way round.
   */
  closedToPurchase?: boolean
  /** The stock lists no longer count it as on order. */
  cleared?: boolean
}

/**
 * Both convert and voidConverted read this map, so a target added here is also voided with its
 * booking. progressOf needs a branch of its own for it, since it takes whatever is not 'sale' for
 * a purchase.
 */
const kinds = { sale: saleOrders, purchase: purchasePreOrders }

/**
 * The settings say whether several conversions are allowed, while `once` means the opposite, hence
 * the negation; an unset setting counts as once. Of a line of 10, a sale order for 4 gives state 2
 * when several are allowed, but 3 when not. With no document standing the state is 1, whatever the
 * flags say.
 */
const progressOf = (company: Company, order: Stored<PreOrder>, target: Target) =>
  target === 'sale'
    ? progress(company, order, saleOrders, {
        closed: order.closedToSale,
        once: !Number(company.config.isMultipleToSale),
      })
    : progress(company, order, purchasePreOrders, {
        closed: order.closedToPurchase,
        once: !Number(company.config.isMultipleSaleToPurchase),
      })

function view(order: Stored<PreOrder>, company: Company) {
  const sale = progressOf(company, order, 'sale')
  const purchase = progressOf(company, order, 'purchase')
  const goods = viewGoods(order, company)
  // Decides whether saleQuantity shows a remainder or 0. Of 10 booked with 4 taken by sale orders,
  // 6 are still on order; once the state is 3 the line shows 0, even if 6 were never converted.
  // Purchases made from the booking play no part in it.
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

export const preOrders: DocumentKind<PreOrder> = new DocumentKind<PreOrder>('preOrders', {
  title: '订货单',
  prefix: 'DH',
  typeCode: 5,
  flowKey: 'salePreOrder',
  date: 'orderTime',
  filters: {
    // The state tested is the one that view derives, so it moves when sale orders are made or
    // voided, without the booking being saved again.
    convertSaleOrderStatusList: (order, states) => isAmong(order.convertSaleOrderStatus, states),
    convertPurchasePreorderStatusList: (order, states) =>
      isAmong(order.convertPurchasePreorderStatus, states),
  },
  beforeSave(order, session) {
    // A typed name is enough here; the booking is refused when it has neither a valid id nor a
    // name.
    if (!isId(order.customerId) && !order.customerName) refuse('请选择客户')
    completeGoods(order, session)
    // Rows sent back keep their ids and new ones get the next id of the company. A missing list
    // becomes an empty one.
    order.receives = rowsToKeep(order.receives, session.company)
  },
  view,
  postings: depositPostings,
})

/** What the goods cost us in the unit of the line. */
function purchasePriceOf(company: Company, { skuId, unitId }: GoodsLine) {
  const sku = findSku(company, skuId)?.sku
  // The price set for the very unit of the line goes first, then the SKU's entry price, then its
  // cost price. Since `??` skips just null and undefined, a price of 0 stands. The result is
  // undefined when the SKU is not found.
  const pack = sku?.barCodes?.find((row) => same(row.unitId, unitId))
  return pack?.purchasePrice ?? sku?.enterUnitPrice ?? sku?.costPrice
}

export function convert(session: Session, target: Target, asked: Part[]) {
  const { company } = session
  convertLines(session, asked, {
    from: preOrders,
    to: kinds[target],
    // Progress is measured per target: a line of 10 that went wholly into sale orders can still be
    // turned into a purchase of 10.
    progressOf: (order) => progressOf(company, order, target),
    priceOf: (line) => (target === 'sale' ? line.unitPrice : purchasePriceOf(company, line)),
    header({ customerId, customerName, currencyId, currencyName, currencySign }) {
      // Purchase prices are in the company's own currency.
      if (target === 'purchase') return {}
      // The rate is looked up in the currency list at the moment of conversion and is 1 when none
      // is found there.
      const exchangeRate = currencies.where(company, { id: currencyId })[0]?.exchangeRate ?? 1
      return {
        currencyId,
        currencyName,
        currencySign,
        exchangeRate,
        customerId,
        customerName,
        saleTime: now().slice(0, 16),
        receiveType: 3,
        deliveryType: 1,
        isAutoCutStock: 1,
      }
    },
  })
}

/**
 * Takes back what was made from a booking, sale orders and purchase pre-orders alike. As progress
 * leaves void documents out, the booking then counts as unconverted in both directions.
 */
export function voidConverted(session: Session, sourceId: unknown) {
  for (const kind of Object.values(kinds)) {
    for (const { id, status } of kind.where(session.company, { sourceId })) {
      // Documents that are already void are passed over, so that they are not revoked a second
      // time.
      if (status !== Status.void) kind.revoke(session, id, Status.void)
    }
  }
}
