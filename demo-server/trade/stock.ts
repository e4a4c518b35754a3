/**
 * Stock: lots that hold the quantities, and a movement for every change of a lot. A lot keeps the
 * cost that it came in at and all its movements are valued at that, so both add up to one value.
 */
import type { Id, Numeric } from '@/common/values'
import { units } from '../areas/catalogue.ts'
import { findSku } from '../areas/products.ts'
import { warehouses } from '../areas/warehouses.ts'
import { Collection, isId, minus, plus, refuse, same, sum } from '../core/index.ts'
import type { Company, Effect, Session, Source, Stored } from '../core/index.ts'

interface Quantities {
  /** In the product's stock unit. */
  num: number
  pieces: number
  /** In the second unit of a pair. */
  otherUnitNum: number
}

interface Place {
  productId: Id
  skuId: Id
  warehouseId: Id
  vat: string
  batch: string
}

/** One roll, whose id is its `stockCountId`, or loose goods of one place and cost. */
export interface StockLot extends Place, Quantities {
  isRoll: boolean
  unitPrice: Numeric
  enterTime: string
  remark?: string
}

/** Quantities are positive coming in and negative going out. */
interface Movement extends Place, Quantities, Source {
  lotId: string
  unitPrice: Numeric
}

/** What a document asks for; `num` is positive coming in and negative going out. */
export interface StockChange extends Partial<Place>, Partial<Quantities> {
  num: number
  /** The lot to change. Without it, goods leave the oldest lots that fit. */
  lotId?: Id
  /** Coming in, the goods become a roll of their own. */
  isRoll?: boolean
  /** Coming in, the cost of a stock unit; the SKU's own when left out. */
  unitPrice?: Numeric
  /** Coming in, the roll from stock that a customer brings back. */
  returnedLotId?: Id
}

function names(place: Place, company: Company) {
  const { product, sku } = findSku(company, place.skuId) ?? {}
  return {
    productName: product?.name,
    productNumber: product?.number,
    productType: product?.type,
    colorId: sku?.colorId,
    colorName: sku?.colorName,
    specId: sku?.specId,
    specName: sku?.specName,
    unitId: product?.stockUnitId,
    unitName: units.find(company, product?.stockUnitId)?.name,
    warehouseName: warehouses.find(company, place.warehouseId)?.name,
  }
}

export const stockLots = new Collection<StockLot>('stockLots', { view: names })
export const stockMovements = new Collection<Movement>('stockMovements', {
  view: names,
  date: 'orderTime',
})

/** What there is of a SKU, in one warehouse or in all. */
export function stockOf(company: Company, skuId: unknown, warehouseId?: unknown) {
  const lots = stockLots.where(company, isId(warehouseId) ? { skuId, warehouseId } : { skuId })
  const product = findSku(company, skuId)?.product
  return {
    num: sum(lots, (lot) => lot.num),
    pieces: sum(lots, (lot) => lot.pieces),
    otherUnitNum: sum(lots, (lot) => lot.otherUnitNum),
    unitId: product?.stockUnitId,
    unitName: units.find(company, product?.stockUnitId)?.name,
    otherUnitName: units.find(company, product?.otherUnitId)?.name,
  }
}

function shift(lot: StockLot, by: Quantities, combine: typeof minus) {
  lot.num = combine(lot.num, by.num)
  lot.otherUnitNum = combine(lot.otherUnitNum, by.otherUnitNum)
  lot.pieces = lot.isRoll ? Number(lot.num > 0) : combine(lot.pieces, by.pieces)
}

function move(session: Session, source: Source, lot: Stored<StockLot>, change: StockChange) {
  const { productId, skuId, warehouseId, vat, batch, unitPrice, pieces: piecesBefore } = lot
  const { num, pieces = 0, otherUnitNum = 0 } = change
  shift(lot, { num, pieces, otherUnitNum }, plus)
  const place = { lotId: lot.id, productId, skuId, warehouseId, vat, batch }
  const moved = { num, pieces: minus(lot.pieces, piecesBefore), otherUnitNum, unitPrice }
  stockMovements.add(session, { ...source, ...place, ...moved })
}

function bookChange(session: Session, source: Source, change: StockChange) {
  const { company } = session
  const { product, sku } = findSku(company, change.skuId) ?? refuse('商品不存在')
  const shortage = () => refuse(`${product.name} ${sku.colorName ?? ''} 库存不足`)

  if (isId(change.lotId)) {
    const lot = stockLots.get(company, change.lotId)
    if (plus(lot.num, change.num) < 0) shortage()
    return move(session, source, lot, change)
  }

  const place = {
    productId: product.id,
    skuId: sku.id ?? '',
    warehouseId:
      (warehouses.find(company, change.warehouseId) ?? warehouses.rows(company)[0])?.id ?? '',
    vat: change.vat ?? '',
    batch: change.batch ?? '',
  }
  const lots = stockLots.where(company, { skuId: place.skuId, warehouseId: place.warehouseId })
  const fitting = lots.filter(
    (lot) => [lot.vat, ''].includes(place.vat) && [lot.batch, ''].includes(place.batch),
  )

  // Pieces and the second unit are booked once, with the first lot that is touched.
  let rest = change
  for (const lot of fitting) {
    if (rest.num >= 0 || lot.num <= 0) continue
    const num = Math.max(rest.num, -lot.num)
    move(session, source, lot, { ...rest, num })
    rest = { num: minus(rest.num, num) }
  }
  if (rest.num === 0 && !rest.otherUnitNum) return
  if (rest.num < 0 && !Number(company.config.stockNegative)) shortage()

  const isRoll = Boolean(change.isRoll) && rest.num > 0
  const unitPrice = (rest.num > 0 && Number(change.unitPrice)) || Number(sku.costPrice) || 0
  // Goods without a cost in the catalogue take that of their first arrival.
  if (unitPrice > 0 && !Number(sku.costPrice)) sku.costPrice = unitPrice
  const loose = fitting.find(
    (lot) =>
      !lot.isRoll &&
      lot.vat === place.vat &&
      lot.batch === place.batch &&
      (rest.num <= 0 || lot.num < 0 || same(lot.unitPrice, unitPrice)),
  )
  const empty = { num: 0, pieces: 0, otherUnitNum: 0, enterTime: source.orderTime }
  const lot =
    (!isRoll && loose) || stockLots.add(session, { ...place, ...empty, isRoll, unitPrice })
  move(session, source, lot, rest)
}

/** Takes back everything that a source has booked. */
export function unbookStock(session: Session, sourceId: string) {
  for (const movement of stockMovements.where(session.company, { sourceId })) {
    shift(stockLots.get(session.company, movement.lotId), movement, minus)
    stockMovements.remove(session, movement.id)
  }
}

/** Books all the changes or, when one is refused, none. */
export function bookStock(session: Session, source: Source, changes: StockChange[]) {
  // The rolls that are named leave first, or a typed length could be cut from one of them.
  const inOrder = changes.toSorted((a, b) => Number(isId(b.lotId)) - Number(isId(a.lotId)))
  try {
    for (const change of inOrder) bookChange(session, source, change)
  } catch (refusal) {
    unbookStock(session, source.sourceId)
    throw refusal
  }
}

/** The effect of a document that changes stock while it is confirmed. */
export function booksStock<T>(
  changesOf: (document: Stored<T>, company: Company) => StockChange[],
): Effect<T> {
  return {
    apply: (document, session, source) =>
      bookStock(session, source, changesOf(document, session.company)),
    undo: ({ id }, session) => unbookStock(session, id),
  }
}
