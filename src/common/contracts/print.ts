import { defineContract, navigateTo } from '@/platform/navigation'
import type { Id } from '../values'

/**
 * The print pages' own numbers for kinds of document. Each names a family of templates; 3, 5, 12
 * and 14 are not the server's document type codes.
 */
export const PrintDocumentType = {
  saleOrder: 1,
  salePreOrder: 3,
  saleReturn: 4,
  /** Payments too, which add `lsType: PrintDocumentType.payment`. */
  receipt: 5,
  outsourcedOrder: 11,
  purchaseReturn: 12,
  payment: 13,
  purchaseOrder: 14,
  processingOrder: 18,
  developmentOrder: 25,
  prePurchase: 32,
  pickingNote: 38,
  platingOrder: 48,
  platingReturn: 49,
  product: 52,
  colourCardRecord: 54,
  developmentDemand: 56,
} as const

/** What a page hands the print page. Absent codes reach the server as the text "1". */
export interface PrintRequest {
  orderId?: Id
  orderType?: number | string
  /** The caption of the kind of document, such as "销售单". */
  orderType$?: string
  /** The document's edition. */
  styleType?: number | string | null
  moduleType?: number | string
  /** Above 0, the type that the preview sends in place of `orderType`. */
  lsType?: number
  /** Whether the lines were entered in batch mode; passed on as it is. */
  batchInput?: boolean | number | string | null
  /** Offers the switch "电子签单". */
  signBtnShow?: boolean | number | null
}

/** Offered by a page whose document counts its prints, to hear that one was recorded. */
export const printOpener = defineContract<{
  /** `hideLoading` asks for a reload without the loading overlay. */
  refreshOrder(options: { hideLoading: boolean }): unknown
}>('printOpener')

export const openPrint = (request: PrintRequest) =>
  navigateTo('/pages/tabbar/saleOrder/sub/print', { params: request })

/** Prints a picking note as a stock-up note drawn on the phone, without a server template. */
export const openStockUpPrint = (request: PrintRequest) =>
  navigateTo('/pages/tabbar/saleOrder/sub/print2', { params: request })
