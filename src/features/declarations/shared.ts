/** What a declaration's page and its lists both need. */
import type { Declaration } from '@/api/types/declaration'
import { openTransfer } from '@/common/contracts/transfer'
import { getFunction } from '@/common/rights'
import type { Id } from '@/common/values'
import { navigateTo } from '@/platform/navigation'

export const RIGHTS = { module: 'saleModule', group: 'saleDeclaration' }

export const FLOW_KEY = 'saleDeclarationOrder'

export const mayDemand = (action: 'turn' | 'edit') =>
  getFunction(action, 'purchaseModule', 'purDemandOrder')

export const openDeclaration = (id?: Id) =>
  navigateTo('/sub-order/pages/sub/declarationDetail', { id })

/** Opens the page that converts line by line, into picking notes or into purchase demands. */
export const openBatch = (
  type: 'distribution' | 'purDemandOrder',
  { id = '', warehouseId, warehouseName }: Declaration,
) =>
  openTransfer('/sub-order/pages/transferOrderItemList', {
    from: 'declaration',
    type,
    warehouseId,
    warehouseName,
    orderIds: [id],
  })
