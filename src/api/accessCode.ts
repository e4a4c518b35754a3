import type { ListQuery, PageResult } from '@/common/request'
import type { Id, Numeric } from '@/common/values'
import { post } from './entry'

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

interface Pictured {
  pictureList?: { url: string }[]
}

export interface SharedArtItem extends Pictured {
  artwareName?: string
  unitName?: string
  produceCount?: Numeric
  rollupCount?: Numeric
  rollUpCloth?: Numeric
}

export interface SharedOrder {
  artItems?: SharedArtItem[]
  byArtId?: Id
  skuItems?: object[]
  processProcedureCurrentList?: object[]
}

export interface SharedOrderRow extends Pictured {
  orderId: Id
}

// prettier-ignore
export const accessCode = {
  accessCodeScan: post<{ code?: string }, AccessCode>('/customer/accessCode/scan', '', 'off'),
  accessCodeBinding: post<{ companyId: Id; code: string }>('/customer/accessCode/binding', '', 'off'),
  revokeAccess: post<{ customerId: Id }>('/customer/accessCode/revokeAccess', '', 'off'),
  accessList: post<{ targetCompanyId: Id }, PageResult<BoundCompany>>('/customer/accessCode/accessList', '', 'off'),
  productOrder: post<{ orderId: Id }, SharedOrder>('/share/productOrder', '', 'off'),
  productOrderList: post<ListQuery, PageResult<SharedOrderRow>>('/share/orderArt/list', '', 'off'),
}
