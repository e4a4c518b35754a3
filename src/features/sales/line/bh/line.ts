/** The line of a bh sales order, as its editor and a photographed order start and total it. */
import type { BhSaleOrderItem } from '@/api/types/sales'
import type { Decimal } from '@/common/decimal'
import { isMa, isMi } from '@/common/util'
import { BULK, lineAmount, lineProfit } from '@/documents/lines/pricing'
import { metreYardTotals } from '@/documents/lines/rolls/totals'

// prettier-ignore
export const blankLine = (): BhSaleOrderItem => ({
  productId: '', productName: '', productNumber: '', productObj: {}, productType: 1,
  specId: '', specName: '', colorId: '', colorName: '', colorNo: '', skuId: '', sku: {},
  barCode: '', batch: '', unitId: '', unitName: '', warehouseId: '', warehouseName: '', stockObj: {},
  num: '', cloth: [], totalCount: '', totalPieces: '', pieceNumber: '', unitPrice: '', costPrice: '',
  clothType: BULK, clothTypeName: '大货', picture: '', attachId: '', auxiliaryCount: '', remark: '',
  courierNumber: '', recipientInfo: '', customParamsObj: [], productCustomParamsObj: [],
})

/** The units that show metres and yards: "MI" does without being converted, "Mi" the reverse. */
export const showsMetreYard = ({ unitName }: BhSaleOrderItem) => isMi(unitName) || isMa(unitName)

interface TotalRules {
  places: { count: number; amount: number }
  priceConverted: boolean
}

export function lineTotals(line: BhSaleOrderItem, entered: Decimal, rules: TotalRules) {
  const { places, priceConverted } = rules
  const { unitName, unitPrice, costPrice } = line
  const quantities = metreYardTotals(entered, { unitName, priceConverted, places: places.count })
  const { totalCount } = quantities
  const totalPrice = lineAmount({ totalCount, unitPrice }, places.amount)
  const profitPrice = lineProfit(totalPrice, totalCount, costPrice, places.amount)
  return { ...quantities, totalPrice, profitPrice }
}
