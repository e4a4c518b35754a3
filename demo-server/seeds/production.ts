/*
 * Enters demo production orders along with what they need: raw materials, procedures and dies.
 * seedProduction makes those three first, because each order copies the material and procedure
 * lines and refers to their ids. Products, units, staff, customers, stores and warehouses are read
 * from the company, so they have to be seeded earlier.
 */
import type { BomItem, ProcedureItem } from '@/api/types/production-order'
import { units } from '../areas/catalogue.ts'
import { customers } from '../areas/partners.ts'
import { COLOR_CARD, products } from '../areas/products.ts'
import { employees, stores } from '../areas/staff.ts'
import { bookOpening } from '../areas/stock.ts'
import { warehouses } from '../areas/warehouses.ts'
import { cycle, daysAgo, Status, times, type Session } from '../core/index.ts'
import { assets, procedures, productionOrders, RAW_MATERIAL } from '../trade/production.ts'
import type { ProductSeed } from './products.ts'
import { seededProduct } from './seededProduct.ts'

// prettier-ignore
const materialSeeds: (ProductSeed & { stock: number })[] = [
  { number: 'YL901', name: '牛津布', category: '拉杆箱', unit: '米', cost: 18, price: 24, colors: ['黑色', '藏青'], specs: ['中号'], stock: 260 },
  { number: 'YL902', name: '防爆拉链', category: '拉杆箱', unit: '条', cost: 2.4, price: 3.5, colors: ['黑色'], specs: ['大号'], shape: 'zip', stock: 5000 },
]

const procedureSeeds = [
  { name: '开料', code: 'GX001', number: 'MATERIAL_OPENING', cost: 1.2 },
  { name: '车缝', code: 'GX002', cost: 4.5 },
  { name: '组装', code: 'GX003', cost: 3 },
  { name: '包装', code: 'GX004', cost: 0.8 },
]

/**
 * enterCount against produceTotal shows how far an order has come: 200 of 200 is complete, 120 of
 * 500 is partly entered, 0 has nothing entered.
 */
const orderSeeds = [
  { produceTotal: 200, priority: 1, status: Status.confirmed, enterCount: 200, age: 30 },
  { produceTotal: 500, priority: 2, status: Status.confirmed, enterCount: 120, age: 12 },
  { produceTotal: 300, priority: 1, status: Status.confirmed, enterCount: 0, age: 6 },
  { produceTotal: 400, priority: 3, status: Status.open, enterCount: 0, age: 2 },
]

/** The luggage maker buys raw materials; the mill works with cloth that it already carries. */
function seedMaterials(session: Session) {
  const { company } = session
  // Read before any raw material is added. In editions other than xb the last two of these
  // products serve as materials and nothing is created.
  const carried = products.rows(company).filter(({ type }) => type !== COLOR_CARD)
  if (company.edition !== 'xb') return carried.slice(-2)
  return materialSeeds.map((seed, index) => {
    // Positions 20 and 21 make seededProduct date the materials 140 and 141 days back, ahead of
    // the opening stock at 90 days. The spread comes first so that type and the empty category
    // list replace the product's own.
    const draft = { ...seededProduct(session, seed, 20 + index), type: RAW_MATERIAL, prCateIds: [] }
    const material = products.add(session, draft)
    // Each SKU gets the full stock, so two colours at 260 come to 520.
    const changes = (material.skus ?? []).map(({ id }) => ({ skuId: id, num: seed.stock }))
    bookOpening(session, daysAgo(90), changes)
    return material
  })
}

/** Gives the bill of materials and the procedures of every finished product. */
export function seedProduction(session: Session) {
  const { company, user } = session
  // The order of the staff matters: the last employee is put on each procedure, joined by the
  // first one on procedures 0 and 2 and by the next to last on 1 and 3.
  const staff = employees.rows(company)

  const bomItems = seedMaterials(session).map(({ id, skus, stockUnitId }, index): BomItem => {
    // Only a material's first SKU goes on the bill; without SKUs the colour, spec and price stay
    // undefined.
    const { colorId, specId, costPrice } = skus?.[0] ?? {}
    const usage = { materialRate: cycle([1.5, 2], index), enterUnitPrice: costPrice }
    return { materialId: id, colorId, specId, unitId: stockUnitId, modeDelivery: 2, ...usage }
  })
  // The last employee is the workshop's.
  const procedureItems = procedureSeeds.map((seed, index): ProcedureItem => ({
    procedureId: procedures.add(session, seed).id,
    cost: seed.cost,
    confirmCost: index < 3,
    employees: [staff.at(-1), index % 2 === 0 ? staff[0] : staff.at(-2)].map((employee) => ({
      employeeId: employee?.id ?? '',
    })),
  }))
  const [unit] = units.rows(company)
  const dies = ['前幅刀模', '侧围刀模'].map((name, index) =>
    assets.add(session, { name, type: 2, unitId: unit?.id, unitPrice: 260 + index * 60, count: 3 }),
  )

  // age is split off because it only serves to work out dates and is not a field of the order. At
  // 30 days the delivery lies 5 days back, at 2 days it lies 23 days ahead.
  orderSeeds.forEach(({ age, ...seed }, index) => {
    const { produceTotal } = seed
    const product = cycle(products.rows(company), index)
    const { id: assetId, unitId, unitPrice, count: assetCount } = cycle(dies, index)
    // Quantities follow from produceTotal: at a rate of 1.5, 200 pieces need 300 of a material.
    productionOrders.enter(session, {
      ...seed,
      customerId: cycle(customers.rows(company), index).id,
      salesman: user.id,
      merchandiser: user.id,
      creator: user.id,
      storeId: stores.rows(company)[0]?.id,
      warehouseId: warehouses.rows(company)[0]?.id,
      storeType: 1,
      contractNo: `HT-${2401 + index}`,
      createTime: daysAgo(age),
      orderTime: daysAgo(age),
      deliveryTime: daysAgo(age - 25, '18:00:00'),
      productId: product.id,
      colorId: product.skus?.[0]?.colorId,
      specId: product.skus?.[0]?.specId,
      unitId: product.stockUnitId,
      placeTotal: produceTotal,
      bomItems: bomItems.map((line) => ({
        ...line,
        materialCount: times(line.materialRate, produceTotal),
      })),
      assetItems: [{ assetId, unitId, unitName: unit?.name, unitPrice, assetCount, count: 1 }],
      procedureItems: procedureItems.map((line) => ({ ...line, produceCount: produceTotal })),
    })
  })
  // These lines still carry only rates and costs, as the orders put their quantities on copies.
  return { bomItems, procedureItems }
}
