/** What a product editor offers to its SKU page. */
import type { Ref } from 'vue'
import type { Named } from '@/api/types/common'
import type { ShowStatus } from '@/api/types/companyConfig'
import type { Product, Sku } from '@/api/types/product'
import { defineContract } from '@/platform/navigation'
import type { BhSku } from './barCodes'

export const skuOwner = defineContract<{ updateSku(index: number, sku: Sku): unknown }>('skuOwner')

/** The bh SKU page gets no SKU in its query: it works from the editor's own state. */
export const bhSkuSource = defineContract<{
  curModel: Ref<Pick<Product, 'stockUnitId' | 'useSpec' | 'useColor'> & { skus: BhSku[] }>
  unitList: Ref<Named[] | undefined>
  priceGroupList: Ref<Named[]>
  showForm: Ref<ShowStatus>
}>('bhSkuSource')
