/** How much of a task is left to report, and how a report may be sent. */
import type { Named } from '@/api/types/common'
import type { ProductionTask, WorkReport } from '@/api/types/work-report'
import { add, round, subtract, sumBy } from '@/common/decimal'
import { sameValue, type Numeric } from '@/common/values'
import { isApproved } from '../shared/work'

/** A typed "0" is a quantity. The number 0, which the cap leaves behind, is none. */
export interface Entry {
  quantity: Numeric
  workHours: Numeric
}

export type WorkerEntry = Named & Entry

/** What the form can report without exceeding the task. An edited report gives its own back. */
export function roomOf(task?: ProductionTask, edited?: WorkReport) {
  const left = Math.max(0, round(subtract(task?.taskQuantity, task?.completeQuantity), 2))
  return add(left, edited?.quantity)
}

const totalOf = (entries: Entry[]) => sumBy(entries, ({ quantity }) => quantity)

export const remainderOf = (room: number, entries: Entry[]) =>
  round(subtract(room, totalOf(entries)), 2)

/** The quantity with which `entry` takes exactly what the others leave. */
export const restFor = (entry: Entry, room: number, entries: Entry[]) =>
  Math.max(0, subtract(room, totalOf(entries.filter((other) => other !== entry))))

export function completesTask(room: number, entries: Entry[]) {
  const isFilled = entries.length > 1 ? totalOf(entries) > 0 : !!entries[0]?.quantity
  return isFilled && remainderOf(room, entries) <= 0
}

/** Only an unfinished task whose reports are all known to be approved can be finished by one. */
export const canFinish = (task?: ProductionTask) =>
  !!task?.reportList?.every(isApproved) && [0, 1].some((state) => sameValue(state, task.state))

/** A row for each chosen worker; one who had a row keeps what was typed in it. */
export const entriesFor = (workers: Named[], before: WorkerEntry[]): WorkerEntry[] =>
  workers.map(
    ({ id, name }) =>
      before.find((row) => sameValue(row.id, id)) ?? { id, name, quantity: '', workHours: '' },
  )
