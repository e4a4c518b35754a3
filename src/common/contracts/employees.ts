import type { Employee } from '@/api/employee'
import { defineContract, navigateTo } from '@/platform/navigation'

/** The row is handed over as the list answer gave it; disabled employees are offered too. */
export const employeePicker = defineContract<{ selectEmployee(employee: Employee): unknown }>(
  'employeePicker',
)

export const openEmployeePicker = () => navigateTo('/sub-user/pages/employees', { select: 1 })
