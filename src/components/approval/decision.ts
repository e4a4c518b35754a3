import type { PostEntry } from '@/api/entry'
import type { ApprovalDecision } from '@/api/types/approval'
import type { Code } from '@/api/types/common'
import { succeeded } from '@/common/request'
import { session } from '@/common/session'

/** Gives the answer when the decision was recorded. The server wants the token in the body too. */
export async function sendDecision(
  group: { complete: PostEntry<ApprovalDecision, Code> },
  decision: Omit<ApprovalDecision, 'token'>,
) {
  const answer = await group.complete.post({ ...decision, token: session.token })
  return succeeded(answer) ? answer : undefined
}
