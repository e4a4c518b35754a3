/** The line of a textile sales order, as its editor starts, totals and carries it on. */
import type { SaleOrderItem } from '@/api/types/sales'
import { round } from '@/common/decimal'
import { isMa, isMi } from '@/common/util'
import { pick } from '@/common/values'
import { BULK, lineAmount, lineProfit } from '@/documents/lines/pricing'
import {
  allowanceOf,
  metreYardTotals,
  sumWithAllowance,
  type RollTally,
} from '@/documents/lines/rolls/totals'

// prettier-ignore
export const blankLine = (): SaleOrderItem => ({
  productId: '', productName: '', productNumber: '', productObj: {},
  productType: 1, productTypeName: '成品', clothType: BULK, clothTypeName: '大货',
  colorId: '', colorName: '', colorNo: '', skuId: '', sku: {}, unitId: '', unitName: '',
  warehouseId: '', warehouseName: '', stockList: [],
  unitPrice: '', costPrice: '', discount: '', freight: '', unifyAddCount: '',
  packSize: '', placeCount: '', placePieces: '', courierNumber: '', recipientInfo: '',
  remark: '', picture: '', attachId: '', customParamsObj: [], productCustomParamsObj: [],
})

// prettier-ignore
export const carriedOver = (line: SaleOrderItem) => pick(line, [
  'productId', 'productName', 'productNumber', 'productObj', 'productType', 'productTypeName',
  'unitId', 'unitName', 'warehouseId', 'warehouseName', 'clothType', 'clothTypeName',
  'unitPrice', 'costPrice', 'discount', 'customParamsObj', 'productCustomParamsObj',
])

interface TotalRules {
  /**
   * Decimal places: `count` for quantities, `amount` for money.
   */
  places: { count: number; amount: number }
  /**
   * 100 metres at 10 then come to 1093.6, since the price is taken per yard.
   */
  priceConverted: boolean
  /**
   * If false, the line reports 0 pieces, but its rolls still earn their allowance for each piece.
   */
  countsPieces: boolean
  /** The company's `saleCostPriceType` 1: what leaves stock is costed, not what is sold. */
  costsOutflow: boolean
}

export function lineTotals(line: SaleOrderItem, tally: RollTally, rules: TotalRules) {
  const { places, priceConverted } = rules
  const { unitName, unifyAddCount, unitPrice, discount, costPrice } = line
  // The allowance joins the sum before the conversion, so it is converted and charged like the
  // cloth itself. `unifyAddAmount` reports a part of this total, not an extra to add.
  const quantities = metreYardTotals(sumWithAllowance(tally, unifyAddCount), {
    unitName,
    priceConverted,
    places: places.count,
  })
  // The discount is a percentage to pay: 100 at 10 with 95 makes 950. A discount of 0 charges the
  // full price.
  const totalPrice = lineAmount({ ...quantities, unitPrice, discount }, places.amount)

  // A metre line priced on its yards is still costed on its metres.
  function costQuantity() {
    // Comes first, so costing the outflow overrides the choice between metres and yards.
    // `tally.out` is not rounded yet, unlike the quantities below.
    if (rules.costsOutflow) return round(tally.out, places.count)
    if (priceConverted && isMa(unitName)) return quantities.totalMaCount
    // 100 metres priced as 109.36 yards at 10 bring 1093.6. At a cost of 5 for each of the 100
    // metres, the profit is 593.6.
    return priceConverted && isMi(unitName) ? quantities.totalMiCount : quantities.totalCount
  }

  return {
    ...quantities,
    unifyAddAmount: round(allowanceOf(tally, unifyAddCount), places.count),
    totalPieces: rules.countsPieces ? tally.pieces.toNumber() : 0,
    totalPrice,
    profitPrice: lineProfit(totalPrice, costQuantity(), costPrice, places.amount),
  }
}
