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
  taskList: post<ListQuery, PageResult<ApprovalTask>>('read', '/flow/task/list', '', 'off'),
  keyList: get<{ isDataApply?: boolean } | void, ApprovalKey[]>('/dict/approveKey', '', 'off'),
  history: post<ListQuery, PageResult<ApprovalHistoryEntry>>('read', '/flow/task/history', '', 'off'),
  complete: post<ApprovalDecision, Code>('change', '/flow/task/complete', '', 'off'),
  approveApplyList: post<ListQuery, PageResult<ApprovalApplication>>('read', '/approveApply/list', '', 'off'),
  customerLevellyList: post<ListQuery, PageResult<MasterRecord>>('read', '/customerLevel/list', '', 'off'),
  addApproveApply: post<Partial<ApprovalApplication>>('add', '/approveApply/add', '', 'off'),
}
