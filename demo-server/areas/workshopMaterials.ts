/**
 * Greige cloth and raw materials for the processing orders. No area comes `after` this one, so the
 * seeds that deal out the catalogue's products never get these.
 */
import { daysAgo, defineArea } from '../core/index.ts'
import { seededProduct } from '../seeds/seededProduct.ts'
import { products } from './products.ts'
import { bookOpening, rolls } from './stock.ts'
import { warehouses } from './warehouses.ts'

// prettier-ignore
const MATERIALS = [
  { type: 3, number: 'P5001', name: '针织底布', unit: '米', cost: 5.2, colors: ['米白', '黑色'] },
  { type: 3, number: 'P5002', name: '涤纶春亚纺', unit: '米', cost: 3.8, colors: ['米白'] },
  { type: 4, number: 'R6001', name: '热熔胶', unit: '公斤', cost: 24, colors: [], unitUsage: 0.02, attritionRate: 3 },
]

/**
 * Lengths of the opening rolls. They differ a little, so that picking by roll has something to
 * choose from.
 */
const OPENING_ROLLS = [95, 100, 100, 98, 102, 99, 101, 97, 100, 98.5, 103, 96, 100, 99.5]

export default defineArea({
  after: ['stock'],
  seed(session) {
    const { company } = session
    // The other editions get neither the materials nor their stock.
    if (company.edition !== 'textile') return
    // All three materials are added, but only the first, the base fabric, is kept for the opening
    // stock. Type, usage and attrition are held back from seededProduct and set on the finished
    // draft.
    const [baseFabric] = MATERIALS.map(({ type, unitUsage, attritionRate, ...material }, index) => {
      const draft = seededProduct(
        session,
        { ...material, price: material.cost, category: '化纤' },
        10 + index,
      )
      // The draft is spread first, so the fields below it win over whatever the draft holds.
      return products.add(session, {
        ...draft,
        prCateIds: [],
        productQuotationInfoList: [],
        type,
        unitUsage,
        attritionRate,
      })
    })
    // All the rolls go to the first SKU of the base fabric, in the company's first warehouse. The
    // other colour and the other materials start without stock here.
    const place = { skuId: baseFabric?.skus?.[0]?.id, warehouseId: warehouses.rows(company)[0]?.id }
    bookOpening(
      session,
      daysAgo(90),
      rolls(OPENING_ROLLS, 'D01').map((roll) => ({ ...roll, ...place })),
    )
  },
})
