/** Turning a booking's lines into other documents, and telling from those how far that has gone. */
import type { LineReference } from '@/api/salePreOrder'
import type { UnitQuantity } from '@/api/types/document'
import type { Numeric } from '@/common/values'
import { products } from '../areas/products.ts'
import { warehouses } from '../areas/warehouses.ts'
import {
  Collection,
  decimal,
  groupBy,
  isId,
  minus,
  plus,
  refuse,
  same,
  Status,
  sum,
  times,
} from '../core/index.ts'
import type { Company, DocumentKind, Draft, Session, Stored } from '../core/index.ts'
import type { GoodsDocument, GoodsLine } from './goods.ts'

export type Part = LineReference & { count: Numeric }

/** Of the kind of document that is made, only this much is needed. */
type Target = Pick<DocumentKind<GoodsDocument>, 'where' | 'enter'> & { options: { title: string } }

/** How much of a line went into which document. */
const conversions = new Collection<Part & { documentId: string }>('preOrderConversions')

/** A client reopens a confirmed booking by saving it as open. */
export function saveBooking<Booking extends GoodsDocument>(
  kind: DocumentKind<Booking>,
  draft: Draft<Booking>,
  session: Session,
) {
  const stored = kind.find(session.company, draft.id)
  if (stored?.status === Status.confirmed && same(draft.status, Status.open)) {
    kind.revoke(session, stored.id)
  }
  return kind.view(session.company, kind.save(session, draft))
}

export const isAmong = (state: unknown, states: unknown[]) => states.some((one) => same(one, state))

/**
 * The documents of one kind that stand on a booking, and what they have taken of its lines. What
 * they leave stays open until it is `closed` by hand, unless a booking is converted only once.
 */
export function progress(
  company: Company,
  order: Stored<GoodsDocument>,
  kind: Target,
  { closed, once }: { closed?: boolean; once: boolean },
) {
  const made = kind
    .where(company, { sourceId: order.id })
    .filter(({ status }) => status !== Status.void)
  const parts = made.flatMap(({ id }) => conversions.where(company, { documentId: id }))
  const pulledIn = made
    .filter(({ id }) => !parts.some(({ documentId }) => documentId === id))
    .flatMap(({ items = [] }) => items)
  const taken = (line: GoodsLine) => {
    const converted = sum(parts, (part) => (same(part.itemId, line.id) ? part.count : 0))
    // An order that pulled the booking in by itself tells only the goods.
    const found = sum(pulledIn, (one) => (same(one.skuId, line.skuId) ? one.totalCount : 0))
    return Math.min(plus(converted, found), Math.max(converted, Number(line.totalCount)))
  }
  const isDone =
    closed || once || order.items?.every((line) => minus(line.totalCount, taken(line)) <= 0)
  return { ids: made.map(({ id }) => id), taken, state: made.length === 0 ? 1 : isDone ? 3 : 2 }
}

/** The product's units, with the quantity in the one that the line counts in, and its part of the other. */
function pairOf(company: Company, line: GoodsLine, count: number): UnitQuantity {
  const { stockUnitId, otherUnitId } = products.find(company, line.productId) ?? {}
  const booked = Array.isArray(line.cloth) ? {} : line.cloth
  const inUnit = (unitId: unknown, whole: Numeric) => {
    if (isId(unitId) && same(unitId, line.unitId)) return count
    if (!Number(whole)) return undefined
    return decimal(whole).times(count).div(Number(line.totalCount)).round(2).toNumber()
  }
  return {
    unitId: stockUnitId,
    num: inUnit(stockUnitId, booked?.num),
    otherUnitId,
    otherUnitNum: inUnit(otherUnitId, booked?.otherUnitNum),
  }
}

/** With the fee for contract processing, which is due for each started unit of weight. */
function amountsOf({ rawType, unitWeight, processUnitPrice, unitPrice }: GoodsLine, count: number) {
  const productPrice = times(count, unitPrice)
  if (!Number(processUnitPrice)) return { totalPrice: productPrice }
  const unitWeightCount = Math.ceil(times(unitWeight, count, 4))
  const processPrice = times(processUnitPrice, unitWeightCount)
  const totalPrice = plus(productPrice, processPrice)
  const fee = { rawType, unitWeight, processUnitPrice, unitWeightCount, processPrice }
  return { ...fee, productPrice, totalPrice }
}

function convertedLine(company: Company, line: GoodsLine, count: Numeric): GoodsLine {
  const { productId, colorId, specId, skuId, unitId, unitPrice, picture, attachId, remark } = line
  const totalCount = Number(count)
  const cloth = {
    textile: [{ count: totalCount }],
    zd: pairOf(company, line, totalCount),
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
    attachId,
    remark,
    warehouseId: warehouses.rows(company)[0]?.id,
    clothType: 1,
    cloth,
    totalCount,
    totalPieces: company.edition === 'textile' ? 1 : 0,
    ...amountsOf(line, totalCount),
  }
}

interface Conversion<Booking extends GoodsDocument> {
  from: DocumentKind<Booking>
  to: Target
  progressOf(order: Stored<Booking>): ReturnType<typeof progress>
  /** What the new document takes besides source, salesman, store and lines. */
  header(order: Stored<Booking>): GoodsDocument
  /** The line's own price when left out. */
  priceOf?(line: GoodsLine): Numeric
}

/** Makes one open document for each booking. Nothing is made unless every line can be. */
export function convertLines<Booking extends GoodsDocument>(
  session: Session,
  asked: Part[],
  { from, to, progressOf, header, priceOf = (line) => line.unitPrice }: Conversion<Booking>,
) {
  const { company } = session
  const wanted = asked.filter(({ count }) => Number(count) > 0)
  if (wanted.length === 0) refuse('没有可转的数量')

  const plans = groupBy(wanted, ({ orderId }) => orderId).map((parts) => {
    const order = from.get(company, parts[0].orderId)
    if (order.status !== Status.confirmed) refuse('只有已保存的订货单才能转单')
    const { taken, state } = progressOf(order)
    if (state === 3) refuse(`${order.number}已完成转单`)
    const items = parts.map(({ itemId, count }) => {
      const line = order.items?.find(({ id }) => same(id, itemId)) ?? refuse('订单项不存在')
      if (minus(line.totalCount, taken(line), count) < 0) refuse('转单数量不能大于待转数量')
      return convertedLine(company, { ...line, unitPrice: priceOf(line) }, count)
    })
    return { order, parts, items }
  })

  for (const { order, parts, items } of plans) {
    const { salesman, storeId } = order
    const document = to.enter(session, {
      ...from.source(order),
      salesman,
      storeId,
      ...header(order),
      items,
    })
    for (const part of parts) conversions.add(session, { ...part, documentId: document.id })
    from.log(session, order, `转${to.options.title}`, document.number)
  }
}
