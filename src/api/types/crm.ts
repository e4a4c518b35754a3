/** The records of the customer relationship pages. */
import type { Id, Numeric } from '@/common/values'
import type { Code, Flag, MasterRecord } from './common'

/** A record that belongs to one customer. It has no `id` before its first save. */
export interface OfCustomer {
  id?: Id
  companyId?: Id
  companyName?: string
  customerId?: Id
  customerName?: string
  /** 1 enabled, 3 disabled. */
  status?: Code
  status$?: string
  remark?: string
  creatorId?: Id
  creatorName?: string
  createTime?: string
  updatorId?: Id
  updateTime?: string
}

export interface CustomerContact extends OfCustomer {
  contactName?: string
  /** The mobile number. */
  contactPhone?: string
  telephone?: string
  /** "男" or "女". */
  sex?: string
  birthday?: string
  department?: string
  position?: string
  email?: string
  wechatNumber?: string
  location?: string
  /** The key decision maker. */
  isMain?: Flag
  isMain$?: string
  /** The rebate: 0 none, 1 by sales amount, 2 by sales quantity. */
  discountCalculation?: Code
  discountCalculation$?: string
  /** In percent. */
  discountRate?: Numeric
  salesman?: Id
  salesmanName?: string
  headAttachId?: Id
  headUrl?: string
  cardAttachId?: Id
  cardUrl?: string
}

export interface CustomerAddress extends OfCustomer {
  /** The address type, a custom group of type 15; `locationType` is its name. */
  groupId?: Id
  locationType?: string
  contactName?: string
  contactPhone?: string
  location?: string
}

export interface FollowUp extends OfCustomer {
  name?: string
  contactPhone?: string
  /** A code of the server's dictionary. Only 3, the visit, has a place and a picture. */
  followType?: Code
  followType$?: string
  followId?: Id
  followName?: string
  followTime?: string
  content?: string
  address?: string
  addressImg?: string
  /** The care entry that this follow-up serves. */
  careId?: Id
}

export interface CareEntry extends OfCustomer {
  serviceSummary?: string
  content?: string
  followId?: Id
  followName?: string
  isSend?: Flag
  /** 1 a fixed date, 2 every year. */
  timeType?: Code
  timeType$?: string
  /** 1 solar, 2 lunar. */
  calendarType?: Code
  calendarType$?: string
  /** The day, written in the entry's own calendar. */
  serviceTime?: string
  /** A festival's day in the solar calendar; otherwise the same as `serviceTime`. */
  planTime?: string
  remindDays?: Numeric
  contactId?: Id
  contactName?: string
  locationId?: Id
  locationName?: string
  isConfirm?: Flag
}

/** A rating level and the scores that it covers. Either bound may be empty. */
export interface CustomerLevel extends MasterRecord {
  minValue?: Numeric
  maxValue?: Numeric
}

/** A value of at least `minValue` scores `score`. */
export interface ScoreRange {
  minValue?: Numeric
  score?: Numeric
}

export interface RatingCriterion {
  id?: Id
  companyId?: Id
  companyName?: string
  groupId?: Id
  /** The name of the rating standard, a custom group of type 16. */
  typeName?: string
  /** The factor that is measured. */
  type?: Code
  type$?: string
  method?: Code
  method$?: string
  percentage?: Numeric
  value?: ScoreRange[]
  sort?: Numeric
  status?: Code
  updateTime?: string
}

export interface Rating {
  id?: Id
  levelName?: string
  score?: Numeric
  /** How the rating came about. */
  type?: Code
  type$?: string
  createTime?: string
}

/** When the server moves a customer into the public pool. A company has one. */
export interface AssignmentRule {
  id?: Id
  companyId?: Id
  companyName?: string
  status?: Code
  undealToTeamDays?: Numeric
  unfollowToTeamDays?: Numeric
  daysToNotifyBusiness?: Numeric
  updateTime?: string
  updatorId?: Id
  updatorName?: string
}

export interface FieldRequirement {
  fieldName: string
  fieldRemark?: string
  /** The company requires the field to be filled. */
  needPerfect?: Flag
}

/** What the customer relationship pages know of a customer, beyond what every partner has. */
export interface CustomerProfile {
  number?: string
  email?: string
  website?: string
  department?: string
  position?: string
  birthday?: string
  companyName?: string
  companyLocation?: string
  companyOwner?: string
  companyTeamSize?: Numeric
  companyCapacity?: Numeric
  companyBusinessModeName?: string
  companyProductionModeName?: string
  bankName?: string
  bankAccount?: string
  bankCode?: string
  /** A custom group of type 13. */
  source?: Id
  sourceName?: string
  levelId?: Id
  levelName?: string
  intentionLevel?: Code
  intentionLevelName?: string
  storeId?: Id
  storeName?: string
  /** The same employee as `businessId`. */
  salesman?: Id
  salesmanName?: string
  creatorName?: string
  paymentTerm?: Code
  paymentTerm$?: string
  settlementDate?: Numeric
  remindPaymentDays?: Numeric
  finalLoosePaymentDays?: Numeric
  intermediaryFee?: Numeric
  sampleQuota?: Numeric
  transactionStatus?: Code
  transactionStatus$?: string
  totalSale?: Numeric
  lastFollowUpTime?: string
  cardAttachId?: Id
  cardUrl?: string
  contacts?: CustomerContact[]
}
