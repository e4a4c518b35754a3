/** The textile order's lines: as they arrive, as their cards show them, as they are worked out. */
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { ClothRoll } from '@/api/types/document'
import type { PreOrderItem } from '@/api/types/pre-order'
import type { SaleOrderItem } from '@/api/types/sales'
import { isBlank, sameValue, type Numeric } from '@/common/values'
import {
  colorText,
  emptyFields,
  outWarehouseText,
  placesOf,
  productOf,
  productText,
  quantityAndPieces,
  type LineCardView,
} from '@/documents'
import { lineOfPreOrder } from '@/documents/lines/preOrderLine'
import { BULK, lineAmount } from '@/documents/lines/pricing'
import { sumWithAllowance, tallyRolls } from '@/documents/lines/rolls/totals'
import {
  enteredQuantity,
  quantitiesOf,
  shownUnit,
  type MetreYardSwitches,
} from '@/documents/lines/metreYard'
import { inOrderCurrency } from './costs'

export const lineOfRecord = (line: SaleOrderItem): SaleOrderItem => ({
  ...line,
  stockList: line.stocks?.length ? line.stocks : line.stockList,
  showBase: false,
  // A complaint or a contract opens a zd or xb order here too, whose `cloth` is no list of rolls.
  cloth: Array.isArray(line.cloth) ? line.cloth : [],
  productObj: productOf(line),
  sku: line.skuDetail,
  productTypeName: line.productType$,
})

/** A pre-order's goods. It has no costs, so they cost what their SKU does, as typed goods do. */
export function orderedLine(
  line: PreOrderItem,
  rate: Numeric,
  config: CompanyConfig,
): SaleOrderItem {
  const cost = line.skuDetail?.costPrice
  const costPrice = isBlank(cost) ? line.costPrice : inOrderCurrency(cost, rate, config)
  return { ...lineOfPreOrder(line), costPrice }
}

/** As entered, in the line's own unit. Goods of a pre-order have a quantity before they have rolls. */
function quantityOf(line: SaleOrderItem) {
  const rolls = tallyRolls(line.cloth)
  if (rolls.counted.eq(0)) return enteredQuantity(line, { priceForAfterConver: true })
  return sumWithAllowance(rolls, line.unifyAddCount)
}

/** The line's quantities and amount under the order's switches. */
export function figuresOf(line: SaleOrderItem, rule: MetreYardSwitches, config: CompanyConfig) {
  const quantities = quantitiesOf(quantityOf(line), line.unitName, rule, config)
  const totalPrice = lineAmount({ ...line, ...quantities }, placesOf(config, 'itemPriceAccuracy'))
  return { ...quantities, totalPrice }
}

/** An entry of the query's `tItem`: goods that are known by name only. */
export interface GivenLine {
  productName?: string
  unitName?: string
  totalCount?: Numeric
  cloth?: ClothRoll[]
}

export function lineOfGiven(
  given: GivenLine,
  rule: MetreYardSwitches,
  config: CompanyConfig,
): SaleOrderItem {
  const { productName, unitName } = given
  const cloth = given.cloth ?? []
  return {
    ...emptyFields(['productId', 'skuId', 'colorId', 'colorName', 'unitId', 'warehouseId']),
    ...emptyFields(['picture', 'attachId', 'unitPrice', 'totalPrice', 'placeCount', 'placePieces']),
    productName,
    productNumber: productName,
    productObj: {},
    unitName,
    productType: 1,
    productTypeName: '成品',
    clothType: BULK,
    clothTypeName: '大货',
    cloth,
    totalPieces: cloth.length,
    customParamsObj: [],
    productCustomParamsObj: [],
    ...quantitiesOf(given.totalCount, unitName, rule, config),
  }
}

export const cardOf = (line: SaleOrderItem, rule: MetreYardSwitches): LineCardView => ({
  tag: line.productTypeName,
  title: productText(line),
  note: sameValue(line.clothType, BULK) ? '大货' : '剪版',
  variant: colorText(line),
  quantity: `数量：${quantityAndPieces(line.totalCount, shownUnit(line.unitName, rule), line.totalPieces)}`,
  details: [
    `数量明细：${(line.cloth ?? []).map((roll) => roll.count).join('、')}`,
    outWarehouseText(line),
  ],
})
