import type { Employee } from '@/api/employee'
import { defineContract } from '@/platform/navigation'

/**
 * For a page that opens `/sub-user/pages/employees` with `select`. The row is handed over as the list
 * answer gave it; disabled employees are offered too.
 */
export const employeePicker = defineContract<{ selectEmployee(employee: Employee): unknown }>(
  'employeePicker',
)
