/** What the line editors of the buying side share. */
import type { Ref } from 'vue'
import type { Product } from '@/api/types/product'
import { emptyFields } from '../fields'
import type { IdentityChange } from '../lines/identity/useLineIdentity'
import type { BoughtLine } from './form'

export const blankBoughtLine = () => ({
  ...emptyFields(['productId', 'productName', 'productNumber', 'supplierProductNumber', 'skuId']),
  ...emptyFields(['specId', 'specName', 'colorId', 'colorName', 'unitId', 'unitName']),
  ...emptyFields(['unitPrice', 'totalCount', 'picture', 'attachId', 'remark']),
  productType: 1,
  productTypeName: '成品',
  sku: {},
  customParamsObj: [],
  productCustomParamsObj: [],
})

/** The identity rules of a bought line. */
export const buyingRules = (line: Ref<BoughtLine>) => ({
  onGoods({ field }: IdentityChange) {
    if (field === 'product') line.value.supplierProductNumber = ''
  },
  onProduct(product: Product) {
    line.value.supplierProductNumber ||= product.supplierProductNumber ?? ''
  },
})
