import type { Code } from '@/api/types/common'
import type { ApiResponse } from '@/common/request'
import { defineContract } from '@/platform/navigation'

/** Hears of a decision made on the page above. `data` is 1 approved, 3 rejected, 2 still running. */
export const approvalOpener = defineContract<{
  approvalOperation(answer: ApiResponse<Code>): unknown
}>('approvalOpener')
