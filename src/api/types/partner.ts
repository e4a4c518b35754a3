import type { Id, Numeric } from '@/common/values'
import type { Code, Flag, MasterRecord, Named, Pictured } from './common'
import type { CustomerAddress, CustomerProfile } from './crm'
import type { CurrencyFields } from './finance'

/** What customers and suppliers have in common. */
export interface Partner extends MasterRecord, Pictured, CurrencyFields {
  alias?: string
  /** Shown as "手机", despite its name. */
  telephone?: string
  /** Shown as "电话". */
  mobilePhone?: string
  head?: string
  groupId?: Id
  groupName?: string
  /** 1 normal, 2 small, 3 large. */
  grade?: Code
  grade$?: string
  /** The owning salesman; 0 is the public pool. */
  businessId?: Id
  employeeName?: string
  contactName?: string
  contactPhone?: string
  /** JSON text of the address lines. */
  location?: string
  totalDebt?: Numeric
  /** The opening debt. */
  preUnpaid?: Numeric
  /** The credit limit; 0 is unlimited. */
  credit?: Numeric
  businessLicensePicture?: string
  otherPictures?: string[]
  remark?: string
  type?: Code
  type$?: string
  first?: Flag
}

export interface Supplier extends Partner {
  companyName?: string
  companyLocation?: string
}

export interface Customer extends Partner, CustomerProfile {
  priceGroupId?: Id
  priceGroupName?: string
  idName?: string
  idNo?: string
  /** Delivery addresses, the latest last. */
  locations?: string[]
  /** Structured addresses. A save sends them back as `locations`. */
  locationsList?: CustomerAddress[]
  /** 1 export, 2 domestic. */
  companyBusinessMode?: Code
  /** 1 outsourced, 2 own production. */
  companyProductionMode?: Code
}

export interface CustomerBody extends Partial<Omit<Customer, 'locations'>> {
  locations?: Customer['locations'] | Customer['locationsList']
}

/** Someone who may collect a customer's goods (提货人). */
export interface PickupPerson extends MasterRecord {
  customerId?: Id
  customerName?: string
  contactId?: Id
  contactName?: string
  contactPhone?: string
  isMain?: Flag
  /** The most money of one order, despite its name. */
  maxOrderQuantity?: Numeric
  /** The largest quantity of one order, despite its name. */
  maxOrderAmount?: Numeric
  remark?: string
  authProducts?: Named[]
  authAttachId?: Id
  authUrl?: string
  creatorName?: string
}

export interface CustomGroup extends MasterRecord {
  /** What it sorts: one of `groupTypes`. */
  type?: Code
  pid?: Id
  subList?: CustomGroup[]
}

export interface CustomerTag {
  id: Id
  tagName: string
  customerId?: Id
}

/** A partner's figures on the receivables or payables list, and that list's totals. */
export interface DebtFigures {
  preUnpaidAmount?: Numeric
  receivableAmount?: Numeric
  receivedAmount?: Numeric
  payableAmount?: Numeric
  paidAmount?: Numeric
  totalDebt?: Numeric
}
