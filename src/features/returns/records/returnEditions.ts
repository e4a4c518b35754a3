/** How the return lists of the two sides and the four editions differ. */
import { $api } from '@/api'
import type { Call } from '@/api/entry'
import type { ById } from '@/api/types/common'
import type { PurchaseReturnRow, PurchaseReturnTotals } from '@/api/types/purchase-return'
import type { SalesReturnRow, SalesReturnTotals } from '@/api/types/sales-return'
import type { Edition } from '@/common/edition'
import type { ListQuery, PageResult } from '@/common/request'
import type { Choices, Fact, StatusFields, StatusRule } from '@/lists'
import {
  bagProductTypes,
  captionedApprovalRules,
  captionedApprovalRulesWithoutVoid,
  clothProductTypes,
  piecesFact,
  rowQuantityText,
  totalQuantity,
  totalQuantityText,
  withPieces,
  type ListContext,
} from '@/lists'
import type { FlagName } from '@/store/flags'

export type ReturnRow = SalesReturnRow | PurchaseReturnRow
export type ReturnTotals = SalesReturnTotals | PurchaseReturnTotals

/**
 * What a return list takes from its edition. The type parameters default to the rows and sums of
 * either side, so that a list can be written once for both.
 */
export interface ReturnListEdition<Row = ReturnRow, Totals = ReturnTotals> {
  load: Call<ListQuery, PageResult<Row>>
  confirm: Call<ById, unknown>
  group: string
  flag: FlagName
  returnPage: string
  /**
   * Set for xb (3) and bh (4). The default and zd lists leave it out.
   */
  styleType?: number
  /**
   * Not the same on both sides: xb sales inherit 2 from zd, xb purchases set 3.
   */
  printStyle: number
  /** "新增退货单" unless given. */
  addText?: string
  /**
   * Both bh lists go without.
   */
  productTypes?: Choices
  reloadOnClear: boolean
  /**
   * Left out by the default lists, whose badges are tested with `approvalRules` instead.
   */
  flowRules?: StatusRule<StatusFields>[]
  /**
   * A method rather than a function property on purpose: under strict function types, a property
   * taking one side's rows could not stand where the default `Row` is expected.
   */
  quantity(row: Row, context: ListContext): Fact[]
  /** Without this the list asks for no totals. */
  totalQuantity?(sums: Totals, context: ListContext): string
}

/**
 * These aliases tie each side to its own fields, so that `refundTotal` in a sales list is a type
 * error.
 */
type SaleList = ReturnListEdition<SalesReturnRow, SalesReturnTotals>
type PurchaseList = ReturnListEdition<PurchaseReturnRow, PurchaseReturnTotals>

/**
 * A null or missing value shows as 0. An empty string would pass through `??` and show as it is.
 */
const quantity = (value: Fact['value']): Fact => ({ label: '数量：', value: value ?? 0 })

// Sends no `styleType`, although xb shares its entry.
const zdSale: SaleList = {
  load: $api.zdsaleOrder.refundList.post,
  confirm: $api.zdrefundorder.confirm.post,
  group: 'saleRefund-zd',
  flag: 'zdRefundList',
  returnPage: '/sub-refundorder/pages/zdindex',
  printStyle: 2,
  productTypes: clothProductTypes,
  reloadOnClear: false,
  flowRules: captionedApprovalRulesWithoutVoid,
  // No pieces beside the quantity and no `totalQuantity` below, so this list asks for no totals.
  // xb inherits both through the spread.
  quantity: (row) => [quantity(row.refundCount)],
}

/**
 * The `Record` makes a forgotten edition a type error. xb spreads `zdSale`, so a change to zd
 * reaches xb too unless xb sets that field itself.
 */
export const saleLists: Record<Edition, SaleList> = {
  default: {
    load: $api.saleOrder.refundList.post,
    confirm: $api.refundorder.confirm.post,
    group: 'saleRefund',
    flag: 'refundList',
    returnPage: '/sub-refundorder/pages/index',
    printStyle: 1,
    productTypes: clothProductTypes,
    reloadOnClear: true,
    // Quantity and pieces are two facts here, where bh puts both into one text.
    quantity: (row) => [quantity(row.refundCount), piecesFact(row.refundPieces)],
    totalQuantity: (sums) => withPieces(sums.totalRefundCount, sums.totalRefundPieces),
  },
  zd: zdSale,
  xb: {
    ...zdSale,
    group: 'saleRefund-xb',
    flag: 'xbRefundList',
    returnPage: '/sub-refundorder/pages/xbindex',
    styleType: 3,
    productTypes: bagProductTypes,
  },
  bh: {
    load: $api.bhsaleOrder.refundList.post,
    confirm: $api.bhrefundorder.confirm.post,
    group: 'saleRefund-bh',
    flag: 'bhRefundList',
    returnPage: '/sub-refundorder/pages/bhindex',
    styleType: 4,
    printStyle: 4,
    reloadOnClear: true,
    flowRules: captionedApprovalRules,
    // The context goes along because the wording of a bh quantity depends on more than the row.
    // The totals below get it for the same reason.
    quantity: (row, context) => [
      quantity(rowQuantityText(context, row.refundCount, row.refundPieces)),
    ],
    totalQuantity: (sums, context) =>
      totalQuantityText(context, sums.totalRefundCount, sums.totalRefundPieces),
  },
}

/**
 * Spread into xb purchases like its sales counterpart, so `addText` and `flowRules` hold for both.
 */
const zdPurchase: PurchaseList = {
  load: $api.zdpurchaseReturn.refundList.post,
  confirm: $api.zdpurchaseReturn.confirm.post,
  group: 'purchaseRefund-zd',
  flag: 'zdPurchaseRefundList',
  returnPage: '/sub-purchaseReturn/pages/zdindex',
  printStyle: 2,
  addText: '新增采购退货单',
  productTypes: clothProductTypes,
  reloadOnClear: false,
  flowRules: captionedApprovalRulesWithoutVoid,
  // The shared `totalQuantity` is handed its 0 here, while the local `quantity` fills it in by
  // itself.
  quantity: (row) => [totalQuantity(row.refundTotal ?? 0)],
}

/**
 * Purchase rows name their quantity `refundTotal` and the sums `grandRefundTotal`, where sales
 * have `refundCount` and `totalRefundCount`. The pieces are named alike on both sides.
 */
export const purchaseLists: Record<Edition, PurchaseList> = {
  default: {
    load: $api.purchaseReturn.refundList.post,
    confirm: $api.purchaseReturn.confirm.post,
    group: 'purchaseRefund',
    flag: 'purchaseRefundList',
    returnPage: '/sub-purchaseReturn/pages/index',
    printStyle: 1,
    productTypes: clothProductTypes,
    reloadOnClear: true,
    quantity: (row) => [quantity(row.refundTotal), piecesFact(row.refundPieces)],
    // Having this function is what makes the list ask for totals. The call itself belongs to the
    // side, not to the edition.
    totalQuantity: (sums) => withPieces(sums.grandRefundTotal, sums.totalRefundPieces),
  },
  zd: zdPurchase,
  xb: {
    ...zdPurchase,
    group: 'purchaseRefund-xb',
    flag: 'xbPurchaseRefundList',
    returnPage: '/sub-purchaseReturn/pages/xbindex',
    styleType: 3,
    printStyle: 3,
    productTypes: bagProductTypes,
  },
  bh: {
    load: $api.bhpurchaseReturn.refundList.post,
    confirm: $api.bhpurchaseReturn.confirm.post,
    group: 'purchaseRefund-bh',
    flag: 'bhPurchaseRefundList',
    returnPage: '/sub-purchaseReturn/pages/bhindex',
    styleType: 4,
    printStyle: 4,
    reloadOnClear: true,
    flowRules: captionedApprovalRules,
    // Labelled by the shared `totalQuantity`, where the bh sales list uses the local `quantity`.
    quantity: (row, context) => [
      totalQuantity(rowQuantityText(context, row.refundTotal, row.refundPieces)),
    ],
    totalQuantity: (sums, context) =>
      totalQuantityText(context, sums.grandRefundTotal, sums.totalRefundPieces),
  },
}
