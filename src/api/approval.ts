import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type {
  ApprovalApplication,
  ApprovalDecision,
  ApprovalHistoryEntry,
  ApprovalKey,
  ApprovalTask,
} from './types/approval'
import type { Code, MasterRecord } from './types/common'

// prettier-ignore
export const approval = {
  taskList: post<ListQuery, PageResult<ApprovalTask>>('/flow/task/list', '', 'off'),
  keyList: get<{ isDataApply?: boolean } | void, ApprovalKey[]>('/dict/approveKey', '', 'off'),
  history: post<ListQuery, PageResult<ApprovalHistoryEntry>>('/flow/task/history', '', 'off'),
  complete: post<ApprovalDecision, Code>('/flow/task/complete', '', 'off'),
  approveApplyList: post<ListQuery, PageResult<ApprovalApplication>>('/approveApply/list', '', 'off'),
  customerLevellyList: post<ListQuery, PageResult<MasterRecord>>('/customerLevel/list', '', 'off'),
  addApproveApply: post<Partial<ApprovalApplication>>('/approveApply/add', '', 'off'),
}
