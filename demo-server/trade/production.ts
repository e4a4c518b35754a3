/** Production orders, and the procedures and cutting dies that their lines name. */
import type { Asset, CostedProcedure } from '@/api/manufactureOrder'
import type {
  AssetItem,
  BomItem,
  InUnit,
  ProcedureItem,
  ProductionOrder,
  SpecAndColor,
} from '@/api/types/production-order'
import type { Id, Numeric } from '@/common/values'
import { colors, entryOf, specs, units } from '../areas/catalogue.ts'
import { customers, suppliers } from '../areas/partners.ts'
import { ensureSku, findSku, products } from '../areas/products.ts'
import { employees, stores } from '../areas/staff.ts'
import { warehouses } from '../areas/warehouses.ts'
import { Collection, DocumentKind, isId, masterData, minus, refuse } from '../core/index.ts'
import { same, Status, sum, times } from '../core/index.ts'
import type { Company, Menu, Session, Stored } from '../core/index.ts'
import { purchasePreOrders } from './prePurchases.ts'
import { stockOf } from './stock.ts'

/**
 * The product type given to a material that joins the catalogue from a bill of materials; finished
 * goods get type 1.
 */
export const RAW_MATERIAL = 4

interface BomLine extends BomItem {
  /** What the shop floor has picked and not returned. */
  pickedCount?: Numeric
}

export interface Order extends ProductionOrder {
  /**
   * Set by complete from the product, colour and specification, so it follows those at each save.
   */
  skuId?: Id
  /** The finished goods that have gone into stock. */
  enterCount?: Numeric
  /**
   * Narrows the inherited lines to ones that also carry the picked count, which unpicked needs.
   */
  bomItems?: BomLine[]
}

/**
 * The list that completeProcedure searches and extends. An order's line keeps its own cost, so a
 * different cost there does not change the entry here.
 */
export const procedures = new Collection<CostedProcedure & { number?: string; jobId?: Id }>(
  'procedures',
  masterData,
)

/** A cutting die is an asset of type 2. */
export const assets = new Collection<Asset & { type: number }>('assets', {
  ...masterData,
  view: ({ unitId }, company) => ({ unitName: units.find(company, unitId)?.name }),
})

/** How much of a purchase pre-order is meant for which line of a bill of materials. */
export const materialPurchases = new Collection<{ bomId: Id; preorderId: Id; count: Numeric }>(
  'materialPurchases',
)

/** The bag makers' pages; the textile company has them for its workshop hand. */
export const workshopMenu = (entry: Omit<Menu, 'module'> & { route: string }): Menu => ({
  ...entry,
  module: 'productionModule',
  route: { textile: entry.route, xb: entry.route },
})

/**
 * Lines must keep their ids over repeated saves, because material purchases refer to a bill line
 * by its id.
 */
const idFor = (company: Company, id?: Id) => (isId(id) ? id : company.nextId())

/** The catalogue's product and SKU for what a form names; whatever was only typed joins it. */
function identify(
  session: Session,
  named: SpecAndColor & InUnit,
  { id, name, number, type }: { id?: Id; name?: string; number?: string; type: number },
) {
  const { company } = session
  const color = entryOf(session, colors, named.colorId, named.colorName)
  const spec = entryOf(session, specs, named.specId, named.specName)
  const unit = entryOf(session, units, named.unitId, named.unitName)
  // Searches by id, then by name, and adds a product when both fail. A product that was found is
  // not altered: a different number typed beside it is ignored, and the callers write the
  // catalogue's number back. A new product takes its name as number when none was typed, and the
  // line's unit as its stock unit.
  const product =
    products.find(company, id) ??
    products.where(company, { name })[0] ??
    products.add(session, { name: name ?? '', number: number || name, type, stockUnitId: unit?.id })
  // A missing colour or specification becomes an empty string, so goods without them still get a
  // complete key for their SKU.
  const key = { colorId: color?.id ?? '', specId: spec?.id ?? '' }
  const names = { colorName: color?.name ?? '', specName: spec?.name ?? '' }
  // Callers lay these over what the form sent, so ids and names agree with the catalogue, and a
  // name without an entry is blanked.
  const fields = { ...key, ...names, unitId: unit?.id ?? '', unitName: unit?.name ?? '' }
  return { product, skuId: ensureSku(session, product, key)?.id, fields }
}

export function completeMaterial(session: Session, line: BomLine): BomLine {
  const { materialId: id, materialName: name, materialNumber: number } = line
  const { product, skuId, fields } = identify(session, line, {
    id,
    name,
    number,
    type: RAW_MATERIAL,
  })
  // The order of the spreads matters: catalogue values come after the line's and replace them. The
  // delivery mode counts from 1, so 2 gives the second label.
  return {
    ...line,
    ...fields,
    id: idFor(session.company, line.id),
    materialId: product.id,
    materialName: product.name,
    materialNumber: product.number,
    materialSkuId: skuId,
    modeDelivery$: ['客户提供', '垫付', '自产'][Number(line.modeDelivery) - 1],
  }
}

function completeDie(session: Session, line: AssetItem): AssetItem {
  const { company } = session
  const unitId = entryOf(session, units, line.unitId, line.unitName)?.id
  // The same search as for products: by id, by name, else a new entry. The unit stored on the line
  // is the line's own, even when the die that was found has another.
  const die =
    assets.find(company, line.assetId) ??
    assets.where(company, { name: line.assetName })[0] ??
    assets.add(session, { name: line.assetName ?? '', type: 2, unitId })
  return { ...line, id: idFor(company, line.id), assetId: die.id, assetName: die.name, unitId }
}

export function completeProcedure(session: Session, sent: ProcedureItem): ProcedureItem {
  const { company } = session
  // Takes the two employee fields off the line, so they are not stored with it; the shares in
  // `employees` are rebuilt below.
  const { employeeList: _archived, employeesName: _names, ...line } = sent
  const name = line.procedureName ?? ''
  const procedure =
    procedures.find(company, line.procedureId) ??
    procedures.where(company, { name })[0] ??
    procedures.add(session, { name, code: line.procedureCode, cost: line.cost })
  // The total is cost times quantity to three decimals, so 0.125 for 30 pieces makes 3.75. A
  // procedure that was found supplies name and code, but the cost stays that of the line.
  return {
    ...line,
    id: idFor(company, line.id),
    procedureId: procedure.id,
    procedureName: procedure.name,
    procedureCode: procedure.code,
    outCustomerName: suppliers.find(company, line.outCustomerId)?.name ?? '',
    totalCost: times(line.cost, line.produceCount, 3),
    finishCount: line.finishCount || 0,
    employees: (line.employees ?? []).map(({ id, employeeId }) => {
      const employee = employees.get(company, employeeId)
      // A row of the employee list comes with the employee's id, not with that of a share.
      const shareId = idFor(company, same(id, employeeId) ? '' : id)
      // With employee 7, a row with id 7 gets a new share id, while one with id 31 keeps it. The
      // role is the first of the employee's roles, or undefined without one.
      return { id: shareId, employeeId, employeeName: employee.name, roleId: employee.roleIds?.[0] }
    }),
  }
}

function complete(order: Stored<Order>, session: Session) {
  // Both checks stand before identify, which may add products, colours or units: a refused order
  // must not leave new entries behind.
  if (!isId(order.productId) && !order.productName) refuse('请选择成品')
  // Written as a negated comparison because a missing or unreadable total becomes NaN, for which
  // `<= 0` would be false and let the order through.
  if (!(Number(order.produceTotal) > 0)) refuse('请填写生产总数量')
  const finished = { id: order.productId, name: order.productName, type: 1 }
  const { product, skuId, fields } = identify(session, order, finished)
  const names = { productName: product.name, productNumber: product.number }
  // complete returns nothing, so its results have to be written into the order itself.
  Object.assign(order, fields, names, { productId: product.id, skuId })
  order.bomItems = (order.bomItems ?? []).map((line) => completeMaterial(session, line))
  order.assetItems = (order.assetItems ?? []).map((line) => completeDie(session, line))
  order.procedureItems = (order.procedureItems ?? []).map((line) =>
    completeProcedure(session, line),
  )
}

/** 1 to be scheduled, 2 in production, 3 finished. */
export function stateOf({ status, enterCount, produceTotal }: Order) {
  // Goods already entered do not count while the order is unconfirmed.
  if (status !== Status.confirmed) return 1
  // Of 100 to produce, 60 in stock leave the order in production; 100 or more finish it.
  return minus(produceTotal, enterCount) > 0 ? 2 : 3
}

/**
 * Never below 0: a line that needs 10 and had 12 picked would otherwise give -2 and, in the sum of
 * occupied, hide 2 that another order still needs.
 */
const unpicked = (line: BomLine) => Math.max(0, minus(line.materialCount, line.pickedCount))

/** What the orders in production have yet to take of a material. */
export const occupied = (company: Company, skuId: unknown, warehouseId: unknown): number =>
  sum(
    productionOrders
      .where(company, { warehouseId })
      .filter((order) => stateOf(order) === 2)
      .flatMap(({ bomItems = [] }) => bomItems),
    (line) => (same(line.materialSkuId, skuId) ? unpicked(line) : 0),
  )

/** The line's purchase, for as long as its pre-order stands. */
export function purchaseOf(company: Company, bomId: unknown) {
  // Of several shares recorded for one bill line, the last in the list counts.
  const share = materialPurchases.where(company, { bomId }).at(-1)
  const preorder = purchasePreOrders.find(company, share?.preorderId)
  // Once the pre-order is void the line counts as not purchased, although its share is still
  // recorded.
  if (!share || !preorder || preorder.status === Status.void) return undefined
  return { share, preorder: purchasePreOrders.view(company, preorder) }
}

function preorderSource(company: Company, { id, materialName, specName, colorName }: BomLine) {
  const { share, preorder } = purchaseOf(company, id) ?? {}
  // An empty list lets flatMap in view leave the line out altogether.
  if (!share || !preorder) return []
  // Quantity and prices come from the first line of the pre-order, the names of the goods from the
  // bill line. Without items all three figures are undefined.
  const { unitPrice, totalCount, totalPrice } = preorder.items?.[0] ?? {}
  const source = {
    id: share.id,
    preorderNumber: preorder.number,
    materialName,
    specName,
    colorName,
  }
  // The supplier's name goes out under customerName here.
  return { ...source, customerName: preorder.supplierName, totalCount, unitPrice, totalPrice }
}

function view(order: Stored<Order>, company: Company): Order {
  // The stored creatorId stands in when no creator is set, and view returns the chosen one as
  // creatorId, so id and name belong together.
  const { bomItems = [], warehouseId, creator = order.creatorId } = order
  const nameOf = (id: unknown) => employees.find(company, id)?.name
  return {
    state: stateOf(order),
    customerName: customers.find(company, order.customerId)?.name ?? order.customerName,
    salesmanName: nameOf(order.salesman),
    merchandiserName: nameOf(order.merchandiser),
    creatorId: creator,
    creatorName: nameOf(creator),
    storeName: stores.find(company, order.storeId)?.name,
    groupName: company.profile.name,
    warehouseName: warehouses.find(company, warehouseId)?.name,
    storeType$: ['线下', '线上'][Number(order.storeType) - 1],
    priority$: ['普通', '加急', '特急'][Number(order.priority) - 1],
    bomItems: bomItems.map((line) => {
      // Looked up by the id of the bill line. Without a standing purchase the line shows an empty
      // preorderId and a count of 0.
      const purchase = purchaseOf(company, line.id)
      // Used when the line has no entry price of its own; a price of 0 on the line is kept.
      const costPrice = findSku(company, line.materialSkuId)?.sku.costPrice
      return {
        ...line,
        stockNum: stockOf(company, line.materialSkuId, warehouseId).num,
        occupyCount: occupied(company, line.materialSkuId, warehouseId),
        enterUnitPrice: line.enterUnitPrice ?? costPrice,
        noPickCount: unpicked(line),
        preorderId: purchase?.preorder.id ?? '',
        preorderCount: purchase?.share.count ?? 0,
      }
    }),
    preorderSourceItems: bomItems.flatMap((line) => preorderSource(company, line)),
  }
}

/**
 * occupied, further up, reads this constant when it is called, not when the module loads, so being
 * defined after it does no harm.
 */
export const productionOrders: DocumentKind<Order> = new DocumentKind<Order>('productionOrders', {
  title: '生产单',
  prefix: 'SC',
  typeCode: 60,
  date: 'orderTime',
  beforeSave: complete,
  view,
})
