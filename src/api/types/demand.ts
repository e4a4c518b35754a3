import type { Id, Numeric } from '@/common/values'
import type { Flag } from './common'
import type { DocumentHeader, OrderItem } from './document'

export interface DevelopDemandItem extends OrderItem<unknown> {
  productNameEn?: string
  /** Whether a physical sample exists. */
  isHasSample?: Flag
  /** The quantity to develop. */
  devCount?: Numeric
  /** The bulk quantity that is expected to follow. */
  largeCount?: Numeric
  sampleRemark?: string
  customerRequires?: string
  sampleImg?: string
  sampleAttachId?: Id
}

/** A request to develop products. Its status is 2 while developing and 1 once complete. */
export interface DevelopDemand extends DocumentHeader<DevelopDemandItem> {
  /** The company develops on its own, for no customer. */
  isSelfDev?: Flag
  applyTime?: string
  deliveryTime?: string
  devCount?: Numeric
  /** In list rows: the products of the lines. */
  productName?: string
}
