import type { ListQuery, PageResult } from '@/common/request'
import type { Id, Numeric } from '@/common/values'
import { variants, withRemote } from './entry'
import type { ById, Code, Flag } from './types/common'
import type { ClothRoll, DocumentHeader, OrderItem, ReceiptLine } from './types/document'

export interface PickingLine extends OrderItem {
  saleDistributionId?: Id
  sourceItemId?: Id
  /** The dye lot of the whole line, where its rolls are not grouped. */
  vat?: string
  /** 1 to pick, 2 partly picked, 3 picked, 4 partly shipped, 5 shipped. */
  distributionState?: Code
  distributionState$?: string
  customerRequire?: string
  boxRequire?: string
  // The editor's path through the warehouse tree.
  warehouseIds?: Id[] | null
  warehouseFullName?: string | null
}

export interface PickingNote extends DocumentHeader<PickingLine> {
  /** 0 to pick, 4 being picked, 1 held, 2 ready to ship, 3 shipped. */
  state?: Code
  state$?: string
  materialStatus?: Code
  /** Of `sourceType`, which here is 1 manual, 37 declaration, 34 procedure, 14 purchase return. */
  sourceType$?: string
  /** "0" until the note is turned into a sales order. */
  saleOrderId?: Id
  orderTime?: string
  deliveryTime?: string
  saleTime?: string
  printTime?: string
  deliveryType$?: string
  /** Who took the order; `salesmanName` is who prepares the goods. */
  businessId?: Id
  businessName?: string
  senderId?: Id
  senderName?: string
  /** The goods are held until the customer gives notice. */
  noticeSend?: Flag
  /** The delivery photo. */
  picture?: string
  attachId?: Id
  receives?: ReceiptLine[]
  receivePrice?: Numeric
  receivablePrice?: Numeric
  unreceivePrice?: Numeric
}

export type PickingNoteRow = PickingNote & ById

export type PickingLineRow = PickingLine &
  Pick<PickingNote, 'number' | 'customerName' | 'orderTime' | 'sourceType$'>

export interface LinePick extends ById {
  pressType: 1
  /** Marks the line picked, whatever the quantity. */
  distributionDone?: true
  cloth: ClothRoll[]
  totalCount: number
  totalPieces: number
}

// prettier-ignore
export const saleDistribution = withRemote({
  list: variants<ListQuery, PageResult<PickingNoteRow>>('read', '', { url: 'post /saleDistribution/list' }),
  get: variants<ById, PickingNote>('read', '', { url: 'get /saleDistribution/detail' }),
  insertOrUpdate: variants<PickingNote, PickingNote>('save', '', { url: 'post /saleDistribution/insertOrUpdate' }),
  revoke: variants<ById>('change', '', { url: 'post /saleDistribution/revoke' }),
  del: variants<ById>('change', '', { url: 'post /saleDistribution/del' }),
  toSaleOrder: variants<ById, ById | null>('add', '', { url: 'post /saleDistribution/toSaleOrder' }),
  itemList: variants<ListQuery, PageResult<PickingLineRow>>('read', '', { url: 'post /saleDistributionItem/getList' }),
  itemDetail: variants<ById, PickingLine>('read', '', { url: 'post /saleDistributionItem/getDetail' }),
  itemDistribution: variants<LinePick>('change', '', { url: 'post /saleDistributionItem/distribution' }),
  batchUpdatePrintNum: variants<{ ids: Id[] }>('note', '打印时间', { url: 'post /saleDistribution/batchUpdatePrintNum' }),
})
