/*
 * Holds what sets sales returns apart from purchase returns in the list they share, whatever the
 * edition. A side is taken from `listSides` first, and the edition from its `editions` next. The
 * edition brings the calls for rows and confirmation, the side the call for totals.
 */
import { $api } from '@/api'
import type { Call } from '@/api/entry'
import type { ModuleType } from '@/api/types/companyConfig'
import type { PurchaseReturnRow, PurchaseReturnTotals } from '@/api/types/purchase-return'
import type { SalesReturnRow, SalesReturnTotals } from '@/api/types/sales-return'
import { PrintDocumentType } from '@/common/contracts/print'
import type { Edition } from '@/common/edition'
import type { ListQuery } from '@/common/request'
import { signOf } from '@/common/texts'
import { sameValue } from '@/common/values'
import { mayShare, type ListContext } from '@/lists'
import { purchaseLists, saleLists } from './returnEditions'
import type { ReturnListEdition, ReturnRow, ReturnTotals } from './returnEditions'

interface ListSide<Row = ReturnRow, Totals = ReturnTotals> {
  title: string
  editions: Record<Edition, ReturnListEdition<Row, Totals>>
  moduleType: ModuleType
  module: string
  flowKey: string
  placeholder: string
  /** The opener's `customerId` narrows the list. */
  byCustomer?: boolean
  /** The "业务员" menu goes when the company has no employee. */
  needsEmployees?: boolean
  /**
   * One call for the whole side. An edition without `totalQuantity` leaves it unused.
   */
  totals: Call<ListQuery, Totals>
  print: { orderType: number; orderType$: string }
  refundedLabel: string
  /**
   * A method, like `party` and `sign`, so that a side typed for its own rows still fits the wider
   * `ListSide` of `listSides`.
   */
  shares(row: Row, context: ListContext): boolean
  party(row: Row): string
  sign(row: Row): string
}

const sale: ListSide<SalesReturnRow, SalesReturnTotals> = {
  title: '销售退货记录',
  editions: saleLists,
  moduleType: 2,
  module: 'saleModule',
  flowKey: 'saleRefundOrder',
  placeholder: '搜索单号/客户',
  byCustomer: true,
  totals: $api.refundorder.TotalCount.post,
  print: { orderType: PrintDocumentType.saleReturn, orderType$: '退货单' },
  refundedLabel: '已退：',
  // The company's configuration has a say in sharing a sales return.
  shares: (row, { config, may }) => mayShare(row, config.value, may),
  party: (row) => `客户：${row.customerName ?? ''}`,
  sign: signOf,
}

const purchase: ListSide<PurchaseReturnRow, PurchaseReturnTotals> = {
  title: '采购退货记录',
  editions: purchaseLists,
  moduleType: 3,
  module: 'purchaseModule',
  flowKey: 'purchaseRefundOrder',
  placeholder: '搜索单号/供应商',
  needsEmployees: true,
  totals: $api.purchaseReturn.TotalCount.post,
  print: { orderType: PrintDocumentType.purchaseReturn, orderType$: '采购退货单' },
  refundedLabel: '已收退款：',
  // Here the configuration has none: status 1 and the print right decide.
  shares: (row, { may }) => sameValue(row.status, 1) && may('print'),
  party: (row) => `供应商：${row.supplierName ?? ''}`,
  // Purchases show a fixed sign, where sales read it from the row.
  sign: () => '¥',
}

export const listSides: Record<'sale' | 'purchase', ListSide> = { sale, purchase }
