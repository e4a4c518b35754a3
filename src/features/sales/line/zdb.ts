/** What the zd and the xb line editor have in common: the blank line and the selling price. */
import { $api } from '@/api'
import type { Sku } from '@/api/types/product'
import type { SaleOrderItem } from '@/api/types/sales'
import { emptyFields } from '@/documents'
import type { ProductTypes } from '@/documents/lines/identity/productTypes'
import { BULK } from '@/documents/lines/pricing'
import { identityProblem, type LineEditor } from '@/documents/lines/useLineEditor'
import { useSellingPrice } from '@/documents/lines/useSellingPrice'

type Line = SaleOrderItem<unknown>

export const blankLine = () => ({
  ...emptyFields(['productId', 'productName', 'productNumber', 'skuId', 'unitId', 'unitName']),
  ...emptyFields(['specId', 'specName', 'colorId', 'colorName', 'colorNo', 'picture', 'attachId']),
  ...emptyFields(['warehouseId', 'warehouseName', 'unitPrice', 'costPrice', 'totalCount']),
  ...emptyFields(['remark', 'courierNumber', 'recipientInfo']),
  productType: 1,
  productTypeName: '成品',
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

/** A number alone names a product too. The order sends only the name. */
export const nameOf = (line: Line) => ({ productName: line.productName || line.productNumber })

export const lineProblem = (line: Line) => identityProblem({ ...line, ...nameOf(line) })

export function useZdbPrice<Edited extends Line>(editor: LineEditor<Edited>) {
  const selling = useSellingPrice(editor, $api.zdsaleOrder.skuHistoryPrice.post)

  function takeSku(sku: Sku, isCosted: boolean) {
    if (!isCosted) editor.line.value.costPrice = sku.enterUnitPrice || sku.unitPrice
    return selling.priceSku()
  }

  return { ...selling, takeSku }
}
