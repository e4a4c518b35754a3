import type { Id, Numeric } from '@/common/values'
import type { Code, Flag } from './common'

/** Which procedure of which production order a record of the shop floor belongs to. */
export interface AtProcedure {
  produceOrderId?: Id
  orderProcedureId?: Id
  orderProcedureNumber?: string
  procedureId?: Id
  procedureCode?: string
  procedureName?: string
  /** The kind of procedure; "MATERIAL_OPENING" is where the bundles are cut and numbered. */
  procedureNumber?: string
}

/** One procedure line of a production order, with its picking progress. */
export interface OrderProcedure extends AtProcedure {
  id: Id
  number?: string
  /** 2 in production, 3 done. */
  state?: Code
  state$?: string
  priority$?: string
  productName?: string
  productNumber?: string
  /** The rate is settled. */
  confirmCost?: Flag
  cost?: Numeric
  produceCount?: Numeric
  /** Confirmed by pickings so far. */
  okProduceCount?: Numeric
  myCreateTime?: string
  produceOrderNumber?: string
}

/** A line of the order's bill of materials, all of whose fields travel with it. */
export interface PickMaterialLine {
  id?: Id
  materialId?: Id
  materialName?: string
  specName?: string
  colorName?: string
  unitName?: string
  noPickCount?: Numeric
  pickCount?: Numeric
  /** All that was returned so far. */
  returnCount?: Numeric
  thisReturnCount?: Numeric
}

/** What the picking form reads of a production order. */
export interface PickingOrder {
  productName?: string
  productNumber?: string
  produceCount?: Numeric
  okProduceCount?: Numeric
  bomItems?: PickMaterialLine[]
  procedureItems?: {
    id?: Id
    procedureId?: Id
    procedureCode?: string
    /** `id` is that of the `ProcedureEmployee`. */
    employees?: { id?: Id; employeeId?: Id; employeeName?: string }[]
  }[]
}

/** One picking of material, with the returns made against it. */
export interface PickRecord extends AtProcedure {
  id?: Id
  number?: string
  produceOrderNumber?: string
  /** 0 when the employee has no share in the order. */
  procedureEmployeeId?: Id
  employeeId?: Id
  employeeName?: string
  isPickMaterial?: boolean
  orderTime?: string
  returnTime?: string
  produceCount?: Numeric
  vat?: string
  materialNames?: string
  pickCount?: Numeric
  returnCount?: Numeric
  materials?: PickMaterialLine[]
}

/** One employee's share of one procedure. */
export interface ProcedureEmployee extends AtProcedure {
  id: Id
  employeeName?: string
  /** 2 in production, 3 done. */
  produceState?: Code
  produceState$?: string
  priority$?: string
  producePriority$?: string
  produceNumber?: string
  produceOrderTime?: string
  productName?: string
  produceCount?: Numeric
  confirmCost?: Flag
  cost?: Numeric
  /** Approved. */
  finishCount?: Numeric
  /** Awaiting approval. */
  tempFinishCount?: Numeric
  reworkCount?: Numeric
  lossCount?: Numeric
  surplusCount?: Numeric
  /** These three are the whole procedure's, over all its employees. */
  procedureProduceCount?: Numeric
  procedureFinishCount?: Numeric
  procedureCost?: Numeric
  createTime?: string
  approveTime?: string
}

/** One submission of finished work. */
export interface FinishRecord extends AtProcedure {
  id?: Id
  procedureEmployeeId?: Id
  employeeId?: Id
  employeeName?: string
  orderPriority$?: string
  finishCount?: Numeric
  unitName?: string
  approveCount?: Numeric
  reworkCount?: Numeric
  vat?: string
  lossCount?: Numeric
  lossPrice?: Numeric
  lossRemark?: string
  remark?: string
  cost?: Numeric
  /** 1 pending, 3 approved. */
  state?: Code
  state$?: string
  createTime?: string
  approveTime?: string
}
