import type { Numeric } from '@/common/values'
import { variants, withRemote } from './entry'
import type { LineReference, PreOrderIds } from './salePreOrder'
import type { ConvertibleLine } from './types/pre-order'

// prettier-ignore
export const purchasePreOrder = withRemote({
  approvalContent: variants<PreOrderIds, ConvertibleLine[]>('预备转采购单项', { url: 'post /purchasePreOrder/approvalContent' }),
  toPurchaseOrderInBatches: variants<{ items: (LineReference & { count: Numeric })[] }>('转采购单', { url: 'post /purchasePreOrder/toPurchaseOrderInBatches' }),
})
