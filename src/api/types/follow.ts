import type { Id, Numeric } from '@/common/values'
import type { Code, Named } from './common'

/** A check point through which the company follows every order item. */
export interface FollowItem extends Named {
  /** What whoever records a follow-up has to watch. */
  note?: string
}

/** An item of a production order or of a development order, with its state per follow item. */
export interface FollowProgress {
  id: Id
  orderNumber?: string
  productNumber?: string
  picture?: string
  /** A production item's pictures are in `picture`, a development item's in `url`. */
  pictureList?: { picture?: string; url?: string }[]
  /** Of a production item, the person in charge. */
  developerName?: string
  state?: Code
  orderTime?: string
  expectedCompletionTime?: string
  remainingDays?: Numeric
  /** `id` is the follow item's. */
  procedureList?: { id: Id; followStatus?: Code; date?: string }[]

  // Of production items only.
  productionOrderId?: Id
  colorName?: string
  factoryName?: string
  deliveryTime?: string
  productionQuantity?: Numeric
  undeliveredQuantity?: Numeric
  schedulingList?: { followItemId: Id; expectedStartTime?: string; completionTime?: string }[]
  qcFollowState?: Code
  qcFollowState$?: string
  creatorName?: string
  createTime?: string

  // Of development items only.
  orderId?: Id
  quantity?: Numeric
  deliverQuantity?: Numeric
}

/** How many order items stand at each state of one follow item. */
export interface FollowSummary {
  followItemName?: string
  ownerId?: Id
  ownerName?: string
  developerId?: Id
  developerName?: string
  notStarted?: Numeric
  inProgress?: Numeric
  completed?: Numeric
  abnormal?: Numeric
}

/** What a follow record is about. */
export interface FollowKey {
  /** 0 a development item, 1 a production item, 2 the quality control of a production item. */
  orderType?: Code
  orderId?: Id
  orderItemId?: Id
  /** 0 for quality control. */
  followItemId?: Id
}

export interface FollowRecord extends FollowKey {
  id?: Id
  companyId?: Id
  /** 0 not started, 1 under way, 2 done, 3 abnormal. */
  followStatus: Code
  followStatus$?: string
  followTime: string
  followDescription: string
  picture?: string
  pictureList?: { url: string }[]
  ccList?: { employeeId: Id; employeeName?: string }[]
  operatorName?: string
  updateTime?: string

  // Of quality control only; the quantities are texts as typed.
  followItemName?: string
  followQuantity?: Numeric
  unqualifiedQuantity?: Numeric
}
