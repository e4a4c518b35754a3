/** What all documents with a party and lines of goods share. */
import type { Flag } from '@/api/types/common'
import type { ClothRoll, DocumentHeader, OrderItem, UnitQuantity } from '@/api/types/document'
import type { Numeric } from '@/common/values'
import { colors, entryOf, productTypeName, specs, units } from '../areas/catalogue.ts'
import { deliveryTypes } from '../areas/dictionaries.ts'
import { customers, suppliers } from '../areas/partners.ts'
import { ensureSku, findSku, products } from '../areas/products.ts'
import { employees, stores } from '../areas/staff.ts'
import { warehouses } from '../areas/warehouses.ts'
import { decimal, editions, isBlank, isId, refuse, same, sum, times } from '../core/index.ts'
import type { Company, Session } from '../core/index.ts'
import { stockOf, type StockChange } from './stock.ts'

export type GoodsLine = OrderItem<ClothRoll[] | UnitQuantity>
export type GoodsDocument = DocumentHeader<GoodsLine>

type ConvertibleLine = GoodsLine & { totalMiCount?: Numeric; totalMaCount?: Numeric }
type Conversion = GoodsDocument & { priceForAfterConver?: Flag }

const countOf = (line: GoodsLine) =>
  line.totalCount ?? line.count ?? line.refundCount ?? line.placeCount
const piecesOf = (line: GoodsLine) =>
  line.totalPieces ?? line.pieces ?? line.refundPieces ?? line.placePieces

/**
 * The quantity in the line's own unit. Priced after conversion, a line of metres has its yards as
 * its quantity, and a line of yards its metres.
 */
export function ownCountOf(line: ConvertibleLine, { priceForAfterConver }: Conversion) {
  const { totalMiCount, totalMaCount } = line
  const count = countOf(line)
  if (!Number(priceForAfterConver) || !Number(totalMiCount)) return count
  return same(count, totalMaCount) ? totalMiCount : totalMaCount
}

/** What the goods of a line cost. Rolls that are booked in metres too cost what these do. */
export function costOf(line: ConvertibleLine, document: Conversion, company: Company) {
  const costPrice = line.costPrice ?? findSku(company, line.skuId)?.sku.costPrice
  const booked = Array.isArray(line.cloth) ? 0 : Number(line.cloth?.num)
  return times(booked || ownCountOf(line, document), costPrice)
}

/** Gives a line its id, names and SKU. Whatever was only typed joins the catalogue. */
function completeLine(session: Session, line: GoodsLine): GoodsLine {
  const { company } = session
  const known = findSku(company, line.skuId)
  const color = entryOf(
    session,
    colors,
    line.colorId ?? (line.colorName ? '' : known?.sku.colorId),
    line.colorName,
  )
  const spec = entryOf(
    session,
    specs,
    line.specId ?? (line.specName ? '' : known?.sku.specId),
    line.specName,
  )
  const unit = entryOf(session, units, line.unitId, line.unitName)

  const number = line.productNumber || line.productName
  const product =
    products.find(company, line.productId) ??
    (number ? products.where(company, { number })[0] : known?.product) ??
    products.add(session, {
      number: number || refuse('请填写品名'),
      name: line.productName ?? '',
      type: line.productType || 1,
      stockUnitId: unit?.id,
    })
  const key = { colorId: color?.id ?? '', specId: spec?.id ?? '' }
  const sku = ensureSku(session, product, key)

  return {
    ...line,
    ...key,
    id: isId(line.id) ? line.id : company.nextId(),
    productId: product.id,
    productName: product.name,
    productNumber: product.number,
    productType: line.productType || product.type,
    skuId: sku?.id,
    colorName: color?.name ?? '',
    colorNo: line.colorNo || sku?.colorNo,
    specName: spec?.name ?? '',
    unitId: unit?.id ?? product.stockUnitId,
    unitName: (unit ?? units.find(company, product.stockUnitId))?.name,
    warehouseName: warehouses.find(company, line.warehouseId)?.name,
    totalPrice: isBlank(line.totalPrice) ? times(countOf(line), line.unitPrice) : line.totalPrice,
  }
}

/**
 * For `beforeSave`: completes the lines and works out the totals from them. A line that is sent
 * without an id is the one of the same SKU among those that were `stored` before.
 */
export function completeGoods(document: GoodsDocument, session: Session, stored: GoodsLine[] = []) {
  const sent = document.items ?? []
  const free = stored.filter(({ id }) => !sent.some((line) => same(line.id, id)))
  const items = sent.map((line) => {
    const completed = completeLine(session, line)
    const index = free.findIndex(({ skuId }) => same(skuId, completed.skuId))
    if (isId(line.id) || index < 0) return completed
    return { ...completed, id: free.splice(index, 1)[0]?.id }
  })
  const { config, edition } = session.company
  const total = (valueOf: (line: GoodsLine) => Numeric, decimals: unknown) =>
    times(sum(items, valueOf), 1, Number(decimals))
  document.items = items
  document.styleType = editions[edition].styleType
  document.productNames = [...new Set(items.map((line) => line.productName))].join('，')
  document.totalCount = total(countOf, config.totalCountAccuracy)
  document.totalPieces = sum(items, piecesOf)
  document.totalPrice = total((line) => line.totalPrice, config.orderPriceAccuracy)
}

function viewCloth(cloth: GoodsLine['cloth'], company: Company) {
  if (!cloth || Array.isArray(cloth)) return cloth
  return {
    ...cloth,
    unitName: units.find(company, cloth.unitId)?.name ?? cloth.unitName,
    otherUnitName: units.find(company, cloth.otherUnitId)?.name ?? cloth.otherUnitName,
  }
}

function viewLine(line: GoodsLine, company: Company) {
  const { product, sku } = findSku(company, line.skuId) ?? {}
  const own = product && products.view(company, product)
  const unitFields = Object.entries(own ?? {}).filter(([field]) =>
    /^(stock|big|cut|other)(Unit|Ratio)/.test(field),
  )
  return {
    ...Object.fromEntries(unitFields),
    ...line,
    cloth: viewCloth(line.cloth, company),
    productType$: productTypeName(company, line.productType),
    clothTypeName: ['大货', '剪版'][Number(line.clothType) - 1],
    skuDetail: sku,
    stocks: [stockOf(company, line.skuId, line.warehouseId)],
  }
}

/** For `view`: the names behind the header's ids, and each line's units, SKU and stock. */
export function viewGoods(document: GoodsDocument, company: Company) {
  const customer = customers.find(company, document.customerId)
  return {
    customerName:
      (customer ?? suppliers.find(company, document.customerId))?.name ?? document.customerName,
    supplierName: suppliers.find(company, document.supplierId)?.name ?? document.supplierName,
    salesmanName: employees.find(company, document.salesman)?.name,
    storeName: stores.find(company, document.storeId)?.name,
    warehouseName: warehouses.find(company, document.warehouseId)?.name,
    deliveryTypeName: deliveryTypes[Number(document.deliveryType) - 1] ?? document.deliveryTypeName,
    items: document.items?.map((line) => viewLine(line, company)),
  }
}

const METRES_AND_YARDS: Record<string, number> = { 码米: 0.9144, 米码: 1.093613 }

/** The stock units in one unit of cloth. What is neither metres nor yards the product tells. */
export function stockUnitsPer(unitName: string | undefined, skuId: unknown, company: Company) {
  const product = findSku(company, skuId)?.product
  const nameOf = (id: unknown) => units.find(company, id)?.name
  const known = METRES_AND_YARDS[`${unitName}${nameOf(product?.stockUnitId)}`]
  if (known || !unitName || unitName === nameOf(product?.stockUnitId)) return known ?? 1
  const isBulk = unitName === nameOf(product?.bigUnitId)
  const isCut = unitName === nameOf(product?.cutUnitId)
  return Number((isBulk && product?.bigRatio) || (isCut && product?.cutRatio)) || 1
}

/** The stock changes of a document's lines, coming in (1) or going out (-1). */
export function stockChanges(document: GoodsDocument, company: Company, sign: 1 | -1) {
  return (document.items ?? []).flatMap((line): StockChange[] => {
    const { skuId, batch, cloth, unitPrice } = line
    const shared = { skuId, batch, warehouseId: line.warehouseId || document.warehouseId }
    const signed = (value: Numeric, factor: Numeric = 1) => times(times(value, factor, 4), sign, 4)
    /** The line's price is for its own unit, of which `count` make `num` stock units. */
    const costed = (num: number, count: Numeric) => {
      const amount = decimal(unitPrice).times(decimal(count || num))
      return { num, unitPrice: num > 0 ? amount.div(num).round(4).toNumber() : undefined }
    }

    const isTextile = company.edition === 'textile'
    const unitName = units.find(company, line.unitId)?.name
    const factor = isTextile ? stockUnitsPer(unitName, skuId, company) : 1

    if (isTextile && Array.isArray(cloth) && cloth.length > 0) {
      return cloth.flatMap((roll) => {
        const ids = roll.idList?.length ? roll.idList : [roll]
        // What a roll from stock lost is told in the unit that it is kept in.
        const num =
          sign < 0 && Number(roll.outCount)
            ? signed(roll.outCount)
            : signed((sign > 0 && roll.enterCount) || roll.count, factor)
        return Array.from({ length: Number(roll.orderPieces) || 1 }, (_, index) => ({
          ...shared,
          isRoll: true,
          vat: roll.vat,
          batch: roll.batch,
          [sign < 0 ? 'lotId' : 'returnedLotId']: ids[index]?.stockCountId,
          ...costed(num, roll.count),
        }))
      })
    }
    const pair = Array.isArray(cloth) ? undefined : cloth
    const pack = findSku(company, skuId)?.sku.barCodes?.find((row) => same(row.unitId, line.unitId))
    // A line in the second unit alone moves none of the first.
    const isSecond = Number(pair?.otherUnitNum) > 0 && same(line.unitId, pair?.otherUnitId)
    const counted = isSecond ? pair?.num : pair?.num || ownCountOf(line, document)
    const num = signed(counted, pack?.conversionValue || factor)
    const besides = { pieces: signed(piecesOf(line)), otherUnitNum: signed(pair?.otherUnitNum) }
    return [{ ...shared, ...costed(num, countOf(line)), ...besides }]
  })
}
