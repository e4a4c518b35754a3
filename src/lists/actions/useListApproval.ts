import { ref } from 'vue'
import { $api } from '@/api'
import { reportError } from '@/common/errors'
import { dataOf } from '@/common/request'
import { sameValue } from '@/common/values'
import { useFlowRecord } from '@/components/approval/useFlowRecord'
import { toast } from '@/platform/dialogs'
import { statusMenu } from '../filter/menus'
import { approvalRules, badgeOf, documentRules } from '../status'
import type { Badge, StatusFields, StatusRule } from '../status'

export interface ApprovalRow extends StatusFields {
  number?: string
}

export interface BadgeRules<Row> {
  plain?: readonly StatusRule<Row>[]
  flow?: readonly StatusRule<Row>[]
}

/** What changes on a list whose documents have an approval flow: menu, badges and their history. */
export function useListApproval<Row extends ApprovalRow = ApprovalRow>(
  flowKey: string,
  { plain = documentRules, flow = approvalRules }: BadgeRules<Row> = {},
) {
  /** Undefined until the server has said. */
  const hasApproveFlow = ref<boolean>()
  const history = useFlowRecord()

  const check = () =>
    dataOf($api.flow.hasDeployModel.get({ key: flowKey })).then(
      (deployed) => (hasApproveFlow.value = !!deployed),
      reportError,
    )

  async function getDetShow(row: ApprovalRow) {
    if (!sameValue(row.approveStatus, 0)) await history.getDetShow(row.number)
    else if (sameValue(row.status, 1)) toast('该单没有走审批流程！')
  }

  return {
    get hasApproveFlow() {
      return !!hasApproveFlow.value
    },
    /** Whether a row can be confirmed in the list: not before it is known that nobody must approve it. */
    get allowsConfirming() {
      return hasApproveFlow.value === false
    },
    /** Settles when the server has said whether there is a flow, or has failed to. */
    checked: check(),
    /** Asks again. */
    check,
    history,
    getDetShow,
    menu: () => statusMenu(!!hasApproveFlow.value),

    badge(row: Row): Badge | undefined {
      if (!hasApproveFlow.value) return badgeOf(plain, row)
      const badge = badgeOf(flow, row)
      return badge && { ...badge, run: () => getDetShow(row) }
    },
  }
}
