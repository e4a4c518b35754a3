import type { Id, Numeric } from '@/common/values'
import { variants, withRemote } from './entry'
import type { LineReference, PreOrderIds } from './salePreOrder'
import type { ConvertibleLine } from './types/pre-order'

export interface DistributionRequest {
  warehouseId: Id
  items: (LineReference & { count: Numeric; pieces: Numeric })[]
}

export interface DemandRequest {
  id?: Id
  purchaseDeliveryTime: string
  purchaseItems: (LineReference & { purchaseCount: Numeric })[]
}

// prettier-ignore
export const declaration = withRemote({
  approvalContent: variants<PreOrderIds, ConvertibleLine[]>('预备转配货单项', { url: 'post /saleDeclaration/approvalContent' }),
  toSaleDistributionInBatches: variants<DistributionRequest>('转配货单', { url: 'post /saleDeclaration/toSaleDistributionInBatches' }),
  demand: variants<{ id?: Id }, ConvertibleLine[]>('预备转采购需求项', { url: 'get /saleDeclaration/demand' }),
  toDemand: variants<DemandRequest>('转采购需求', { url: 'post /saleDeclaration/toDemand' }),
  noticeSend: variants<{ id: Id; noticeSend: boolean }>('允许发货', { url: 'post /saleDeclaration/updateNoticeSend' }),
  state4Sent: variants<{ id: Id; attachId: Id; picture: string }>('发货', { url: 'post /saleDistribution/state4Sent' }),
})
