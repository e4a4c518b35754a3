/** What an open task and a finished step have in common. */
import type { ApprovalStep } from '@/api/types/approval'
import { session } from '@/common/session'
import type { Fact } from '@/lists'

/** The flow engine knows a company as a tenant. */
export const ofTenant = () => ({ companyId: undefined, tenantId: session.companyId })

export const stepFacts = (step: ApprovalStep): Fact[] => [
  { label: '审批节点：', value: step.name },
  { label: '审批人：', value: step.assigneeName },
]
