/** The menus, badges and quantity lines of the four pre-order lists. */
import type { ById } from '@/api/types/common'
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { SalePreOrder } from '@/api/types/pre-order'
import { Converted } from '@/common/contracts/transfer'
import type { Edition } from '@/common/edition'
import { $globalData } from '@/common/globalData'
import { isOn, sameValue } from '@/common/values'
import {
  approvalRules,
  approvalRulesWithoutVoid,
  captionedApprovalRulesWithoutVoid,
  piecesFact,
  type FactLine,
  type StatusRule,
} from '@/lists'

export type PreOrderRow = SalePreOrder & ById

/**
 * The void caption comes from the configuration, and here serves as a menu key as well as a badge
 * text.
 */
const { orderStatusCancel } = $globalData.config
const { nothing, partly, fully } = Converted

/** The server takes a state by itself as a text, and beside a list as a number. */
export const recordStates = {
  不限: '',
  修改中: '2',
  [orderStatusCancel]: '3',
  待转销售: { status: 1, convertSaleOrderStatusList: [nothing, partly] },
  已转销售: { status: 1, convertSaleOrderStatusList: [fully] },
  待采购订货单: { status: 1, convertPurchasePreorderStatusList: [nothing, partly] },
  已转采购订货: { status: 1, convertPurchasePreorderStatusList: [fully] },
}

/**
 * The caption is read from the row, so one rule can show different texts for different rows.
 */
const saleCaption = (row: PreOrderRow) => row.convertSaleOrderStatus$

/**
 * Order matters, as the catch-all at the end matches every row. The void rule stands before the
 * conversion rules, so a row with status 3 that was fully converted still shows the void mark.
 */
export const plainRules: StatusRule<PreOrderRow>[] = [
  { when: { status: 2 }, text: '修改中', tone: 'warning' },
  { when: { status: 3 }, text: orderStatusCancel, tone: 'muted' },
  { when: { convertSaleOrderStatus: fully }, text: saleCaption, tone: 'success' },
  { when: () => true, text: saleCaption, tone: 'primary' },
]

/**
 * Holds only what varies between editions; the plain rules and the states above are common to
 * them.
 */
interface ListEdition {
  flowRules: readonly StatusRule<PreOrderRow>[]
  hasTypeMenu: boolean
  /**
   * The configuration is passed for the sake of `bh`, whose text depends on a company switch.
   */
  quantities(row: PreOrderRow, config: CompanyConfig): FactLine
}

/**
 * Serves as a whole `quantities` for `zd` and `xb`, and as a building block for the other two.
 */
const count = (row: PreOrderRow) => ({ label: '数量：', value: row.totalCount })

export const listEditions: Record<Edition, ListEdition> = {
  default: {
    flowRules: approvalRules,
    hasTypeMenu: true,
    quantities: (row) => [count(row), piecesFact(row.totalPieces)],
  },
  zd: { flowRules: approvalRulesWithoutVoid, hasTypeMenu: true, quantities: count },
  xb: {
    flowRules: captionedApprovalRulesWithoutVoid,
    hasTypeMenu: true,
    quantities: count,
  },
  bh: {
    flowRules: approvalRules,
    hasTypeMenu: false,
    // With the switch at 1, a count of 12 and 3 pieces read 12/3匹, and a missing count reads 0/3匹.
    // With the switch off, or without pieces, the plain count is shown.
    quantities: (row, config) =>
      sameValue(config.isBhTotalPieces, 1) && isOn(row.totalPieces)
        ? { ...count(row), value: `${row.totalCount ?? 0}/${row.totalPieces}匹` }
        : count(row),
  },
}
