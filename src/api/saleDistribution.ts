import type { Id } from '@/common/values'
import { variants, withRemote } from './entry'
import type { ById } from './types/common'
import type { DocumentHeader } from './types/document'

export interface PickingNote extends DocumentHeader {
  deliveryTime?: string
  deliveryType$?: string
  /** Who took the order; `salesmanName` is who prepares the goods. */
  businessName?: string
}

// prettier-ignore
export const saleDistribution = withRemote({
  get: variants<ById, PickingNote>('', { url: 'get /saleDistribution/detail' }),
  batchUpdatePrintNum: variants<{ ids: Id[] }>('打印时间', { url: 'post /saleDistribution/batchUpdatePrintNum' }),
})
