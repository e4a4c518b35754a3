import type { Id, Numeric } from '@/common/values'
import type { ById, Code, CustomValue, Flag, Pictured } from './common'
import type { CurrencyFields } from './finance'
import type { Product, Sku } from './product'
import type { AvailableStock } from './warehouse'

/** What every document has, whatever it books. */
export interface DocumentRecord {
  /** Absent or empty until the first save. */
  id?: Id
  number?: string
  companyId?: Id
  /** The duplicate-save key, made once per opening of the page. */
  requestId?: string
  /** 2 open, 1 confirmed, 3 void; 0 in a delete. */
  status?: Code
  status$?: string
  /** -1 new, 0 to submit, 2 in approval, 1 approved, 3 rejected. */
  approveStatus?: Code
  approveStatus$?: string
  approveInstanceId?: Id
  remark?: string
  createTime?: string
  updateTime?: string
  creatorName?: string
}

export interface DeliveryFields {
  deliveryType?: Id
  deliveryTypeName?: string
  logisticsName?: string
  branch?: string
  /** The waybill number. */
  fromNumber?: string
  carNumber?: string
  driverName?: string
  driverPhone?: string
  fromAddress?: string
  receiverName?: string
  receiverPhone?: string
  receiverAddress?: string
}

/** A document with a party and lines of goods. */
export interface DocumentHeader<Line = OrderItem>
  extends DocumentRecord, CurrencyFields, DeliveryFields {
  /** The edition: 1 default, 2 zd, 3 xb, 4 bh. */
  styleType?: Code
  /** A party that was typed and not picked has a name and no id. */
  customerId?: Id
  customerName?: string
  supplierId?: Id
  supplierName?: string
  factoryId?: Id
  factoryName?: string
  salesman?: Id
  salesmanName?: string
  storeId?: Id
  storeName?: string
  warehouseId?: Id
  warehouseName?: string
  attachUrl?: string
  discount?: Numeric
  otherCost?: Numeric
  otherSubjectId?: Id
  otherSubjectName?: string
  sourceId?: Id
  sourceNo?: string
  sourceType?: Code
  totalCount?: Numeric
  totalPieces?: Numeric
  totalPrice?: Numeric
  isBatchInput?: Flag
  /** The entry mode of an xb document. */
  specColorModel?: Code
  printNum?: Numeric
  shareNum?: Numeric
  /** The products as one text, on list rows. */
  productNames?: string
  items?: Line[]
}

/** What a line is of. Product, colour, spec and unit have a name and no id when they are new. */
export interface LineIdentity {
  productId?: Id
  productName?: string
  productNumber?: string
  productType?: Code
  productTypeName?: string
  productType$?: string
  colorId?: Id
  colorName?: string
  colorNo?: string
  specId?: Id
  specName?: string
  unitId?: Id
  unitName?: string
  skuId?: Id
}

/** One line of a document. `Cloth` is its detail: rolls, or a unit pair in the zd edition. */
export interface OrderItem<Cloth = ClothRoll[]> extends LineIdentity, Pictured {
  id?: Id
  warehouseId?: Id
  warehouseName?: string
  /** 1 bulk (大货), 2 cut (剪版). */
  clothType?: Code
  clothTypeName?: string
  unitPrice?: Numeric
  /** The price is the user's, and no lookup replaces it. Only on the page: no document saves it. */
  priceTyped?: boolean
  costPrice?: Numeric
  /** In percent; empty or 0 is no discount. */
  discount?: Numeric
  totalPrice?: Numeric
  // Each kind of document keeps quantity and pieces under its own pair of names.
  totalCount?: Numeric
  totalPieces?: Numeric
  count?: Numeric
  pieces?: Numeric
  refundCount?: Numeric
  refundPieces?: Numeric
  placeCount?: Numeric
  placePieces?: Numeric
  takeCount?: Numeric
  takePieces?: Numeric
  batch?: string
  barCode?: string
  packSize?: string
  remark?: string
  cloth?: Cloth
  /** Multiplies a zd line's amount. */
  auxiliaryCount?: Numeric
  // Contract processing of a zd line. The last three are worked out: pieces, fee, goods amount.
  rawType?: string
  unitWeight?: Numeric
  processUnitPrice?: Numeric
  unitWeightCount?: Numeric
  processPrice?: Numeric
  productPrice?: Numeric
  customParamsObj?: CustomValue[]
  productCustomParamsObj?: CustomValue[]
  customVars?: CustomValue[]
  // What the editor looked up travels with the line.
  productObj?: Partial<Product>
  sku?: Sku
  stockList?: AvailableStock[]
  stockObj?: AvailableStock
  /** The card's details are unfolded. */
  showBase?: boolean
  // Only in the server's answers.
  skuDetail?: Sku
  stocks?: AvailableStock[]
}

/** A line of the bh edition. Its `cloth` is detail rows: `count` and `orderPieces`. */
export interface MerchandiseItem extends OrderItem {
  /** The quantity as entered, in the line's unit: typed, or the sum of the detail rows. */
  num?: Numeric
  pieceNumber?: Numeric
  /** The available stock, one row per unit. */
  stockObj?: AvailableStock & { list?: AvailableStock[] }
}

export interface ClothRoll {
  id?: Id
  /** The dye lot. */
  vat?: string
  batch?: string
  colorDiff?: Numeric
  /** The roll's quantity in the line's unit. */
  count?: Numeric
  /** The count before an adjustment; also the roll's remark column. */
  initCount?: Numeric
  enterCount?: Numeric
  arrivalTime?: string
  /** What leaves stock, in the roll's own unit. */
  outCount?: Numeric
  /** Roll units per line unit. */
  coefficient?: Numeric
  /** With batch input, how many equal rolls the row stands for; empty is 1. */
  orderPieces?: Numeric
  /** With batch input, the stock rolls folded into the row, each as it was then. */
  idList?: ClothRoll[]
  stockId?: Id
  stockCountId?: Id
  /** Only a part of the stock roll is taken. */
  isSplit?: Flag
  unitPrice?: Numeric
  unitName?: string
  warehouseId?: Id
  warehouseName?: string
  remark?: string
}

/** A quantity in a main and a secondary unit. */
export interface UnitQuantity {
  unitId?: Id
  unitName?: string
  num?: Numeric
  otherUnitId?: Id
  otherUnitName?: string
  otherUnitNum?: Numeric
}

export interface MoneyLine {
  id?: Id
  number?: string
  salesman?: Id
  salesmanName?: string
  /** The settlement account. */
  settleId?: Id
  settleName?: string
  /** The account item. */
  accountId?: Id
  accountName?: string
  accountCode?: Code
  discount?: Numeric
  remark?: string
}

export interface ReceiptLine extends MoneyLine {
  receiveAmount?: Numeric
  receiveTime?: string
}

export interface PaymentLine extends MoneyLine {
  payAmount?: Numeric
  payTime?: string
}

/** The carrier's payable, saved with a sales or purchase document. */
export interface FreightOrder {
  id?: Id
  number?: string
  supplierId?: Id
  supplierName?: string
  totalPrice?: Numeric
  payPrice?: Numeric
  payType?: Code
  payTypeName?: string
  accountId?: Id
  accountCode?: Code
  orderTime?: string
  salesman?: Id
  storeId?: Id
  companyId?: Id
}

export interface StatusChange extends ById {
  status?: Code
}
