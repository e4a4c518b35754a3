import { reactive } from 'vue'
import { $api } from '@/api'
import { isBlank, type Id } from '@/common/values'
import { sendDecision } from '@/components/approval/decision'
import { useFlowRecord } from '@/components/approval/useFlowRecord'
import type { Reloadable, RowAction } from '@/lists'
import { toast } from '@/platform/dialogs'

/** The buttons of a task's or an application's card. `TaskPopups` shows what they open. */
export function useTaskActions(list: Reloadable) {
  const { detShow, activities, getDetShow } = useFlowRecord()
  const decision = reactive({ show: false, taskId: '' as Id, isPass: true, comment: '', turn: 0 })
  let sending = false

  function open(taskId: Id, isPass: boolean) {
    // A dialog that was closed while it waited for its answer must not hold up this one.
    if (sending) decision.turn += 1
    Object.assign(decision, { show: true, taskId, isPass, comment: '' })
  }

  async function decide() {
    const { taskId, isPass, comment } = decision
    sending = true
    const answer = await sendDecision($api.approval, { taskId, isPass, comment }).finally(
      () => (sending = false),
    )
    if (!answer) return false
    toast('操作成功！')
    void list.reload()
    return true
  }

  /** "同意" and "拒绝" need a task that the user may decide. */
  function buttonsFor(number: string | undefined, taskId?: Id): RowAction[] {
    const history = { text: '审批历史', run: () => getDetShow(number) }
    if (isBlank(taskId)) return [history]
    return [
      history,
      { text: '同意', tone: 'primary', run: () => open(taskId, true) },
      { text: '拒绝', tone: 'danger', run: () => open(taskId, false) },
    ]
  }

  return reactive({ detShow, activities, decision, decide, buttonsFor })
}

export type TaskActions = ReturnType<typeof useTaskActions>
