/*
 * Starts, decides and resets approvals, and reads tasks and change logs. Starting, deciding and
 * resetting show the overlay even if the caller passes false, and run under `stayUntilAnswered`.
 * They count as changes, so `sendOnce` is not involved.
 */
import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ApprovalDecision, ApprovalTask, ChangeLogEntry } from './types/approval'
import type { Code } from './types/common'

/**
 * Names the document for both `start` and `reset`. Number A7 with id 42 gives the `businessKey`
 * "A7:42".
 */
interface FlowSubject {
  key: string
  /** The document's number, ":" and its id. */
  businessKey: string
}

// prettier-ignore
export const flow = {
  hasDeployModel: get<{ key: string }, boolean>('/approvalFlow/hasDeployModel', '', 'off'),
  start: post<FlowSubject, { approveStatus: Code; processInstanceId: Id }>('change', '/approvalFlow/start', '', 'always'),
  taskList: post<ListQuery, PageResult<ApprovalTask>>('read', '/flow/task/list', '', 'off'),
  /** Answers the document's `approveStatus` after the decision. */
  complete: post<ApprovalDecision, Code>('change', '/flow/task/complete', '', 'always'),
  getCount: get<{ tenantId: Id; assignee: Id }, number>('/flow/task/getCount', '', 'off'),
  listBySourceId: get<{ orderId: Id }, ChangeLogEntry[]>('/log/listBySourceId', '', 'off'),
  reset: post<FlowSubject & { processInstanceId?: Id }>('change', '/approvalFlow/reset', '', 'always'),
}
