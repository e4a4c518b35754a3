/** What an open task and a finished step have in common. */
import type { ApprovalStep } from '@/api/types/approval'
import { routedPage } from '@/common/documentRouter'
import { session } from '@/common/session'
import type { Fact } from '@/lists'
import { navigateTo } from '@/platform/navigation'

/** The flow engine knows a company as a tenant. */
export const ofTenant = () => ({ companyId: undefined, tenantId: session.companyId })

export const stepFacts = (step: ApprovalStep): Fact[] => [
  { label: '审批节点：', value: step.name },
  { label: '审批人：', value: step.assigneeName },
]

export async function openDocument({ key, orderId }: ApprovalStep) {
  const page = routedPage('approval', key, session.edition)
  if (page) await navigateTo(page, { id: orderId })
}
