import type { Id, Numeric } from '@/common/values'
import type { Code, Flag } from './common'
import type { DocumentRecord } from './document'

/** Whatever was typed and not picked has a name and no id. */
export interface SpecAndColor {
  specId?: Id
  specName?: string
  colorId?: Id
  colorName?: string
}

export interface InUnit {
  unitId?: Id
  unitName?: string
}

/** One material of a bill of materials. */
export interface BomItem extends SpecAndColor, InUnit {
  id?: Id
  materialId?: Id
  materialName?: string
  materialNumber?: string
  /** Set by the server. A purchase prefers it to material, spec and colour. */
  materialSkuId?: Id
  /** The quantity per finished piece, on lines from the product's archive. */
  materialRate?: Numeric
  materialCount?: Numeric
  /** 2 advanced by the factory, 1 supplied by the customer, 3 produced in house. */
  modeDelivery?: Code
  modeDelivery$?: string
  stockNum?: Numeric
  occupyCount?: Numeric
  preorderCount?: Numeric
  /** The cost price. */
  enterUnitPrice?: Numeric
  preorderId?: Id
  /** What the shop floor has yet to pick. */
  noPickCount?: Numeric
  remark?: string
}

/** One cutting die that an order needs. */
export interface AssetItem extends InUnit {
  id?: Id
  assetId?: Id
  assetName?: string
  assetNo?: string
  unitPrice?: Numeric
  /** The die's stock; `count` is what the order needs. */
  assetCount?: Numeric
  count?: Numeric
  remark?: string
}

export interface ProcedureWorker {
  /** In an order's detail, the id of the worker's share of the procedure. */
  id?: Id
  employeeId: Id
  employeeName?: string
  /** In place of `employeeName`, on a row of the employee list. */
  name?: string
  roleId?: Id
  roleIds?: (Id | undefined)[]
}

export interface ProcedureItem {
  id?: Id
  procedureId?: Id
  procedureName?: string
  procedureCode?: string
  employees?: ProcedureWorker[]
  employeesName?: string
  /** The workers as the product's archive answers them. */
  employeeList?: ProcedureWorker[]
  /** The supplier that does the procedure outside. */
  outCustomerId?: Id
  outCustomerName?: string
  /** The piece rate. */
  cost?: Numeric
  produceCount?: Numeric
  finishCount?: Numeric
  totalCost?: Numeric
  confirmCost?: Flag
  remark?: string
}

/** A purchase pre-order that was made for a material. `customerName` is its supplier. */
export interface PreorderSourceItem extends SpecAndColor {
  id: Id
  preorderNumber?: string
  customerName?: string
  materialName?: string
  totalCount?: Numeric
  unitPrice?: Numeric
  totalPrice?: Numeric
}

/** `status` is 2 while it awaits confirmation and 1 in production. */
export interface ProductionOrder extends DocumentRecord, SpecAndColor, InUnit {
  /** On list rows: 1 to be scheduled, 2 in production, 3 finished. */
  state?: Code
  customerId?: Id
  customerName?: string
  salesman?: Id
  salesmanName?: string
  merchandiser?: Id
  merchandiserName?: string
  /** Sent as `creator`, answered as `creatorId`. */
  creator?: Id
  creatorId?: Id
  storeId?: Id
  storeName?: string
  groupId?: Id
  groupName?: string
  warehouseId?: Id
  warehouseName?: string
  /** 1 offline, 2 online. */
  storeType?: Code
  storeType$?: string
  /** 1 normal, 2 urgent, 3 most urgent. */
  priority?: Code
  priority$?: string
  orderTime?: string
  deliveryTime?: string
  contractNo?: string
  productId?: Id
  productName?: string
  productNumber?: string
  placeTotal?: Numeric
  produceTotal?: Numeric
  bomItems?: BomItem[]
  assetItems?: AssetItem[]
  procedureItems?: ProcedureItem[]
  preorderSourceItems?: PreorderSourceItem[]
}

/** What another production order needs of a material. */
export interface MaterialDemand {
  bomId: Id
  produceOrderNumber?: string
  materialCount?: Numeric
  remark?: string
}

/** An open purchase pre-order of a material. Its supplier comes as the customer. */
export interface MaterialPreorder {
  preorderId: Id
  preorderNumber?: string
  customerId?: Id
  customerName?: string
  totalCount?: Numeric
  unitName?: string
  unitPrice?: Numeric
  createTime?: string
}

/** The purchase of a shortfall. The supplier goes as the customer. */
export interface MaterialPurchase extends Pick<
  BomItem,
  'materialSkuId' | 'materialId' | 'colorId' | 'specId'
> {
  companyId?: Id
  preorderTime: string
  customerId: Id
  customerName: string
  totalCount: Numeric
  unitPrice: Numeric
  remark: string
  bomItems: { bomId?: Id; itemCount: Numeric; isSelect?: 1 }[]
  preorderId?: Id
  createTime?: string
  creatorId?: Id
}
