/*
 * Typed calls for purchase pre-orders and their conversion into purchase orders. `toOrder`
 * converts by the order's id. The batch route first reads the convertible lines with
 * `approvalContent`, then sends line references with a count each to `toPurchaseOrderInBatches`;
 * `updateBatchStatus` sets or undoes completion.
 */
import type { ListQuery, PageResult } from '@/common/request'
import type { Id, Numeric } from '@/common/values'
import { variants, withRemote } from './entry'
import type { LineReference, PreOrderIds } from './salePreOrder'
import type { ById, Code } from './types/common'
import type { StatusChange } from './types/document'
import type { ConvertibleLine, PrePurchase, PrePurchaseRow } from './types/pre-order'

/** 3 completes the conversion, 2 undoes that. */
export interface PurchaseConversionState {
  /**
   * The id travels under its own key here, not through `ById` as in `delete` and
   * `forceCompletion`.
   */
  purchasePreOrderId: Id
  convertPurchaseOrderStatus: Code
}

/**
 * Both texts are required, so changing one means sending the other along with its current value.
 * When filling this from a loaded order, take `requirements` from `orderRequirements`, as the
 * names differ between reading and writing.
 */
export interface RemarkChange extends ById {
  remark: string
  /** Read back as `orderRequirements`. */
  requirements: string
}

// prettier-ignore
export const purchasePreOrder = withRemote({
  list: variants<ListQuery, PageResult<PrePurchaseRow>>('read', '采购订货单', { url: 'post /purchasePreOrder/list' }),
  get: variants<ById, PrePurchase>('read', '详情', { url: 'get /purchasePreOrder/detail' }),
  getGrocery: variants<ById, PrePurchase>('read', '详情', { url: 'get /grocery/purchasePreOrder/detail' }),
  insertOrUpdate: variants<PrePurchase, PrePurchase>('save', '保存', { url: 'post /purchasePreOrder/insertOrUpdate' }),
  delete: variants<ById>('change', '删除', { url: 'post /purchasePreOrder/del' }),
  toOrder: variants<ById & { companyId?: Id }>('add', '转采购', { url: 'post /purchasePreOrder/toPurchaseOrder' }),
  updateRemark: variants<RemarkChange>('change', '转采购', { url: 'post /purchasePreOrder/updateRemark' }),
  revoke: variants<StatusChange>('change', '转采购', { url: 'post /purchasePreOrder/revoke' }),
  forceCompletion: variants<ById>('change', '转采购', { url: 'post /purchasePreOrder/forceCompletion' }),
  updateBatchStatus: variants<PurchaseConversionState>('change', '完成转单', { url: 'post /purchasePreOrder/updateBatchStatus' }),
  approvalContent: variants<PreOrderIds, ConvertibleLine[]>('read', '待转采购', { url: 'post /purchasePreOrder/approvalContent' }),
  toPurchaseOrderInBatches: variants<{ items: (LineReference & { count: Numeric })[] }>('add', '转采购', { url: 'post /purchasePreOrder/toPurchaseOrderInBatches' }),
})
