/** What a document's two status fields mean, and the rules that follow from them alone. */
import type { CompanyConfig, ShowStatus } from '@/api/types/companyConfig'
import type { DocumentRecord } from '@/api/types/document'
import { isBlank, sameValue } from '@/common/values'

export const DocumentStatus = { confirmed: 1, open: 2, voided: 3 } as const
export type DocumentStatus = (typeof DocumentStatus)[keyof typeof DocumentStatus]

export const ApprovalState = { toSubmit: 0, approved: 1, inApproval: 2, rejected: 3 } as const

export function stageOf({ id, status, approveStatus }: DocumentRecord, hasApproveFlow: boolean) {
  const open = sameValue(status, DocumentStatus.open)
  const approvalIs = (state: number) => hasApproveFlow && sameValue(approveStatus, state)
  return {
    /** The server holds it: it has an id. */
    saved: !isBlank(id),
    open,
    confirmed: sameValue(status, DocumentStatus.confirmed),
    voided: sameValue(status, DocumentStatus.voided),
    hasApproveFlow,
    // The rest is false without a flow.
    toSubmit: open && approvalIs(ApprovalState.toSubmit),
    inApproval: open && approvalIs(ApprovalState.inApproval),
    rejected: open && approvalIs(ApprovalState.rejected),
    approved: approvalIs(ApprovalState.approved),
    /** It has been submitted at some time. */
    hasFlowRecord: hasApproveFlow && Number(approveStatus) > 0,
  }
}

export type Stage = ReturnType<typeof stageOf>

/** What the rules of a page (actions, title, read-only) are decided on. */
export interface DocumentState<Form extends DocumentRecord = DocumentRecord> extends Stage {
  form: Form
  configObj: CompanyConfig
  showForm: ShowStatus
  /** Not for the `readOnly` rule itself. */
  readonly readOnly: boolean
  /** The user holds the current approval task. */
  holdsTask: boolean
  /** Whether "保存" is among the page's buttons, as its action table tells. */
  offersSave?(): boolean
  /** Whether the user holds the action, or any of the actions, of the document's group. */
  may(action: string | readonly string[]): boolean
}

/** Unlike the stage, this holds also where the flow has been taken down since. */
export const storedApprovalIs = ({ form }: DocumentState, state: keyof typeof ApprovalState) =>
  sameValue(form.approveStatus, ApprovalState[state])

export const isLocked = (stage: Stage) => stage.confirmed || stage.voided || stage.inApproval

/** What follows the document's name in the title, by `status`. */
export type Captions = Partial<Record<DocumentStatus, string>>

export const USUAL_CAPTIONS: Captions = { 1: '已保存', 2: '修改中', 3: '已作废' }

/** Nothing where the approval has nothing to say: the title then stays as it is. */
export function approvalCaption(stage: Stage) {
  if (stage.approved) return '审批通过'
  if (stage.toSubmit) return '待提交'
  if (stage.inApproval) return '审批中'
  return stage.rejected ? '审批不通过' : undefined
}

/** A `caption` for documents whose title, under a flow, tells the approval even once voided. */
export const approvalOr = (byStatus: string | undefined, state: Stage) =>
  state.hasApproveFlow ? approvalCaption(state) : byStatus

export function usualCaption(state: Stage & { form: DocumentRecord }, captions: Captions) {
  const byStatus = captions[Number(state.form.status) as DocumentStatus]
  if (state.voided && byStatus) return byStatus
  return approvalOr(byStatus ?? '', state)
}
