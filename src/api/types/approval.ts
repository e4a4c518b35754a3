import type { Id, Numeric } from '@/common/values'
import type { Code } from './common'

/** A block of what is to be approved. The server chooses the labels and their order. */
export interface ApprovalInfo {
  info?: {
    dataSort?: string[]
    data?: Record<string, Numeric>
    subListSort?: string[]
    subList?: Record<string, Numeric>[]
  }
}

export interface ApprovalStep {
  /** The flow key, which names the kind of document. */
  key: string
  orderId?: Id
  orderNo?: string
  /** The name of the flow's step. */
  name?: string
  assigneeName?: string
}

export interface ApprovalTask extends ApprovalStep {
  id: Id
  createTime?: string
  approvalInfos?: ApprovalInfo[]
}

export interface ApprovalHistoryEntry extends ApprovalStep {
  /** 1 approved, 0 rejected, anything else still open. */
  isPass?: Code | null
  isPass$?: string
  startTime?: string
  endTime?: string
  durationStr?: string
  comment?: string
}

export interface ApprovalKey {
  code: string
  name: string
}

export interface ApprovalDecision {
  taskId: Id
  isPass: boolean
  comment: string
  token: string
}

/** A request to change a record, such as a customer's rating. */
export interface ApprovalApplication {
  id: Id
  number: string
  approveKey: string
  approveStatus?: Code
  approveStatus$?: string
  applicantName?: string
  sourceId?: Id
  sourceName?: string
  content?: { value?: Id; text?: string }
  remark?: string
  createTime?: string
  approvalInfos?: ApprovalInfo[]
}

/** An entry of a document's change history. */
export interface ChangeLogEntry {
  actionName?: string
  creatorName?: string
  createTime?: string
  content?: string
}
