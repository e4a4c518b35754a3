/** What the line editors of the buying side share. */
import type { Ref } from 'vue'
import type { Product } from '@/api/types/product'
import { blankGoods } from '../fields'
import type { IdentityChange } from '../lines/identity/useLineIdentity'
import type { BoughtLine } from './form'

export const blankBoughtLine = () => ({
  ...blankGoods(),
  supplierProductNumber: '',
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
