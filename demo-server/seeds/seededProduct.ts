/*
 * Turns a seed row into a product draft that the caller still has to add. It resolves the units,
 * builds a SKU for each pairing of colour and spec, then assembles the product with fields that
 * depend on the company's edition. Units, colours, specs and the category are ensured in the
 * session on the way, whereas custom groups and suppliers are only read and so have to exist
 * before.
 */
import type { Product } from '@/api/types/product'
import type { Id } from '@/common/values'
import { categories, colors, specs, units } from '../areas/catalogue.ts'
import { customGroups, GroupType } from '../areas/groups.ts'
import { suppliers } from '../areas/partners.ts'
import { daysAgo, times, type Draft, type Session } from '../core/index.ts'
import { swatches, type ProductSeed } from './products.ts'

/** A whole product from a line of the seed table; its colours, specs and category are added. */
export function seededProduct(
  session: Session,
  seed: ProductSeed,
  position: number,
): Draft<Product> {
  const { company } = session
  const { number, name, cost, price, pack } = seed
  const unitId = units.ensure(session, { name: seed.unit }).id
  const packId = pack && units.ensure(session, { name: pack[0] }).id
  // The first group of that type, or 0 if the company has none.
  const groupId = (type: number) => customGroups.where(company, { type })[0]?.id ?? 0

  // Prices scale with holds: at 32 apiece, a box of 24 retails at 768 and wholesales at 32 * 21.6
  // = 691.2. stockChanges later multiplies by conversionValue, so 3 such boxes move 72 pieces.
  const barCode = (unit: Id | undefined, holds: number) => ({
    unitId: unit,
    conversionValue: holds,
    barCode: `6901234${String(company.count('barCode')).padStart(6, '0')}`,
    purchasePrice: times(cost, holds),
    retailPrice: times(price, holds),
    wholesalePrice: times(price, holds * 0.9),
    startCount: 50,
    otherPriceList: [
      { priceGroupId: groupId(GroupType.price), unitPrice: times(price, holds * 0.8) },
    ],
  })
  // The fallback lists have one entry, so a product without colours or specs still gets a SKU. The
  // colour number follows the colour's place, and the specs of one colour share it.
  const skus = (seed.colors.length > 0 ? seed.colors : ['']).flatMap((color, index) =>
    (seed.specs ?? ['']).map((spec) => ({
      colorId:
        color && colors.ensure(session, { name: color, groupId: groupId(GroupType.color) }).id,
      specId: spec && specs.ensure(session, { name: spec, groupId: groupId(GroupType.spec) }).id,
      colorNo: color && `${index + 1}#`,
      isNotSpecColor: !color && !spec,
      picture: `/api/swatches/${swatches[color] ?? 'b9c7a5'}${seed.shape ? `?shape=${seed.shape}` : ''}`,
      costPrice: cost,
      enterUnitPrice: cost,
      unitPrice: price,
      cutUnitPrice: times(price, 1.5),
      bulkPrices: [{ startNum: 0, unitPrice: price }],
      ...(company.edition === 'zd' && { retailPrice: price, wholesalePrice: times(price, 0.9) }),
      ...(company.edition === 'bh' && {
        barCodes: [barCode(unitId, 1), barCode(packId, pack?.[1] ?? 1)],
      }),
    })),
  )
  // Alternates between the first two suppliers; if there is none at that place, id and name stay
  // undefined.
  const supplier = suppliers.rows(company)[position % 2]
  // The ratios are 1 because the bulk and cut units are the stock unit itself. A higher position
  // means an earlier creation date: position 3 is 123 days back.
  return {
    number,
    name,
    skus,
    prCateIds: [categories.ensure(session, { name: seed.category }).id],
    stockUnitId: unitId,
    bigUnitId: unitId,
    cutUnitId: unitId,
    bigRatio: 1,
    cutRatio: 1,
    isMultUnit: 0,
    ...(company.edition === 'xb' && { retailPrice: price }),
    otherUnitId: company.edition === 'zd' ? packId : undefined,
    otherUnitIds: company.edition === 'bh' && packId ? [packId] : [],
    useColor: seed.colors.length > 0 ? 1 : 0,
    useSpec: seed.specs ? 1 : 0,
    productQuotationInfoList:
      company.edition === 'textile'
        ? [{ roleId: '0', minPrice: price, maxPrice: times(price, 1.5) }]
        : [],
    supplierId: supplier?.id,
    supplierName: supplier?.name,
    createTime: daysAgo(120 + position),
  }
}
