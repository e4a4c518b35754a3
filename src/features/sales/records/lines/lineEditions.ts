/** How the lists of order lines of the four editions differ. */
import { $api } from '@/api'
import type { Call } from '@/api/entry'
import type { SaleLineRow, SaleTotals } from '@/api/types/sales'
import { showsColor, showsSpec } from '@/common/companyConfig'
import type { PrintRequest } from '@/common/contracts/print'
import type { Edition } from '@/common/edition'
import type { ListQuery, PageResult } from '@/common/request'
import {
  approvalRulesWithoutVoid,
  documentRules,
  rowQuantityText,
  totalQuantityText,
  withPieces,
  type ListContext,
} from '@/lists'
import type { Optional, StatusFields, StatusRule } from '@/lists'
import { bhFilters, defaultFilters, plainFilters, type LineFilters } from './lineFilters'

interface LineListEdition {
  load: Call<ListQuery, PageResult<SaleLineRow>>
  group: string
  /** Actions that this list offers whatever the user's rights. */
  ungated?: string[]
  orderPage: string
  styleType?: number
  filters: LineFilters
  flowRules?: StatusRule<StatusFields>[]
  /** The names that follow the product's. */
  variant: (row: SaleLineRow, context: ListContext) => Optional<string>[]
  quantity: (row: SaleLineRow, context: ListContext) => string
  /** Without this the list asks for no totals. */
  totalQuantity?: (sums: SaleTotals, context: ListContext) => string
  /** Without this the rows cannot be shared. */
  printRequest?: PrintRequest
}

/** These lists have their own word for a void order. */
export const plainRules: StatusRule<StatusFields>[] = [
  { when: { status: 3 }, text: '已作废', tone: 'muted' },
  ...documentRules,
]

const quantity = (row: SaleLineRow) => withPieces(row.totalCount, row.totalPieces)

const zd: LineListEdition = {
  load: $api.zdsaleOrder.simpleList.post,
  group: 'saleOrder-zd',
  ungated: ['unitPrice'],
  orderPage: '/pages/tabbar/saleOrder/zdindex',
  styleType: 2,
  filters: plainFilters,
  flowRules: approvalRulesWithoutVoid,
  variant: (row) => [row.colorName, row.specName],
  quantity,
  printRequest: { styleType: 2 },
}

export const lineListEditions: Record<Edition, LineListEdition> = {
  default: {
    load: $api.saleOrder.itemList.post,
    group: 'saleOrder',
    orderPage: '/pages/tabbar/saleOrder/index',
    filters: defaultFilters,
    variant: (row) => [row.colorName],
    quantity,
    totalQuantity: (sums) => withPieces(sums.totalCountSum, sums.totalPiecesSum),
    printRequest: {},
  },
  zd,
  // Lists as style 3, yet prints with the templates of style 2.
  xb: { ...zd, group: 'saleOrder-xb', orderPage: '/pages/tabbar/saleOrder/xbindex', styleType: 3 },
  bh: {
    load: $api.bhsaleOrder.simpleList.post,
    group: 'saleOrder-bh',
    orderPage: '/pages/tabbar/saleOrder/bhindex',
    styleType: 4,
    filters: bhFilters,
    variant: (row, { config }) => [
      showsColor(config.value) && row.colorName,
      showsSpec(config.value) && row.specName,
    ],
    quantity: (row, context) => rowQuantityText(context, row.totalCount, row.totalPieces),
    totalQuantity: (sums, context) =>
      totalQuantityText(context, sums.totalCountSum, sums.totalPiecesSum),
  },
}
