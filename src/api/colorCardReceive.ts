import type { ListQuery, PageResult } from '@/common/request'
import type { Id, Numeric } from '@/common/values'
import { variants, withRemote } from './entry'
import type { ById, Code } from './types/common'
import type { DocumentHeader, OrderItem, ReceiptLine } from './types/document'
import type { Sku } from './types/product'

/** Its quantity is `count` and its price `costPrice`. */
export interface ColorCardItem extends OrderItem {
  /** How stock is deducted: 1 not, 2 by the save, 3 by the warehouse's picking. */
  subStockType?: Code
  subStockType$?: string
  /** The record's kind. */
  receiveType?: Code
  // What the editor looked up travels with the line.
  skus?: Sku[]
  sign?: string
}

/** Colour cards or sample boards that a customer is given. */
export interface ColorCardRecord extends DocumentHeader<ColorCardItem> {
  /** Holds the `id` once more. */
  ids?: Id[]
  receiveDate?: string
  /** The kind: 1 colour card, 2 sample board, 3 making colour cards. */
  receiveType?: Code
  receiveType$?: string
  /** 1 by post, 2 picked up. */
  receiveMethod?: Code
  receiveMethod$?: string
  location?: string
  receives?: ReceiptLine[]
  receivePrice?: Numeric
}

// prettier-ignore
export const colorCardReceive = withRemote({
  get: variants<ById, ColorCardRecord>('read', '详情', { url: 'get /colorCardReceive/detail' }),
  list: variants<ListQuery, PageResult<ColorCardRecord & ById>>('read', '查询列表', { url: 'post /colorCardReceive/list' }),
  insertOrUpdate: variants<ColorCardRecord, ColorCardRecord>('save', '保存', { url: 'post /colorCardReceive/insertOrUpdate' }),
  saveToUpdate: variants<ColorCardRecord>('change', '修改', { url: 'post /colorCardReceive/saveToUpdate' }),
  del: variants<ById>('change', '删除', { url: 'post /colorCardReceive/del' }),
  customerDimension: variants<ListQuery>('read', '客户的样品转换率', { url: 'post /colorCardReceive/customerDimension' }),
})
