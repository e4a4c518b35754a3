/** A customer cloth with the base fabrics that are laminated onto it. */
import type { Code } from '@/api/types/common'
import type { ClothRoll, LineIdentity, OrderItem } from '@/api/types/document'
import type {
  PackingRequirement,
  ProcessingSkuItem,
  RecipeIngredient,
} from '@/api/types/processing'
import { toNumber } from '@/common/decimal'
import { joined } from '@/common/texts'
import { isOn, type Numeric } from '@/common/values'
import { emptyFields, type LineCardView } from '@/documents'
import { productAndColor, productChoice } from '../shared/product'

export const CUSTOMER_CLOTH = 7

export interface BaseFabric extends ProcessingSkuItem {
  /**
   * The page edits this flat list; on the wire it is wrapped in a group of `formulaList`.
   */
  formulas: RecipeIngredient[]
  /** The factory's own cloth, not the customer's. */
  isPlant: boolean
  /** Folded in the editor. */
  isHide: boolean
}

export interface LaminationItem extends OrderItem {
  /** What was ordered. `totalCount` is what was put in, and `rollCount` what has been rolled up. */
  rollUpCount?: Numeric
  /**
   * These are the pieces and rolls that belong to the ordered quantity, whereas `rollPieces` and
   * `rollCloth` below go with what has been rolled up.
   */
  rollUpPieces?: Numeric
  rollUpCloth?: ClothRoll[]
  rollCount?: Numeric
  rollPieces?: Numeric
  rollCloth?: ClothRoll[]
  craftId?: Code
  craftName?: string
  customerRequire?: string
  packRequires?: string
  packRequiresObj: PackingRequirement
  skuItems: BaseFabric[]
}

/**
 * A bag without a product name is a blank row: `named` leaves it out of the saved order and of the
 * summary, though its usage is already '1'.
 */
export const newBag = () => ({ ...productChoice(), usage: '1' })

/**
 * A function rather than a constant, so that each item gets its own objects and an edit of one
 * does not show in another.
 */
export const emptyPacking = (): PackingRequirement => ({
  paperTube: productChoice(),
  packagingBag: [newBag()],
  emptyAddition: { usage: '', isPercentage: false },
  requires: '',
})

// prettier-ignore
export const newItem = (): LaminationItem => ({
  productType: CUSTOMER_CLOTH,
  ...productChoice(),
  ...emptyFields([
    'colorId', 'colorName', 'unitId', 'unitName', 'unitPrice', 'packRequires', 'craftId', 'craftName',
    'picture', 'attachId', 'rollUpCount', 'rollUpPieces', 'totalCount', 'totalPieces', 'rollCount', 'rollPieces',
  ]),
  rollCloth: [],
  packRequiresObj: emptyPacking(),
  skuItems: [],
})

/**
 * The presets come last and win over the blanks, including `isPlant`, which is true unless they
 * say otherwise.
 */
export const newBaseFabric = (presets: ProcessingSkuItem): BaseFabric => ({
  ...productChoice(),
  colorId: '',
  colorName: '',
  formulas: [],
  isPlant: true,
  isHide: false,
  ...presets,
})

/**
 * The given type is spread last, so its fields replace the blank product choice.
 */
export const newIngredient = (type: LineIdentity): RecipeIngredient => ({
  ...productChoice(),
  ...emptyFields(['unitId', 'unitName', 'unitUsage', 'attritionRate']),
  stockId: '0',
  ...type,
})

/**
 * An empty or missing name marks a row as not filled in. Saving, the checks and the card share
 * this test, so they agree on which rows count.
 */
export const named = <Row extends { productName?: string }>(rows: Row[]) =>
  rows.filter(({ productName }) => productName)

export function packingLines({
  paperTube,
  packagingBag,
  emptyAddition,
  requires,
}: PackingRequirement) {
  const { usage, isPercentage } = emptyAddition
  // The order of the entries is the order of the lines shown. A usage of 2 with the percentage on
  // reads '空加：2%', and two named bags are joined into one line.
  const values = {
    '纸管：': paperTube.productName,
    '包装袋：': named(packagingBag)
      .map((bag) => `${bag.productName}×${bag.usage}`)
      .join('，'),
    '空加：': usage && joined(usage, isOn(isPercentage) ? '%' : ''),
    '要求：': requires,
  }
  // A part without text gives no line at all, so blank requirements yield an empty list.
  return Object.entries(values).flatMap(([label, value]) => (value ? `${label}${value}` : []))
}

export const itemCard = (item: LaminationItem): LineCardView => ({
  pictureless: true,
  title: item.productName ?? '',
  quantity: `数量：${joined(item.rollUpCount, item.unitName) || 0}/${item.rollUpPieces || 0}匹`,
  rows: [
    ...(toNumber(item.unitPrice) > 0 ? [`加工单价：${item.unitPrice}`] : []),
    ...(item.craftName ? [`工艺：${item.craftName}`] : []),
  ],
  detailsText: '贴合底布',
  details: named(item.skuItems).map(productAndColor),
})
