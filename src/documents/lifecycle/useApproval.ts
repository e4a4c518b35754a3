import { proxyRefs, ref, shallowRef } from 'vue'
import { $api } from '@/api'
import type { ApprovalInfo } from '@/api/types/approval'
import type { Code } from '@/api/types/common'
import { createTurns } from '@/common/async'
import { approvalOpener } from '@/common/contracts/approval'
import { reportError } from '@/common/errors'
import { dataOf, rowsOf, type ApiResponse } from '@/common/request'
import { session } from '@/common/session'
import { sameValue, type Id } from '@/common/values'
import { useFlowRecord } from '@/components/approval/useFlowRecord'
import { toast } from '@/platform/dialogs'
import { offer } from '@/platform/navigation'
import { ApprovalState, approvalCaption, DocumentStatus } from './state'
import type { DocumentWith } from './types'

export const START_QUESTION = '是否要进行提交审批该操作'

/** All that a page needs which shows the approval's state but offers no part in it. */
export function checkFlow(doc: DocumentWith, flowKey: string) {
  doc.onOpen(async () => {
    doc.hasApproveFlow = Boolean(await dataOf($api.flow.hasDeployModel.get({ key: flowKey })))
  })
}

/** Sends a document through the flow that the company may have deployed under `flowKey`. */
export function useApproval(doc: DocumentWith, flowKey: string) {
  const approvalShow = ref(false)
  const approvalForm = shallowRef<{ taskId: Id; approvalInfos?: ApprovalInfo[] }>({ taskId: '' })
  const { detShow, activities, getDetShow } = useFlowRecord()
  const lookups = createTurns()

  // Start and reset name the document by number and id, tasks and history by its number alone.
  const subject = () => ({ businessKey: `${doc.form.number}:${doc.id}`, key: flowKey })

  /** Looks up the user's own open task. The task held before is over by then. */
  async function getApproval() {
    const isLatest = lookups.take()
    doc.holdsTask = false
    approvalForm.value = { taskId: '' }
    if (!doc.inApproval) return

    const [task] = await rowsOf(
      $api.flow.taskList.post({
        tenantId: session.companyId,
        pageSize: 1000,
        assignee: session.companyObj.employeeId,
        key: flowKey,
        businessKey: doc.form.number,
      }),
    )
    if (!task || !isLatest()) return
    approvalForm.value = { taskId: task.id, approvalInfos: task.approvalInfos }
    doc.holdsTask = true
  }

  /** A failed lookup is no failure of the write that came before it. */
  async function followState() {
    doc.setCaption(approvalCaption(doc))
    getApproval().catch(reportError)
    // An approval can move goods and money, on which depends what the page offers.
    if (doc.approved) await doc.reload({ quiet: true }).catch(reportError)
  }

  async function toStart() {
    const started = await doc.write($api.flow.start.post(subject()))
    toast('提交审批成功！')
    // Started, but the answer does not say how: the question must not offer a second start.
    if (!started) return doc.reload({ quiet: true }).catch(reportError)
    const { approveStatus, processInstanceId } = started
    Object.assign(doc.form, { approveStatus, approveInstanceId: processInstanceId })
    // A flow can approve at once.
    if (doc.approved) doc.form.status = DocumentStatus.confirmed
    await followState()
  }

  async function reset() {
    const processInstanceId = doc.form.approveInstanceId
    await doc.write($api.flow.reset.post({ ...subject(), processInstanceId }))
    doc.question.show = false
    toast('撤销成功！')
    await doc.reload().catch(reportError)
  }

  async function approvalOperation(answer: ApiResponse<Code>) {
    approvalShow.value = false
    const outcome = await doc.write(Promise.resolve(answer))
    if (sameValue(outcome, ApprovalState.approved)) {
      doc.form.approveStatus = ApprovalState.approved
      doc.form.status = DocumentStatus.confirmed
    } else if (sameValue(outcome, ApprovalState.rejected)) {
      doc.form.approveStatus = ApprovalState.rejected
    }
    await followState()
  }

  checkFlow(doc, flowKey)
  doc.onFill(getApproval)
  doc.onCopy(getApproval)
  offer(approvalOpener, { approvalOperation })

  return proxyRefs({
    approvalShow,
    approvalForm,
    detShow,
    activities,
    approvalOperation,
    toStart,
    /** For the action table. "提交审批" is `useSubmission`, or a save with `submit`. */
    commands: {
      toReset: () => doc.ask('是否要进行撤销审批该操作', reset),
      decide: () => void (approvalShow.value = true),
      getDetShow: () => getDetShow(doc.form.number),
    },
  })
}

export type Approval = ReturnType<typeof useApproval>
