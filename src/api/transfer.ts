import type { ListQuery, PageResult } from '@/common/request'
import type { Id, Numeric } from '@/common/values'
import { variants, withRemote } from './entry'
import type { ById, Code, Flag } from './types/common'
import type { DocumentHeader, OrderItem } from './types/document'
import type { RollGroup } from './types/stock-document'

/** Where goods come from and go to: on the header in the staged flow, on each line in the simple one. */
export interface TransferRoute {
  fromWarehouseId?: Id
  fromWarehouseName?: string
  toWarehouseId?: Id
  /** The target's path in the tree: its ids, and its names joined by "/". */
  toWarehouseIds?: Id[]
  toWarehouseName?: string
}

export interface TransferLine extends OrderItem, TransferRoute {
  /** What is planned; `totalCount` is what the rolls add up to. */
  transferCount?: Numeric
  vatList?: RollGroup[]
}

export interface TransferOrder extends DocumentHeader<TransferLine>, TransferRoute {
  transferTime?: string
  /** Once confirmed: 1 awaits picking, 2 awaits receipt, 3 transferred in. */
  orderStatus?: Code
  orderStatus$?: string
  totalTransferCount?: Numeric
  /** Rolls may be typed instead of picked from stock. */
  isAutoCutStock?: Flag
}

// prettier-ignore
export const transfer = withRemote({
  list: variants<ListQuery, PageResult<TransferOrder & ById>>('read', '调拨列表', { url: 'post /transferOrder/list' }),
  detail: variants<ById, TransferOrder>('read', '获取详情', { url: 'get /transferOrder/detail' }),
  insertOrUpdate: variants<TransferOrder, TransferOrder>('save', '保存', { url: 'post /transferOrder/insertOrUpdate' }),
  confirm: variants<{ ids: Id[] }>('change', '申请调拨', { url: 'post /transferOrder/confirm' }),
  revoke: variants<ById, TransferOrder>('change', '撤销', { url: 'post /transferOrder/revoke' }),
  distribution: variants<TransferOrder, TransferOrder>('change', '配货完成', { url: 'post /transferOrder/distribution' }),
  enter: variants<TransferOrder, TransferOrder>('change', '入库完成', { url: 'post /transferOrder/transfer' }),
})
