import type { Named } from '@/api/types/common'
import { defineContract } from '@/platform/navigation'

/** What the supervisor's report offers to its chooser of workers. */
export const supervisor = defineContract<{ saveEmp(employees: Named[]): void }>('supervisor')
