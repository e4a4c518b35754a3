/*
 * Describes the calls for sales pre-orders, each entry pairing a request and answer type with a
 * single `url`. Converting several pre-orders runs in stages: one of the two `approvalContent`
 * reads fetches the convertible lines, the matching `InBatches` call posts the chosen lines with
 * their quantities, and `updateBatchStatus` records the conversion as complete or undoes that.
 */
import type { ListQuery, PageResult } from '@/common/request'
import type { Id, Numeric } from '@/common/values'
import { variants, withRemote } from './entry'
import type { ById, Code, Flag } from './types/common'
import type { StatusChange } from './types/document'
import type { ConvertibleLine, PreOrderItem, SalePreOrder } from './types/pre-order'

/** Every edition saves here, each with its own kind of line detail. */
type Body = SalePreOrder<PreOrderItem<unknown>>

/**
 * Both `revoke` and `del` take this body. The flag is optional, so the compiler does not remind a
 * caller who leaves it out.
 */
export interface Removal extends StatusChange {
  /** Also void the documents that were made from the pre-order. */
  delConverted?: Flag
}

/**
 * Several pre-orders of one company can be read together, so the lines that come back may belong
 * to different orders.
 */
export interface PreOrderIds {
  companyId: Id
  ids: Id[]
}

/**
 * Names a line together with its order, since one batch may mix orders. The batch calls add the
 * quantity: `purchaseCount` towards a purchase pre-order, `count` towards a sales order.
 */
export interface LineReference {
  orderId: Id
  itemId: Id
}

/** Carries one of the two states: 3 completes the conversion, 2 undoes that. */
export interface ConversionState {
  salePreorderId: Id
  /**
   * Both states are optional to the compiler, so the caller has to set the one for its direction
   * of conversion.
   */
  convertSaleOrderStatus?: Code
  convertPurchasePreorderStatus?: Code
}

// prettier-ignore
export const salePreOrder = withRemote({
  list: variants<ListQuery, PageResult<SalePreOrder & ById>>('read', '销售订货单', { url: 'post /salePreOrder/list' }),
  get: variants<ById, SalePreOrder>('read', '详情', { url: 'get /salePreOrder/detail' }),
  getGrocery: variants<ById, SalePreOrder>('read', '详情', { url: 'get /grocery/salePreOrder/detail' }),
  insertOrUpdate: variants<Body, SalePreOrder>('save', '保存', { url: 'post /salePreOrder/insertOrUpdate' }),
  tempUpdate: variants<Body, SalePreOrder>('change', '临时修改', { url: 'post /salePreOrder/tempUpdate' }),
  revoke: variants<Removal>('change', '撤销', { url: 'post /salePreOrder/revoke' }),
  forceCompletion: variants<ById>('change', '清除在订量', { url: 'post /salePreOrder/forceCompletion' }),
  del: variants<Removal>('change', '删除', { url: 'post /salePreOrder/del' }),
  toSaleOrder: variants<ById>('add', '转销售', { url: 'post /salePreOrder/toSaleOrder' }),
  getSalePrice: variants<{ customerId?: Id; productId: Id }, { salePrice?: Numeric } | null>('read', '历史价格（箱包）', { url: 'post /zdb/product/getSalePrice' }),
  approvalContent: variants<PreOrderIds, ConvertibleLine[]>('read', '预备转采购订货单项', { url: 'post /salePreOrder/approvalContent' }),
  toPurchasePreOrderInBatches: variants<{ purchaseItems: (LineReference & { purchaseCount: Numeric })[] }>('add', '转采购订货单', { url: 'post /salePreOrder/toPurchasePreOrderInBatches' }),
  approvalContent4SaleOrder: variants<PreOrderIds, ConvertibleLine[]>('read', '预备转销售单项', { url: 'post /salePreOrder/approvalContent4SaleOrder' }),
  toSaleOrderInBatches: variants<{ items: (LineReference & { count: Numeric })[] }>('add', '转销售单', { url: 'post /salePreOrder/toSaleOrderInBatches' }),
  updateBatchStatus: variants<ConversionState>('change', '完成转单', { url: 'post /salePreOrder/updateBatchStatus' }),
})
