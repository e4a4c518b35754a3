/** What the zd and the xb line editor have in common. */
import type { Sku } from '@/api/types/product'
import type { SaleOrderItem } from '@/api/types/sales'
import { blankGoods, emptyFields } from '@/documents'
import type { ProductTypes } from '@/documents/lines/identity/productTypes'
import { BULK } from '@/documents/lines/pricing'

type Line = SaleOrderItem<unknown>

export const blankLine = () => ({
  ...blankGoods(),
  ...emptyFields(['colorNo', 'warehouseId', 'warehouseName', 'costPrice']),
  ...emptyFields(['courierNumber', 'recipientInfo']),
  clothType: BULK,
  clothTypeName: '大货',
  productObj: {},
  sku: {},
  customParamsObj: [],
  productCustomParamsObj: [],
})

/** What a line opened from the order still needs. */
export const revived = (line: Line, types: ProductTypes) => ({
  ...types.captionOf(line),
  customParamsObj: line.customParamsObj ?? [],
  productCustomParamsObj: line.productCustomParamsObj ?? [],
})

export const costOf = (sku: Sku) => sku.enterUnitPrice || sku.unitPrice
