import type { ListQuery, PageResult } from '@/common/request'
import type { Id, Numeric } from '@/common/values'
import { variants, withRemote } from './entry'
import type { ById, Code } from './types/common'
import type { DocumentHeader, MerchandiseItem, StatusChange } from './types/document'

export interface CountRoll {
  count?: Numeric
  clothNum?: Numeric
  diffNum?: Numeric
  netWeight?: Numeric
  /** Empty for a roll that the count adds. */
  stockCountId?: Id
}

/** Rolls of one length. The other fields are those of the first. */
export interface CountGroup extends CountRoll {
  orderPieces?: Numeric
  piecesShow?: boolean
  list: CountRoll[]
}

/** One item of the server: a batch and dye vat of a SKU, or in the bh edition the whole SKU. */
export interface CountItem extends MerchandiseItem {
  /** Empty or "0" for an entry that was added by hand. */
  stockId?: Id
  inventorySheetId?: Id
  specNo?: string
  vat?: string
  colorScale?: Numeric
  /** The name of the warehouse's parent. */
  warehousePName?: string
  /** The book rolls and the counted ones. No counted roll means "not counted", not "counted 0". */
  clothObj?: CountRoll[] | null
  realClothObj?: CountRoll[] | null
  realCloth?: string
  countList?: CountGroup[]
  realCountList?: CountGroup[]
  /** Counted; `totalCount` and `totalPieces` are the book's. */
  realCount?: Numeric
  realPieces?: Numeric
  /** Counted minus book. */
  totalDiffNum?: Numeric
  totalDiffPieces?: Numeric
  /** How often the stock was cut. */
  clothNum?: Numeric
  purchasePrice?: Numeric
  sign?: string
}

/** A line of the sheet's page. A textile one holds the items of one SKU in one warehouse. */
export interface CountLine extends CountItem {
  list?: CountItem[]
}

export interface CountSheet extends DocumentHeader<CountLine> {
  inventoryTime?: string
  endTime?: string
  /** The employee who counts. */
  inventoryId?: Id
  inventoryName?: string
  /** 0 counting, 1 completed. */
  inventoryStatus?: Code
  industry?: Code
  supervisorId?: Id
  realCount?: Numeric
  realPieces?: Numeric
  totalDiffNum?: Numeric
  totalDiffPieces?: Numeric
  orderTypeName?: string
  /** The warehouses as one text, on list rows. */
  warehouses?: string
}

// prettier-ignore
export const stockTaking = withRemote({
  list: variants<ListQuery, PageResult<CountSheet & ById>>('read', '列表', { url: 'post /inventory/list', url_bh: 'post /grocery/inventory/list' }),
  detail: variants<ById, CountSheet>('read', '获取详情', { url: 'get /inventory/detail', url_bh: 'get /grocery/inventory/detail' }),
  add: variants<CountSheet, CountSheet>('add', '添加', { url: 'post /inventory/add', url_bh: 'post /grocery/inventory/add' }),
  confirm: variants<ById>('change', '确认', { url: 'post /inventory/confirm', url_bh: 'post /grocery/inventory/confirm' }),
  check: variants<CountSheet, CountSheet>('save', '确认', { url: 'post /inventory/check', url_bh: 'post /grocery/inventory/check' }),
  del: variants<StatusChange>('change', '删除', { url: 'post /inventory/del', url_bh: 'post /grocery/inventory/del' }),
  planList: variants<ListQuery, PageResult<CountItem>>('read', '盘点计划', { url: 'post /inventory/stockList', url_bh: 'post /grocery/inventory/stockList' }),
  revoke: variants<ById>('change', '撤回', { url: 'post /inventory/revoke', url_bh: 'post /grocery/inventory/revoke' }),
})
