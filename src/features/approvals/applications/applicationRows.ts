/*
 * Gives applications the tones of their states and finds the open task that the logged-in employee
 * has for each. `withOpenTasks` asks for the tasks of all rows in one request and returns copies
 * of the rows, with `taskId` undefined where no task matches.
 */
import { $api } from '@/api'
import type { ApprovalApplication } from '@/api/types/approval'
import { rowsOf } from '@/common/request'
import { session } from '@/common/session'
import { sameValue, type Id } from '@/common/values'
import type { StatusRule } from '@/lists'

export interface ApplicationRow extends ApprovalApplication {
  /** The open task that waits for the user. */
  taskId?: Id
}

const text = (row: ApplicationRow) => row.approveStatus$

export const applicationStates: StatusRule<ApplicationRow>[] = [
  { when: { approveStatus: 1 }, text, tone: 'success' },
  { when: { approveStatus: 3 }, text, tone: 'danger' },
  { when: { approveStatus: [0, 2] }, text, tone: 'primary' },
]

/** Rejects when the tasks cannot be had: without them a card would lack its buttons. */
export async function withOpenTasks(rows: ApplicationRow[]): Promise<ApplicationRow[]> {
  if (rows.length === 0) return rows
  // Each approval key is sent once, however many rows share it. A row with number A7 and id 12
  // asks for the business key "A7:12".
  const tasks = await rowsOf(
    $api.approval.taskList.post({
      tenantId: session.companyId,
      keys: [...new Set(rows.map((row) => row.approveKey))],
      businessKeys: rows.map(({ number, id }) => `${number}:${id}`),
      pageSize: 1000,
      assignee: session.companyObj.employeeId,
    }),
  )
  return rows.map((row) => ({
    ...row,
    taskId: tasks.find((task) => sameValue(task.orderId, row.id))?.id,
  }))
}
