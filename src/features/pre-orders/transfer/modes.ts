/** The five conversions that can be done line by line. */
import { $api } from '@/api'
import type { ConvertibleLine } from '@/api/types/pre-order'
import type { ApiResponse } from '@/common/request'
import { session } from '@/common/session'
import type { Id } from '@/common/values'
import type { TransferLine } from './lines'

/**
 * The transfer page fills this in, and each conversion takes from it only the fields it needs.
 */
export interface TransferForm {
  ids: Id[]
  deliveryTime: string
  warehouseId: Id
  warehouseName: string
}

/**
 * One row of the table below: the captions, where the converted quantity is read, and the two
 * requests. `from` and `type` together are the key.
 */
export interface TransferMode {
  from: string
  type: string
  title: string
  countLabel: string
  /** The line's field with what has been converted so far. */
  already: 'alreadyCount' | 'alreadyPurchasePreorderCount' | 'alreadyDemandCount'
  /** What is asked for above the lines. */
  header?: 'warehouse' | 'deliveryTime'
  /** Pieces are converted beside the quantity, or in its place. */
  takesPieces?: boolean
  load(ids: Id[]): Promise<ApiResponse<ConvertibleLine[]> | undefined>
  convert(lines: TransferLine[], form: TransferForm): Promise<ApiResponse | undefined>
}

/**
 * The company is read when the request is made, not when this module loads.
 */
const sources = (ids: Id[]) => ({ companyId: session.companyId, ids })
/**
 * The line's `id` is that of its order: a line with id 5 and itemId 7 is sent as orderId 5 and
 * itemId 7.
 */
const reference = (line: TransferLine) => ({ orderId: line.id, itemId: line.itemId })
const item = (line: TransferLine) => ({ count: line.count, ...reference(line) })
/**
 * Carries the same quantity as `item`, but under the name that the purchase requests take.
 */
const purchaseItem = (line: TransferLine) => ({ purchaseCount: line.count, ...reference(line) })

/**
 * `modeOf` takes the first match, so a pair of `from` and `type` must occur only once.
 */
const MODES: TransferMode[] = [
  {
    from: 'preOrder',
    type: 'sale',
    title: '转销售单',
    countLabel: '转销售数量',
    already: 'alreadyCount',
    load: (ids) => $api.salePreOrder.remote('approvalContent4SaleOrder', sources(ids), true),
    convert: (lines) =>
      $api.salePreOrder.remote('toSaleOrderInBatches', { items: lines.map(item) }, true),
  },
  {
    from: 'preOrder',
    type: 'prePurchase',
    title: '转采购订单',
    countLabel: '转采购订货数量',
    already: 'alreadyPurchasePreorderCount',
    load: (ids) => $api.salePreOrder.remote('approvalContent', sources(ids), true),
    convert(lines) {
      const purchaseItems = lines.map(purchaseItem)
      return $api.salePreOrder.remote('toPurchasePreOrderInBatches', { purchaseItems }, true)
    },
  },
  {
    from: 'prePurchase',
    type: 'purchase',
    title: '转采购单',
    countLabel: '转采购数量',
    already: 'alreadyCount',
    load: (ids) => $api.purchasePreOrder.remote('approvalContent', sources(ids), true),
    convert: (lines) =>
      $api.purchasePreOrder.remote('toPurchaseOrderInBatches', { items: lines.map(item) }, true),
  },
  {
    from: 'declaration',
    type: 'distribution',
    title: '转配货单',
    countLabel: '转配货数量',
    already: 'alreadyCount',
    header: 'warehouse',
    takesPieces: true,
    load: (ids) => $api.declaration.remote('approvalContent', sources(ids), true),
    // The warehouse is certain to be filled, as `save` stops without one for a mode whose header
    // is the warehouse.
    convert(lines, { warehouseId }) {
      // Either field may be left blank and then goes as 0: with only 3 pieces typed, the line is
      // sent with count 0 and pieces 3. `transferProblem` has already turned away lines with
      // neither.
      const items = lines.map((line) => ({
        count: line.count || 0,
        pieces: line.pieces || 0,
        ...reference(line),
      }))
      return $api.declaration.remote('toSaleDistributionInBatches', { warehouseId, items }, true)
    },
  },
  {
    from: 'declaration',
    type: 'purDemandOrder',
    title: '转采购需求',
    countLabel: '转采购需求数量',
    already: 'alreadyDemandCount',
    header: 'deliveryTime',
    // Takes a single document: of the ids 5 and 6, only 5 is asked for, and `convert` below sends
    // that same id.
    load: ([id]) => $api.declaration.remote('demand', { id }, true),
    // The form's `deliveryTime` goes out under the name `purchaseDeliveryTime`.
    convert(lines, { ids: [id], deliveryTime: purchaseDeliveryTime }) {
      const body = { purchaseDeliveryTime, id, purchaseItems: lines.map(purchaseItem) }
      return $api.declaration.remote('toDemand', body, true)
    },
  },
]

/**
 * Both parts must match, since `preOrder` and `declaration` each have two targets. An unknown
 * pair, such as `preOrder` into `purchase`, gives undefined, which the caller has to handle.
 */
export const modeOf = (from?: string, type?: string) =>
  MODES.find((mode) => mode.from === from && mode.type === type)
