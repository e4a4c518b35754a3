/*
 * Gives a complaint's row in a list its caption and colour. `captionOf` picks the text from the
 * status and the approval state, and a row without a text gets no badge.
 */
import { sameValue } from '@/common/values'
import type { DocumentRecord } from '@/api/types/document'
import { approvalCaptions, type Badge } from '@/lists'

function captionOf({ status, status$, approveStatus }: DocumentRecord, hasApproveFlow: boolean) {
  if (sameValue(status, 1)) return hasApproveFlow ? '审批通过' : '已保存'
  if (!sameValue(status, 2)) return status$
  const undecided = hasApproveFlow && !sameValue(approveStatus, 1)
  return (undecided && approvalCaptions[String(approveStatus)]) || '修改中'
}

export function complaintBadge(row: DocumentRecord, hasApproveFlow: boolean): Badge | undefined {
  const text = captionOf(row, hasApproveFlow)
  if (!text) return undefined
  // Tested before the status, so `approveStatus` 3 shows as danger even where `status` is 1.
  if (sameValue(row.approveStatus, 3)) return { text, tone: 'danger' }
  return { text, tone: sameValue(row.status, 1) ? 'success' : 'primary' }
}
