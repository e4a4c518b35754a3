/*
 * Holds what a count sheet decides without calling the server: its starting forms, the check of
 * its times, its caption, the card of a line and the actions with the states that allow them. The
 * actions only name commands, which the caller has to supply. Two things are tracked side by side,
 * the state of the document and inventoryStatus, where 1 means counted.
 */
import type { CountItem, CountLine, CountSheet } from '@/api/stockTaking'
import { session } from '@/common/session'
import { joinDistinct, joinWith } from '@/common/texts'
import { sameValue } from '@/common/values'
import {
  storedApprovalIs,
  colorText,
  emptyFields,
  productText,
  quantityAndPieces,
  usualActions,
  type ActionRule,
  type DocumentState,
  type LineCardView,
} from '@/documents'

type State = DocumentState<CountSheet>

// prettier-ignore
const UNSAVED = emptyFields([
  'id', 'number', 'approveInstanceId', 'endTime', 'inventoryId', 'inventoryName', 'remark',
])

export const blankSheet = (): CountSheet => ({
  ...UNSAVED,
  ...emptyFields(['status', 'orderNo', 'orderId', 'orderTypeName']),
  inventoryStatus: 0,
  approveStatus: '-1',
})

/** The sheet that "盘点" starts for one line of the plan. */
// prettier-ignore
export const sheetOfPlan = (line: CountItem): CountSheet => ({
  ...UNSAVED,
  ...emptyFields([
    'createTime', 'creatorId', 'creatorName', 'inventoryTime', 'supervisorId', 'updateTime', 'updatorId',
  ]),
  companyId: session.companyId,
  // Only textile companies have a plan. Its sheets carry this code, whichever of the two is theirs.
  industry: 2,
  status: 2,
  approveStatus: 0,
  inventoryStatus: 0,
  realCount: 0, realPieces: 0, totalCount: 0, totalDiffNum: 0, totalPieces: 0,
  warehouseId: line.warehouseId,
  warehouseName: line.warehouseName,
  items: [{ ...line, id: '' }],
})

/**
 * Gives the first message that applies, the count time before the end time, or false when both are
 * set.
 */
export const timeProblem = ({ inventoryTime, endTime }: CountSheet) =>
  (!inventoryTime && '请选择盘点时间') || (!endTime && '请选择结束时间')

const isCounted = ({ form }: State) => sameValue(form.inventoryStatus, 1)

/**
 * Both must hold: a sheet that is not confirmed reads 待盘点 even with inventoryStatus 1.
 */
export const countCaption = (state: State) =>
  state.confirmed && isCounted(state) ? '盘点完成' : '待盘点'

export const countCard = (line: CountLine): LineCardView => ({
  tag: line.productType$,
  title: productText(line),
  variant: joinWith(' ', colorText(line), joinDistinct(line.specName, line.specNo)),
  quantity: `仓库：${line.warehouseName ?? ''}`,
  rows: [
    `账面：${quantityAndPieces(line.totalCount, line.unitName, line.totalPieces)}`,
    `实际：${quantityAndPieces(line.realCount, line.unitName, line.realPieces)}`,
  ],
})

type Command = 'taskStart' | 'decide' | 'getDetShow' | 'remove' | 'save' | 'takingDone' | 'revoke'

/**
 * The usual submit is narrowed to saved sheets, so a new one must be saved before it can go into
 * approval.
 */
export const countActions = (withdraws: boolean): ActionRule<Command, CountSheet>[] => [
  { ...usualActions.submit, when: (state) => state.saved && usualActions.submit.when(state) },
  usualActions.decide,
  {
    text: '删除',
    run: 'remove',
    danger: true,
    // A counted sheet cannot be deleted; revoking sets inventoryStatus back to 0.
    when: (state) => state.saved && !state.approved && !isCounted(state),
  },
  { ...usualActions.flowRecord, more: false },
  usualActions.plainSave,
  {
    // Also in approval: the count need not wait for the decision.
    text: '盘点完成',
    run: 'takingDone',
    when: (state) => state.saved && state.open && !storedApprovalIs(state, 'approved'),
  },
  {
    text: '撤回',
    run: 'revoke',
    // An edition that does not withdraw never shows this, and a stored approval closes it for the
    // others.
    when: (state) =>
      withdraws && state.saved && state.confirmed && !storedApprovalIs(state, 'approved'),
  },
]
