import type { ListQuery, PageResult } from '@/common/request'
import type { Id, Numeric } from '@/common/values'
import { post } from './entry'
import type { Pictured } from './types/common'
import type { ProcedureState, ProcessingArtItem, ProcessingOrder } from './types/processing'

/** The code by which a factory shares its processing orders with one customer. */
export interface AccessCode {
  isBind?: boolean | number
  /** The company that the code is bound to. */
  companyId?: Id
  factoryName?: string
  customerName?: string
}

export interface BoundCompany {
  id: Id
  companyName: string
  bindTime?: string
}

interface SharedArtItem extends ProcessingArtItem {
  /** Spelt so here, and `rollUpCount` on the lines. */
  rollupCount?: Numeric
}

/** A factory's processing order, as its customer sees it. */
export interface SharedOrder extends ProcessingOrder {
  /** The factory. */
  companyName?: string
  artItems?: SharedArtItem[]
  /** The procedures of each line, in order. */
  processProcedureCurrentList?: ProcedureState[][]
}

/** One art item of a shared order, with its current procedure. */
export interface SharedOrderRow {
  id: Id
  orderId: Id
  orderNo?: string
  orderArtCompanyName?: string
  deliveryTime?: string
  procedureName?: string
  procedureState$?: string
  workshopId?: Id
  /** The pattern. */
  customerNumber?: string
  productName?: string
  count?: Numeric
  rollupCount?: Numeric
  unitName?: string
  remark?: string
  pictureList?: Pictured[]
}

// prettier-ignore
export const accessCode = {
  accessCodeScan: post<{ code?: string }, AccessCode>('read', '/customer/accessCode/scan', '', 'off'),
  accessCodeBinding: post<{ companyId: Id; code: string }>('change', '/customer/accessCode/binding', '', 'off'),
  revokeAccess: post<{ customerId: Id }>('change', '/customer/accessCode/revokeAccess', '', 'off'),
  accessList: post<{ targetCompanyId: Id }, PageResult<BoundCompany>>('read', '/customer/accessCode/accessList', '', 'off'),
  productOrder: post<{ orderId: Id }, SharedOrder>('read', '/share/productOrder', '', 'off'),
  productOrderList: post<ListQuery, PageResult<SharedOrderRow>>('read', '/share/orderArt/list', '', 'off'),
}
