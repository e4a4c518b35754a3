/** How the four pre-purchase lists differ. */
import type { PrePurchaseRow as Row } from '@/api/types/pre-order'
import { Converted } from '@/common/contracts/transfer'
import type { Edition } from '@/common/edition'
import { $globalData } from '@/common/globalData'
import {
  approvalRules,
  approvalRulesWithoutVoid,
  piecesFact,
  receivableAmount,
  rowQuantityText,
} from '@/lists'
import type { Amount, Choices, FactLine, ListContext, StatusRule } from '@/lists'

type Rules = readonly StatusRule<Row>[]

const { orderStatusCancel } = $globalData.config
const { nothing, partly, fully } = Converted

/** The server takes a state by itself as a text, and beside a list as a number. */
const states = {
  不限: '',
  修改中: '2',
  待采购单: { status: 1, convertPurchaseOrderStatusList: [nothing, partly] },
  已转采购单: { status: 1, convertPurchaseOrderStatusList: [fully] },
}

/**
 * Shows the row's own caption, so the last two plain rules differ only in tone.
 */
const conversionCaption = (row: Row) => row.convertPurchaseOrderStatus$

/**
 * There is no rule for status 3 here, so in `zd` and `xb` a void row shows its conversion caption.
 * The catch-all has to stay last.
 */
const plainRules: Rules = [
  { when: { status: 2 }, text: '修改中', tone: 'warning' },
  { when: { convertPurchaseOrderStatus: fully }, text: conversionCaption, tone: 'success' },
  { when: () => true, text: conversionCaption, tone: 'primary' },
]

/**
 * Kept apart from the plain rules because only some editions use it. Placed in front of them, it
 * wins over the conversion captions.
 */
const voided: StatusRule<Row> = { when: { status: 3 }, text: orderStatusCancel, tone: 'muted' }

interface PurchaseListEdition {
  states: Choices
  plain: Rules
  flow: Rules
  reloadOnClear: boolean
  quantities(row: Row, context: Pick<ListContext, 'config'>): FactLine
  /**
   * Optional, since the `default` edition shows no amount.
   */
  amount?(row: Row): Amount
}

const count = (row: Row) => ({ label: '数量：', value: row.totalCount })

/** The editions whose page can void. */
const voidable = {
  states: { ...states, [orderStatusCancel]: '3' },
  plain: [voided, ...plainRules],
  reloadOnClear: true,
}

/**
 * The common part of `zd` and `xb`, which then differ only in their flow rules.
 */
const zdb = {
  states,
  plain: plainRules,
  reloadOnClear: false,
  quantities: count,
  amount: receivableAmount,
}

/**
 * Each edition spreads a shared part first and adds its own keys after it. In `xb` the two added
 * rules precede the shared ones, so a row with status 1 reads 审批通过 whatever its `approveStatus`
 * is.
 */
export const purchaseListEditions: Record<Edition, PurchaseListEdition> = {
  default: {
    ...voidable,
    flow: approvalRules,
    quantities: (row) => [count(row), piecesFact(row.totalPieces)],
  },
  zd: { ...zdb, flow: approvalRulesWithoutVoid },
  xb: {
    ...zdb,
    flow: [
      { when: { status: 1 }, text: '审批通过', tone: 'success' },
      { when: { approveStatus: 3 }, text: '审批不通过', tone: 'danger' },
      ...approvalRulesWithoutVoid,
    ],
  },
  bh: {
    ...voidable,
    // A rejection shows before the void mark.
    flow: [
      {
        when: { status: [2, 3], approveStatus: 3 },
        // A row with status 3 and `approveStatus` 3 shows its own caption, such as 已驳回, where
        // `approvalRules` alone would give the void mark. A rejected row with status 1 is left to
        // the shared rules.
        text: (row) => row.approveStatus$,
        tone: 'danger',
      },
      ...approvalRules,
    ],
    // Keeps the label of the plain count and replaces only its value.
    quantities: (row, context) => ({
      ...count(row),
      value: rowQuantityText(context, row.totalCount, row.totalPieces),
    }),
    amount: receivableAmount,
  },
}
