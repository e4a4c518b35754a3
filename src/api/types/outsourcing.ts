import type { Id, Numeric } from '@/common/values'
import type { Code, Flag } from './common'
import type { DocumentRecord, FreightOrder, OrderItem } from './document'
import type { ProductUnits } from './product'

/** Material that goes out to the works. `unitPrice` is its cost. */
export interface MaterialIssueLine extends OrderItem, ProductUnits {
  /** "J" and the line's position, by which its receipt line names it. */
  number?: string
  width?: string
  gramWeight?: string
  // Per piece, in kilograms.
  paperTubeWeight?: Numeric
  boxWeight?: Numeric
  extraRemark?: string
  /** Dyeing: the colour that the finished goods are to have. */
  entryProductColor?: string
  /** Processing: what is to be done. */
  productTech?: string
  /** The quantity of a line without rolls; never sent. */
  directCount?: Numeric
}

/** What comes back for one issue line. `unitPrice` is the works' fee per unit of `embryoCount`. */
export interface GoodsReceiptLine extends OrderItem {
  number?: string
  outExitNumbers?: string[]
  /** The greige quantity put in. */
  embryoCountValue?: Numeric
  /** The quantity that the fee is charged on. */
  embryoCount?: Numeric
  /** The net cloth: what came back, less tubes and bags. */
  jingWeight?: Numeric
  /** The quantity booked into stock. */
  totalEnterCount?: Numeric
  /** Sundry charges. */
  haulage?: Numeric
  freight?: Numeric
  /** The fee for tube and packing, per piece. */
  boxUnitPrice?: Numeric
  boxTotalPrice?: Numeric
  /** All that the works is paid for the line. */
  sumTotalPrice?: Numeric
  /** In percent. */
  loss?: Numeric
  lossCost?: Numeric
  totalAddLoss?: Numeric
  totalAddOverflow?: Numeric
  /** The net cost per unit. */
  jingUnitPrice?: Numeric
  // No page shows these; they go back as they came.
  surplus?: Flag
  widthDemand?: string
  weightDemand?: string
  boxUnitWeight?: Numeric
  processCount?: Numeric
  calculateCount?: Numeric
}

/** What an order belongs to. The records lists and a delete go by its id, not by the order's. */
export interface OutsourcedProcess {
  id?: Id
  /** 2 dyeing, 3 processing. */
  type?: Code
  procedureIds?: Id[]
  currProcedureIndex?: Numeric
  saleOrderId?: Id
  status?: Code
  number?: string
  sourceType?: Code
  sourceType$?: string
  sourceNo?: string
  fleeceProcedureId?: Id
  processType?: Code
  customerId?: Id
  customerName?: string
}

/** `status` 2 is in production and 1 finished. */
export interface OutsourcedOrder extends DocumentRecord {
  outProcess?: OutsourcedProcess
  outProcessId?: Id
  factoryId?: Id
  factoryName?: string
  followedId?: Id
  followedName?: string
  processTime?: string
  deliveryTime?: string
  entryTime?: string
  deliveryType?: Id
  /** The fee is charged on 1 the greige put in, 2 the quantity received, 3 the net cloth. */
  pricingType?: Code
  pricingType$?: string
  isAutoCutStock?: Flag
  /** The material leaves stock when the order goes into production. */
  isOutStock?: Flag
  stockOutflowId?: Id
  supplierOtherOrder?: FreightOrder | null
  outExitList?: MaterialIssueLine[] | null
  outEntryList?: GoodsReceiptLine[] | null
  seq?: number
  coverEnterCloth?: Flag
  exitTotalCount?: Numeric
  exitTotalPieces?: Numeric
  exitTotalPrice?: Numeric
  entryTotalCount?: Numeric
  entryTotalPieces?: Numeric
  entryTotalPrice?: Numeric
  entryBoxTotalPrice?: Numeric
  entrySumTotalPrice?: Numeric
}

export interface OutsourcedOrderRow extends OutsourcedOrder {
  id: Id
  entryProductNames?: string
}

/** A process with the figures of its order; `id` is the process's. */
export interface OutsourcedProcessRow extends OutsourcedOrderRow {
  outProductNames?: string
  embryoCountValue?: Numeric
  embryoCount?: Numeric
  totalPrice?: Numeric
}
