import type { Id, Numeric } from '@/common/values'
import type { Code, Pictured } from './common'
import type { ClothRoll, DocumentHeader, OrderItem } from './document'

export interface StockDocumentItem<Cloth = ClothRoll[]> extends OrderItem<Cloth> {
  /** The product type, as answers name it. */
  type?: Code
  typeName?: string
  specNo?: string
  /** The rolls as the line's card groups them. An entry's line takes them to the server too. */
  vatList?: RollGroup[]
}

export interface RollGroup extends Pick<
  ClothRoll,
  'vat' | 'batch' | 'colorDiff' | 'warehouseName'
> {
  list: ClothRoll[]
}

/** A stock entry or a stock out. */
export interface StockDocument<Line = StockDocumentItem> extends DocumentHeader<Line> {
  enterTime?: string
  outflowTime?: string
  /** The party is 1 a customer, 2 a supplier. */
  customerType?: Code
  /** The operator's name, as answers spell it. */
  saleManName?: string
  /** Above 0 when the server made this document from another. */
  orderId?: Id
  orderNo?: string
  /** The source's document type; -1 is manual. */
  orderType?: Code
  orderTypeName?: string
  specColorModel?: Code
}

/** A purchased line that waits to be booked into stock. */
export interface ReceivingLine {
  id: Id
  takeDeliveryId: Id
  supplierName?: string
  sourceNo?: string
  sourceType$?: string
  /** 1 awaited, 2 partly in stock, 3 in stock. */
  takeState?: Code
  takeState$?: string
  productName?: string
  colorName?: string
  unitId?: Id
  unitName?: string
  stockUnitName?: string
  /** Ordered. */
  placeCount?: Numeric
  /** Received. */
  totalCount?: Numeric
  /** Booked into stock. */
  stockCount?: Numeric
  warehouseId?: Id
  warehouseName?: string
  orderTime?: string
  /** What the purchase asked of the goods. */
  orderDemand?: string
}

export interface StockInBody {
  /** The receiving line. */
  id: Id
  orderId: Id
  qualityChecked: boolean
  /** 2 in part, 3 in full. */
  receiveStatus: number
  sourceType: number
  stockUnitId?: Id
  warehouseId?: Id
  unitRatio: number
  cloth: ClothRoll[]
  totalCount: Numeric
  totalPieces: number
}

export interface StockInRecord {
  stockEnterId?: Id
  warehouseName?: string
  qualityChecked?: boolean
  count?: Numeric
  takeUnitName?: string
  unitRatio?: Numeric
  orderTime?: string
}

export interface QualityInspection extends Pictured {
  sourceItemId: Id
  batch?: string
  num?: Numeric
  /** The whole batch was inspected; the server spells it so. */
  bluk?: boolean
  qualityChecked?: boolean
  qualityExplain?: string
  unitId?: Id
}
