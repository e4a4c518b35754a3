/** Work done on a customer's cloth: lamination, face-layer, general and pattern orders. */
import type { Id, Numeric } from '@/common/values'
import type { Code, CustomValue, Flag, Pictured } from './common'
import type { ClothRoll, DocumentHeader, LineIdentity, OrderItem } from './document'
import type { RollGroup } from './stock-document'

export type ProductChoice = Pick<LineIdentity, 'productId' | 'productName' | 'productNumber'>

export interface RecipeIngredient extends LineIdentity {
  stockId?: Id
  /** Per unit of the base fabric. */
  unitUsage?: Numeric
  /** The loss, in percent. */
  attritionRate?: Numeric
}

export interface PackingRequirement {
  paperTube: ProductChoice
  packagingBag: (ProductChoice & { usage: number | string })[]
  emptyAddition: { usage?: Numeric; isPercentage?: Flag }
  requires: string
}

/** What was ordered of one pattern or customer cloth, and how much of it is finished. */
export interface ProcessingArtItem extends Pictured {
  id?: Id
  artwareId?: Id
  artwareName?: string
  artwareNumber?: string
  colorId?: Id
  artwareColorName?: string
  specId?: Id
  specName?: string
  craftId?: Id
  craftName?: string
  /** 1 sample, 2 bulk. */
  processType?: Code
  processType$?: string
  priority?: Code
  priority$?: string
  workshops?: Id[]
  unitId?: Id
  unitName?: string
  unitPrice?: Numeric
  orderCount?: Numeric
  produceCount?: Numeric
  produceCountInit?: Numeric
  producePieces?: Numeric
  rollUpCount?: Numeric
  rollUpPieces?: Numeric
  rollUpCloth?: ClothRoll[]
  hasSample?: Flag
  validWidth?: Numeric
  produceRequires?: string
  packRequires?: string
  packRequiresObj?: Partial<PackingRequirement> | null
  customerRequire?: string
  customParamsObj?: CustomValue[]
  pictureList?: Pictured[]
  otherPictureList?: Pictured[]
  attachmentList?: object[]
  /** The `num` of each of its lines. */
  numList?: string[]
}

/** A cloth that goes into the work. */
export interface ProcessingSkuItem extends OrderItem {
  /** "J1", "J2" …: the name by which an art item knows the line. */
  num?: string
  /** 1 on the customer cloth or face layer, 0 on what it is laid on. */
  isMain?: Code
  isFace?: boolean
  /** 1 the customer's cloth, 3 the factory's. */
  clothSource?: Code
  vat?: string
  vatList?: RollGroup[]
  /** 1 when cloth is left over. */
  leaveHandlerType?: Code
  rollUpCount?: Numeric
  rollUpPieces?: Numeric
  rollUpCloth?: ClothRoll[]
  formulaList?: { customGroupName?: string; formulas?: RecipeIngredient[] }[]
}

/** An order of any kind, or a receiving note, which is one without lines. */
export interface ProcessingOrder extends Omit<DocumentHeader, 'items'> {
  /** 3 lamination, 2 face layer; a general order has none. */
  byArtId?: Code
  /** 1 finished; anything else is in processing. */
  processingStatus?: Code
  /** 1 once it has been delivered in full. */
  progressStatus?: Code
  customerGroupId?: Id
  customerGroupName?: string
  /** A pattern order sends the customer's alias as `alias`, and gets `customerAlias` back. */
  alias?: string
  customerAlias?: string
  merchandiser?: Id
  merchandiserName?: string
  orderTime?: string
  deliveryTime?: string
  warningTime?: string
  customerOrderNo?: string
  customerContractNo?: string
  customerRequire?: string
  /** 1 the sender pays, 2 the receiver. */
  incomingFreight?: Code
  workshopId?: Id
  workshopName?: string
  procedureRemarks?: object[]
  showCloths?: Flag
  artItems?: ProcessingArtItem[]
  skuItems?: ProcessingSkuItem[]
}

/** A row of the order lists, or of the list of lamination items. */
export interface ProcessingRow extends ProcessingOrder {
  id: Id
  artNames?: string
  colorNames?: string
  unitNames?: string
  mainProductName?: string
  productNameMap?: Pick<ProcessingSkuItem, 'productName' | 'colorName' | 'isMain'>[]
  processTypes?: { name: string }[]
  pictureList?: Pictured[]
  skuTotalCount?: Numeric
  skuTotalPieces?: Numeric
  totalProduceCount?: Numeric
  totalProducePieces?: Numeric
  rollUpCount?: Numeric
  rollUpPieces?: Numeric
  // Item rows only.
  orderId?: Id
  orderNo?: string
  customerProductName?: string
  productNameList?: Pick<ProcessingSkuItem, 'productName' | 'colorName'>[]
  produceCount?: Numeric
  producePieces?: Numeric
  unitName?: string
}

/** One customer's orders, summed. */
export interface ProcessingSummary {
  customerName?: string
  /** The number of sample styles. */
  reducingCount?: Numeric
  /** The number of bulk styles. */
  wholeCount?: Numeric
  totalCount?: Numeric
  totalPieces?: Numeric
  rollUpCount?: Numeric
  rollUpPieces?: Numeric
}

export interface ProcedureState {
  procedureName?: string
  state?: Code
  state$?: string
  finishTime?: string
  skuId?: Id
}

/** What a company presets on its lamination orders. */
export interface LaminationConfig {
  backingProductType?: Code
  warehouseId?: Id
  formulasProductType?: Code
}

export interface DevelopmentItem extends OrderItem {
  /** The style number. */
  number?: string
  devType?: Code
  devType$?: string
  priority?: Code
  priority$?: string
  materialSource?: Code
  materialSource$?: string
  colorStandard?: Code
  colorStandard$?: string
  /** The customer's own pattern number. */
  customerNumber?: string
  requirement?: string
}

export interface DevelopmentOrder extends DocumentHeader<DevelopmentItem> {
  orderTime?: string
  deliveryTime?: string
  salesmanId?: Id
  merchandiserId?: Id
  merchandiserName?: string
  /** The text "1" or "0". */
  isFactoryDev?: Code
}
